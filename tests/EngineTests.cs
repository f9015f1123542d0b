/*
 * Tests the engine under the game: coroutines, time, nodes and scenes, positions, drawing and
 * input. Time stands still until a test calls Advance for a single frame or Play for a longer
 * stretch, and game time moves in steps of 0.02 seconds. Coroutines and callbacks append to the
 * shared log, so that one string shows both what ran and in which order. xUnit creates the class
 * anew for each test, which gives each its own world and an empty log. Coroutines on a node end
 * with it, so those that must outlive a node or scene are started on PersistentScene.
 */
namespace VellowMere;

public class EngineTests
{
    readonly World world = new();
    string log = "";

    Sprite AddSprite(float size = 1) => world.Add(new Sprite("", size, size));
    /// <summary>
    /// The areas lie on top of each other around the origin, 4 by 4 units, so that only order,
    /// visibility and clipping decide which one is hit.
    /// </summary>
    Sprite AddTouchArea(string name, int drawOrder = 0)
    {
        var pad = world.Add(new Sprite("", 4, 4) { DrawOrder = drawOrder, HitArea = new(4, 4) });
        (pad.Pressed, pad.Released) = (() => log += name + " down ", () => log += name + " up ");
        return pad;
    }

    /// <summary>
    /// Covers a fixed share of the remaining way in each step: at rate 0.1 from 0 to 1 the values
    /// are 0.1, 0.19, 0.271. The distance is checked after the wait, so the exact target is written
    /// one step after coming within 0.01 of it.
    /// </summary>
    static Steps Fade(Drawable target, float from, float to, float rate)
    {
        for (var now = from; ;)
        {
            now += (to - now) * rate;
            target.Alpha = now;
            yield return Step;
            if (Math.Abs(to - now) > 0.01f) continue;
            target.Alpha = to;
            yield break;
        }
    }
    /// <summary>
    /// Ends without a single wait, so it is already finished when Start returns.
    /// </summary>
    static Steps EmptySteps() { yield break; }
    static Steps WaitThen(Wait wait, Action action) { yield return wait; action(); }
    /// <summary>
    /// Waits before the first action, so nothing happens in the moment of the start.
    /// </summary>
    static Steps Repeat(Wait wait, Action action) { while (true) { yield return wait; action(); } }

    // ---- coroutines

    [Fact]
    public void A_coroutine_begins_at_once_and_whatever_waits_for_it_continues_in_its_last_step()
    {
        var thing = AddSprite();
        long end = 0;
        world.PersistentScene.Start(WaitThen(thing.Start(Fade(thing, 0, 1, 0.1f)), () => end = world.StepCount));
        Assert.Equal(0.1f, thing.Alpha);
        world.Play(2);
        // After n values the remaining way is 0.9 to the power of n, which first falls below 0.01
        // at n = 44. The first value is set at the start, so the check that ends the fade runs in
        // step 44, and the waiting coroutine goes on in that same step.
        Assert.Equal(44, end);
    }

    [Fact]
    public void Of_two_coroutines_that_change_a_value_the_later_one_wins()
    {
        var thing = AddSprite();
        thing.Start(Fade(thing, 0, 1, 0.01f));
        world.PersistentScene.Start(Fade(thing, 1, 1, 1));
        world.Advance(0.02);
        // Both write in this step, the slow fade first and then the other, which ends here. In the
        // next step only the slow fade is left, so its small value shows again.
        Assert.Equal(1, thing.Alpha);
        world.Advance(0.02);
        Assert.InRange(thing.Alpha, 0, 0.1f);
    }

    [Fact]
    public void Waiting_for_a_finished_coroutine_takes_one_frame_even_in_a_pause()
    {
        world.IsPaused = true;
        Steps Wait() { yield return world.PersistentScene.Start(EmptySteps()); log += world.FrameCount; yield return (Coroutine?)null; log += world.FrameCount; }
        world.PersistentScene.Start(Wait());
        Assert.Equal("", log);
        world.Play(0.1);
        // The finished coroutine holds the waiting one until frame 1, and the null until frame 2,
        // although no game step runs in the pause.
        Assert.Equal("12", log);
    }

    /// <summary>Otherwise a window could open over the menu that has paused the game, and neither could be closed.</summary>
    [Fact]
    public void A_pause_also_stops_coroutines_that_were_waiting_before()
    {
        world.PersistentScene.Start(WaitThen((Coroutine?)null, () => log += world.StepCount));
        world.IsPaused = true;
        world.Play(1);
        world.IsPaused = false;
        world.Play(1);
        // The wait began before the pause, so it is held through it and ends in the first step
        // after it.
        Assert.Equal("1", log);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_loop_can_be_stopped_before_or_after_its_inner_coroutine(bool stopsInnerFirst)
    {
        var (thing, motions) = (AddSprite(), 0);
        Coroutine motion = null!;
        Steps Demonstration() { while (true) { motions++; yield return motion = thing.Start(Fade(thing, 0, 1, 0.1f)); } }
        var show = thing.Start(Demonstration());
        world.Play(0.1);
        world.PersistentScene.Start(WaitThen(Frame, () => { if (stopsInnerFirst) { motion.Stop(); show.Stop(); } else { show.Stop(); motion.Stop(); } }));
        world.Play(0.1);
        // A second motion would mean that stopping the inner coroutine had woken the loop, which
        // then started another fade.
        Assert.Equal((1, 0), (motions, world.RunningCoroutineCount));
    }

    [Fact]
    public void A_coroutine_stopped_during_its_own_step_completes_that_step()
    {
        Coroutine limit = null!;
        // Runs inside the step of Limit that starts it, and so stops its own caller. Limit still
        // writes "rest", then closes at its next yield instead of waiting, while Land goes on by
        // itself.
        Steps Land() { limit.Stop(); log += "land "; yield return Step; log += "landed "; }
        Steps Limit()
        {
            try { yield return Seconds(0.1); var landing = world.PersistentScene.Start(Land()); log += "rest "; yield return landing; log += "WRONG "; }
            finally { log += "closed "; }
        }
        limit = world.PersistentScene.Start(Limit());
        world.Play(0.3);
        Assert.Equal("land rest closed landed ", log);
    }

    [Fact]
    public void Waiting_for_a_coroutine_ends_when_its_node_is_destroyed()
    {
        var (tapped, other) = (AddSprite(), AddSprite());
        tapped.Start(WaitThen(other.Start(Fade(other, 1, 0, 0.01f)), () => log += "input open"));
        world.Play(0.1);
        other.Destroy();
        // At rate 0.01 the fade would need about 459 steps, or nine seconds, so only the
        // destruction can have ended the wait within this frame.
        world.Advance(0.02);
        Assert.Equal("input open", log);
    }

    [Fact]
    public void Coroutines_of_a_destroyed_node_clean_up_before_the_frame_is_drawn()
    {
        var shaken = AddSprite();
        Steps Shake() { try { while (true) { world.Camera.X = 1; yield return Step; } } finally { world.Camera.X = 0; } }
        shaken.Start(Shake());
        // The node is destroyed at the very end of the time played, so the camera is back at 0
        // only if the finally block runs at once and not a frame later.
        world.PersistentScene.Start(WaitThen(Seconds(0.1), shaken.Destroy));
        world.Play(0.1);
        Assert.Equal(0, world.Camera.X);
    }

    [Fact]
    public void Coroutines_of_a_scene_clean_up_before_the_next_scene_begins()
    {
        var (first, second) = (AddSprite(), AddSprite());
        Steps Hold(Action letGo) { try { while (true) yield return Step; } finally { letGo(); } }
        first.Start(Hold(() => log += "first "));
        // Its cleanup destroys another node, whose own cleanup must also be done before the new
        // scene begins.
        second.Start(Hold(() => { log += "second "; first.Destroy(); }));
        world.ChangeScene(() => { second.Destroy(); world.Add(new CallbackNode(begin: () => log += "next")); });
        world.Advance(0.02);
        Assert.Equal("second first next", log);
    }

    [Fact]
    public void An_exception_ends_its_coroutine_is_reported_and_stops_no_others()
    {
        Steps Bad() { yield return Step; throw new("boom"); }
        world.PersistentScene.Start(WaitThen(world.PersistentScene.Start(Bad()), () => log = "goes on"));
        world.Play(0.1);
        Assert.Equal("goes on", log);
        // The report has to name the coroutine as well as the message, or the cause would be hard
        // to find.
        Assert.Contains(nameof(Bad), Assert.Single(world.Errors));
        Assert.Contains("boom", world.Errors[0]);
    }

    // ---- time

    [Fact]
    public void Game_time_follows_the_time_scale_and_real_time_does_not()
    {
        double game = 0, real = 0;
        world.PersistentScene.Start(WaitThen(Seconds(0.3), () => game = world.RealTime));
        world.PersistentScene.Start(WaitThen(RealSeconds(1), () => real = world.RealTime));
        world.Play(0.1);
        world.TimeScale = 0;
        world.Play(0.5);
        (world.TimeScale, world.IsPaused) = (0.5, true);
        world.Play(0.5);
        world.IsPaused = false;
        world.Play(1);
        // Game time reaches 0.1, then stands still during time scale 0 and the pause, until real
        // time is 1.1. The missing 0.2 seconds take 0.4 at half speed, which makes 1.5. The real
        // wait ends at 1, in the middle of the pause.
        Assert.Equal((1.5, 1), (Math.Round(game, 2), Math.Round(real, 2)));
    }

    [Theory]
    [InlineData(24)]
    [InlineData(50)]
    [InlineData(60)]
    [InlineData(144)]
    public void Many_short_waits_add_up_exactly_at_any_frame_rate(int framesPerSecond)
    {
        long count = 0, flash = 0;
        var (steps, clock) = (0, 0.0);
        // Each wait is one and a quarter steps long. A hundred of them make 2.5 seconds or 125
        // steps; if each were rounded up to whole steps, it would be 200.
        Steps Count() { for (var i = 0; i < 100; i++) yield return Seconds(0.025); count = world.StepCount; }
        Steps Flash()
        {
            // Four rounds of 0.07 seconds make 0.28, which is 14 steps.
            for (var i = 0; i < 4; i++)
                foreach (var wait in (double[])[0.03, 0.02, 0.02]) yield return Seconds(wait);
            flash = world.StepCount;
        }
        Steps Clock() { for (var i = 0; i < 20; i++) yield return RealSeconds(0.05); clock = world.RealTime; }
        world.PersistentScene.Start(Count());
        world.PersistentScene.Start(Flash());
        world.PersistentScene.Start(Clock());
        world.PersistentScene.Start(Repeat(Step, () => steps++));
        world.Play(3, frameTime: 1.0 / framesPerSecond);
        Assert.Equal((125, 14), (count, flash));
        Assert.InRange(steps, 149, 150);
        // Real time is only looked at once per frame, so the end may come up to one frame late.
        Assert.InRange(clock, 0.999, 1 + 1.0 / framesPerSecond);
    }

    [Fact]
    public void A_very_long_frame_runs_only_five_steps_but_ends_real_time_waits()
    {
        world.PersistentScene.Start(WaitThen(RealSeconds(2), () => log += "real "));
        world.Advance(3);
        // Three seconds would be 150 steps. Game time falls behind instead of catching up, while
        // the wait in real time sees the full three seconds.
        Assert.Equal((5, "real "), (world.StepCount, log));
    }

    [Fact]
    public void A_pause_during_a_step_cancels_the_other_steps_of_the_frame()
    {
        var mover = AddSprite();
        // Pauses the world from within its first step; in later steps the same assignment leaves
        // it running.
        mover.Start(Repeat(Step, () => { mover.X++; world.IsPaused = world.StepCount == 1; }));
        world.Advance(0.09);
        Assert.InRange(mover.GetInterpolatedWorldMatrix().M31, 0, 1);
        world.IsPaused = false;
        world.Advance(0.1);
        // Of the four steps due in 0.09 seconds only the first ran. The next 0.1 seconds add five,
        // and the cancelled ones are not made up for.
        Assert.Equal(6, world.StepCount);
    }

    [Fact]
    public void A_coroutine_started_by_a_press_continues_in_the_next_frame()
    {
        var frames = 0;
        var pad = AddTouchArea("");
        pad.Pressed = () => pad.Start(Repeat(Frame, () => frames++));
        // The press is handled in this frame, but the coroutine it starts waits for the next, so
        // nothing is counted yet.
        world.Advance(0.016, new(Vector2.Zero, WasPressed: true));
        Assert.Equal(0, frames);
        world.Advance(0.016);
        Assert.Equal(1, frames);
    }

    // ---- objects and scenes

    sealed class CallbackNode(Action? created = null, Action? begin = null) : Node
    {
        protected override void OnCreated() => created?.Invoke();
        protected override void OnReady() => begin?.Invoke();
    }

    [Fact]
    public void OnReady_runs_after_OnCreated_of_all_nodes_of_the_scene()
    {
        // Writes down during OnCreated whether the sprite, the last child of the scene, can be
        // found yet, and adds the bare name in OnReady.
        CallbackNode Member(string name) => new(() => log += $"{name}{world.Find<Sprite>() != null} ", () => log += name);
        world.LoadScene(new Node { Children = { Member("a"), new Node { Children = { Member("b") } }, new Sprite("", 1, 1) } });
        Assert.Equal("aTrue bTrue ab", log);
    }

    [Fact]
    public void OnReady_runs_after_the_code_that_adds_the_node_and_before_drawing()
    {
        var light = "";
        world.PersistentScene.Start(WaitThen(Step, () =>
        {
            world.Add(new CallbackNode(() => light = "made", () => light = "off"));
            // Loading a scene in between must not call OnReady early: it has to come after the
            // light is set to "on", and so turn it off.
            world.LoadScene(new Node());
            light = "on";
        }));
        world.Advance(0.02);
        Assert.Equal("off", light);
    }

    [Fact]
    public void OnCreated_is_not_called_for_children_of_a_destroyed_node()
    {
        CallbackNode parent = null!;
        // The lambda reads the variable only when the node is added, by which time it is assigned.
        parent = new(() => parent.Destroy()) { Children = { new CallbackNode(() => log = "WRONG") } };
        world.Add(parent);
        Assert.Equal("", log);
    }

    [Fact]
    public void Destroying_a_scene_keeps_the_nodes_of_the_persistent_scene()
    {
        // Opens a box that closes when its DrawOrder is no longer 0, which stands for the answer.
        // The coroutine that writes the answer belongs to the scene and not to the box, so
        // destroying the scene must end it without writing.
        Node Open(Node scene, string answer)
        {
            var box = scene.Add(new Node());
            Steps Talk() { while (box.DrawOrder == 0) yield return Seconds(0.5); box.Destroy(); }
            scene.Start(WaitThen(box.Start(Talk()), () => log += answer));
            return box;
        }
        var battle = world.LoadScene(new Node());
        var (revive, quit) = (Open(battle, "WRONG"), Open(world.PersistentScene, "light out"));
        battle.Destroy();
        world.Play(1);
        // The two coroutines left are those of the second box, its talk and the one waiting for
        // it. With the battle gone, the persistent scene is the active one.
        Assert.Equal((false, "", 2, world.PersistentScene), (revive.IsAlive, log, world.RunningCoroutineCount, world.ActiveScene));
        // The box looks only every half second, so it closes some time after this.
        quit.DrawOrder = 1;
        world.Play(1);
        Assert.Equal(("light out", 0), (log, world.RunningCoroutineCount));
    }

    [Fact]
    public void Changing_the_scene_during_a_step_leaves_nothing_of_the_old_scene()
    {
        Node? pass = null, leftover = null;
        // The persistent scene must not be destroyed here, as it carries the next pass. The old
        // pass is destroyed first, so it cannot go on when its hall disappears.
        void Go(string to) => world.ChangeScene(() =>
        {
            pass?.Destroy();
            if (world.ActiveScene != world.PersistentScene) world.ActiveScene.Destroy();
            pass = world.PersistentScene.Add(new Node());
            pass.Start(Pass(to));
        });
        Steps Pass(string what)
        {
            log += what + " ";
            if (what == "end") { yield return Seconds(0.1); Go("corridor"); yield break; }
            var hall = world.LoadScene(new Node());
            yield return hall.Start(Hall(what));
            log += "battle ";
        }
        Steps Hall(string what)
        {
            yield return Seconds(0.1);
            // The first of two changes in one step wins. The node added after them still lands in
            // the old scene and must disappear with it.
            if (what == "story") { Go("end"); Go("too late"); leftover = world.Add(new Node()); }
            yield return world.ActiveScene.Start(WaitThen(Seconds(0.1), () => log += "chosen "));
        }
        Go("story");
        world.Play(1);
        // "chosen" and "battle" appear once, from the corridor; the story had started the same
        // coroutine, but it went down with its scene.
        Assert.Equal(("story end corridor chosen battle ", false), (log, leftover!.IsAlive));
    }

    [Fact]
    public void Children_can_be_added_and_destroyed_while_they_are_enumerated()
    {
        var parent = world.Add(new Node { Children = { new Node(), new Node(), new Node() } });
        // The loop visits the three first children and not the ones added meanwhile; otherwise it
        // would not end.
        foreach (var child in parent.Children) { child.Destroy(); parent.Add(new Node()); }
        Assert.Equal(3, parent.Children.Count);
        Assert.All(parent.Children, c => Assert.True(c.IsAlive));
    }

    // ---- positions and drawing

    static void AssertNear(float x, float y, Vector2 position) => Assert.True(Vector2.Distance(new(x, y), position) < 1e-4, $"{position}, not {x}, {y}");

    [Fact]
    public void Reparenting_a_node_does_not_change_how_it_looks()
    {
        var hall = world.Add(new Node { Position = new(7, 6), Rotation = 30, UniformScale = 2 });
        var (portrait, late) = (AddSprite(), AddSprite());
        (portrait.Position, portrait.Rotation, portrait.UniformScale) = (new(3, 4), 10, 0.6f);
        portrait.Reparent(hall);
        AssertNear(3, 4, portrait.WorldPosition);
        // The portrait keeps its world size of 0.6, so under a parent of scale 2 its own scale
        // becomes 0.3.
        Assert.Equal((10, 0.3f), (MathF.Round(portrait.WorldRotation, 3), MathF.Round(portrait.Scale.X, 5)));
        // At scale 0 a world position cannot be converted to a local one. Setting it is expected
        // to change nothing, and reparenting keeps the local position as it is.
        hall.UniformScale = 0;
        portrait.WorldPosition = new(5, 5);
        late.Position = new(1, 2);
        late.Reparent(hall);
        hall.UniformScale = 2;
        AssertNear(3, 4, portrait.WorldPosition);
        Assert.Equal(new(1, 2), late.Position);
    }

    [Fact]
    public void MoveLocal_depends_on_the_nodes_rotation_but_not_on_its_scale()
    {
        var thing = AddSprite();
        (thing.Rotation, thing.UniformScale) = (90, 3);
        thing.MoveLocal(Vector2.UnitX);
        // Turned by 90 degrees, the node's own x direction points up. The distance stays 1 and
        // does not become 3.
        AssertNear(0, 1, thing.WorldPosition);
    }

    [Fact]
    public void Motion_is_interpolated_between_steps_but_jumps_are_not()
    {
        var (mover, jumper, flash, menu) = (AddSprite(), AddSprite(), AddSprite(), AddSprite());
        flash.UniformScale = 0;
        world.PersistentScene.Start(Repeat(Step, () => { mover.X++; jumper.Y = 25; flash.UniformScale = 28.5f; }));
        world.PersistentScene.Start(Repeat(Frame, () => menu.X = 1));
        world.PersistentScene.Start(WaitThen(Step, () => AddSprite().Position = new(1, 1)));
        // One and a half steps, so the picture lies halfway between the first step and the one
        // before it.
        world.Advance(0.03);
        var picture = new DrawList();
        picture.Collect(world);
        Matrix3x2 Shown(Node n) { foreach (var item in picture.Items) if (item.Drawable == n) return item.Matrix; throw new("not drawn"); }
        // The mover went from 0 to 1 and is shown at 0.5. The large jump, the sudden growth, the
        // change made per frame and the node that is new in this step are shown at their full
        // values.
        Assert.Equal(0.5f, Shown(mover).M31, 4);
        Assert.Equal((25, 28.5f, 1), (Shown(jumper).M32, Shown(flash).M11, Shown(menu).M31));
        Assert.Equal(1, Shown(world.ActiveScene.Children[^1]).M31);
    }

    [Theory]
    [InlineData(50)]
    [InlineData(60)]
    [InlineData(144)]
    public void Steady_motion_is_smooth_at_any_frame_rate(int framesPerSecond)
    {
        var mover = AddSprite();
        mover.Start(Repeat(Step, () => mover.X += 0.5f));
        float Shown() { world.Advance(1.0 / framesPerSecond); return mover.GetInterpolatedWorldMatrix().M31; }
        // Gets the motion going first, so that the frames measured lie between two moving steps.
        world.Play(0.1);
        var last = Shown();
        for (var i = 0; i < 300; i++)
        {
            var now = Shown();
            // Half a unit per step of 0.02 seconds is 25 units per second, or about 0.417 per
            // frame at 60 frames.
            Assert.Equal(0.5 / 0.02 / framesPerSecond, now - last, 3);
            last = now;
        }
    }

    [Fact]
    public void Nodes_are_drawn_by_layer_draw_order_and_age()
    {
        Sprite Named(string name, int order = 0, Layer? layer = null) => new("", 1, 1) { Name = name, DrawOrder = order, Layer = layer };
        world.LoadScene(new Node
        {
            Children =
            {
                Named("front", -9, Layer.Foreground), Named("raised", 1), Named("old"), Named("young"),
                new Node { DrawOrder = 2, Children = { Named("box", -1) } }, new Node { IsHidden = true, Children = { Named("hidden") } },
                Named("back", 9, Layer.Background),
            },
        });
        var picture = new DrawList();
        picture.Collect(world);
        // The layer counts before the draw order, so -9 in the foreground is still last. The box
        // comes after "raised" in spite of its own -1, because its parent has 2. Equal orders go
        // by age, and a hidden parent hides its children.
        Assert.Equal("back old young raised box front", string.Join(" ", picture.Items.ToArray().Select(i => i.Drawable.Name)));
    }

    // ---- pointer and keys

    [Fact]
    public void A_press_that_closes_a_node_does_not_reach_what_is_behind_it()
    {
        var open = false;
        var board = AddTouchArea("board");
        // Looks for the tap only every 0.1 seconds, so the tip closes between the press and the
        // release.
        Steps Tip(Node tip) { open = false; var tapped = false; tip.Pressed = () => tapped = true; while (!tapped) yield return Seconds(0.1); tip.Destroy(); }
        Steps Throw() { yield return Seconds(0.1); open = true; yield return board.Start(Tip(AddTouchArea("tip"))); open = true; log += "thrown "; }
        board.Start(Throw());
        world.Play(0.2);
        Assert.False(open);
        world.Advance(0.02, new(Vector2.Zero, WasPressed: true));
        world.Play(0.2);
        world.Advance(0.02, new(WasReleased: true));
        // The release comes after the tip is gone and must not reach the board, so there is no
        // "board up" yet.
        Assert.Equal(("thrown ", true), (log, open));
        world.Advance(0.02, new(Vector2.Zero, WasPressed: true));
        world.Advance(0.02, new(new(50, 50), WasReleased: true));
        // A release goes to the node that took the press, even when the pointer has moved far away
        // from it.
        Assert.Equal("thrown board down board up ", log);
    }

    [Fact]
    public void A_press_does_not_reach_clipped_hidden_or_covered_nodes()
    {
        var list = world.Add(new Mask(4, 2) { DrawOrder = 1 });
        list.Add(AddTouchArea("row"));
        AddTouchArea("hidden", 2).IsHidden = true;
        AddTouchArea("older");
        AddTouchArea("younger").Pressed = null;
        void Tap(float y) { world.Advance(0.02, new(new(0, y), WasPressed: true)); world.Advance(0.02, new(WasReleased: true)); }
        Tap(0.5f);
        Tap(1.5f);
        // The mask reaches from -1 to 1, so the first tap hits the row and the second misses it.
        // There the younger area has no Pressed action but still covers the older one, and it
        // receives the release.
        Assert.Equal("row down row up younger up ", log);
    }

    [Fact]
    public void A_key_goes_to_the_frontmost_node_that_handles_it()
    {
        AddTouchArea("").KeyPressed = key => { log += "board " + key; return true; };
        AddTouchArea("").KeyPressed = key => { log += "box "; return key == Key.Escape; };
        AddTouchArea("").KeyPressed = _ => { log += "hint "; return false; };
        world.Advance(0.02, new(PressedKeys: [Key.Escape, Key.Left]));
        // The youngest node is asked first. Escape stops at the box, which handles it; Left is
        // refused by hint and box and arrives at the board.
        Assert.Equal("hint box hint box board Left", log);
    }

    [Fact]
    public void A_text_field_accepts_letters_up_to_its_maximum_length()
    {
        var entry = world.Add(new TextField(1) { MaxLength = 3 });
        world.Advance(0.02, new(TypedText: "<이b\bcde\r"));
        // The angle bracket is refused, the backspace removes the b, c and d fill the three
        // places, e is too much, and the return key adds nothing.
        Assert.Equal("이cd", entry.Text);
    }

    // ---- memory

    [Fact]
    public void Running_coroutines_allocate_no_memory()
    {
        var thing = AddSprite();
        // The rate is so small that none of the forty fades ends while memory is measured. The
        // second played before that lets them all get under way, so that only the running itself
        // is counted.
        for (var i = 0; i < 40; i++) thing.Start(Fade(thing, 0, 1, 0.00001f));
        world.Play(1);
        Assert.Equal(0, world.MeasureAllocatedBytes(seconds: 10));
    }
}
