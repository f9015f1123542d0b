/*
 * Pins down how World runs coroutines, steps, frames, scenes, drawing and input, often by
 * comparing a log with the order in which things must happen. xUnit makes a new instance for each
 * test, so each one has a fresh world and log. Tests drive time by hand: Advance plays one frame,
 * Play a row of them. A step lasts 0.02 s of game time, so a frame may hold no step, one or
 * several. The helpers at the top make sprites, pads that log presses, and routines that fade,
 * wait or repeat; a routine runs to its first yield inside Start.
 */
namespace VellowMere;

/// <summary>The promises that every scene leans on.</summary>
public class StageTests
{
    readonly World world = new();
    string log = "";

    Sprite Thing(float size = 1) => world.Add(new Sprite("", size, size));
    /// <summary>
    /// Pads cover the same 4 by 4 area around the origin, so depth decides which one a press
    /// reaches, the smaller z being nearer. A test that replaces Pressed also loses its "down"
    /// entry in the log.
    /// </summary>
    Sprite Pad(float z, string name)
    {
        var pad = world.Add(new Sprite("", 4, 4) { Position = new(0, 0, z), HitArea = new(4, 4) });
        (pad.Pressed, pad.Released) = (() => log += name + " down ", () => log += name + " up ");
        return pad;
    }

    /// <summary>
    /// Closes the share rate of the remaining gap in each step and snaps to the target once the gap
    /// is at most 0.01. The check comes after the yield, so even a fade from 1 to 1 lasts one step.
    /// </summary>
    static Steps Fade(Drawable on, float from, float to, float rate)
    {
        for (var now = from; ;)
        {
            now += (to - now) * rate;
            on.Alpha = now;
            yield return Step;
            if (Math.Abs(to - now) > 0.01f) continue;
            on.Alpha = to;
            yield break;
        }
    }
    /// <summary>
    /// Is over as soon as it is started, which gives a test a finished coroutine to wait for.
    /// </summary>
    static Steps Nothing() { yield break; }
    static Steps After(Wait wait, Action then) { yield return wait; then(); }
    /// <summary>
    /// Waits before it acts, so act does not run inside Start. The loop has no end of its own.
    /// </summary>
    static Steps Every(Wait wait, Action act) { while (true) { yield return wait; act(); } }

    // ---- coroutines

    [Fact]
    public void A_fade_begins_inside_its_start_and_its_waiter_goes_on_in_its_last_step()
    {
        var thing = Thing();
        long end = 0;
        // After n steps the gap is 0.9 to the power n: 0.0108 at 43 and 0.0097 at 44. The fade
        // therefore ends in step 44, and the waiter must run in that step, not in the next.
        world.PersistentScene.Start(After(thing.Start(Fade(thing, 0, 1, 0.1f)), () => end = world.StepCount));
        Assert.Equal(0.1f, thing.Alpha);
        world.Play(2);
        Assert.Equal(44, end);
    }

    [Fact]
    public void Of_two_fades_the_later_started_is_seen_until_it_is_over()
    {
        var thing = Thing();
        thing.Start(Fade(thing, 0, 1, 0.01f));
        // This fade holds Alpha at 1 for one step. It runs after the slow fade in that step and so
        // overwrites it; in the second step only the slow fade is left, at about 0.03.
        world.PersistentScene.Start(Fade(thing, 1, 1, 1));
        world.Advance(0.02);
        Assert.Equal(1, thing.Alpha);
        world.Advance(0.02);
        Assert.InRange(thing.Alpha, 0, 0.1f);
    }

    [Fact]
    public void Waiting_for_what_is_over_takes_one_frame_also_while_time_stands_still()
    {
        world.IsPaused = true;
        // Logs the frame in which each wait ends. Neither a finished coroutine nor null goes on at
        // once: the first takes until frame 1, the second until frame 2, though no step is played.
        Steps Wait() { yield return world.PersistentScene.Start(Nothing()); log += world.FrameCount; yield return (Coroutine?)null; log += world.FrameCount; }
        world.PersistentScene.Start(Wait());
        Assert.Equal("", log);
        world.Play(0.1);
        Assert.Equal("12", log);
    }

    /// <summary>Else a window could open over the menu that has stopped it, and neither would ever close.</summary>
    [Fact]
    public void What_began_to_wait_while_time_went_on_is_held_by_a_pause()
    {
        // The wait begins before the pause, so the 50 paused frames must not end it. The logged 1
        // shows that it ended in the first step after the pause.
        world.PersistentScene.Start(After((Coroutine?)null, () => log += world.StepCount));
        world.IsPaused = true;
        world.Play(1);
        world.IsPaused = false;
        world.Play(1);
        Assert.Equal("1", log);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_stopped_demonstration_starts_no_further_motion(bool motionFirst)
    {
        var (thing, motions) = (Thing(), 0);
        Coroutine motion = null!;
        Steps Demonstration() { while (true) { motions++; yield return motion = thing.Start(Fade(thing, 0, 1, 0.1f)); } }
        var show = thing.Start(Demonstration());
        world.Play(0.1);
        // Stopping the motion frees the show that waits for it, and the show's loop would then
        // start a second motion. Both stops fall in one action, so in either order the count must
        // stay at 1.
        world.PersistentScene.Start(After(Frame, () => { if (motionFirst) { motion.Stop(); show.Stop(); } else { show.Stop(); motion.Stop(); } }));
        world.Play(0.1);
        Assert.Equal((1, 0), (motions, world.RunningCoroutineCount));
    }

    [Fact]
    public void A_routine_stopped_by_what_it_starts_finishes_its_step_and_no_more()
    {
        Coroutine limit = null!;
        // Runs to its first yield inside Start, so it stops Limit while Limit is still in the
        // middle of its own step. Limit goes on to its next yield, logs "rest", and is closed
        // there by its finally block before "landed" comes a step later.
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
    public void Whoever_waits_for_what_is_destroyed_goes_on()
    {
        var (tapped, other) = (Thing(), Thing());
        // The fade would need more than 450 steps, so after 5 steps only the destruction of its
        // owner can end the wait. The waiter belongs to another sprite and survives.
        tapped.Start(After(other.Start(Fade(other, 1, 0, 0.01f)), () => log += "input open"));
        world.Play(0.1);
        other.Destroy();
        world.Advance(0.02);
        Assert.Equal("input open", log);
    }

    [Fact]
    public void A_destroyed_routine_puts_things_back_before_the_picture()
    {
        var shaken = Thing();
        Steps Shake() { try { while (true) { world.Camera.X = 1; yield return Step; } } finally { world.Camera.X = 0; } }
        shaken.Start(Shake());
        // This falls in the fifth and last frame played. The finally block must run before that
        // frame returns, or the camera would stay at 1.
        world.PersistentScene.Start(After(Seconds(0.1), shaken.Destroy));
        world.Play(0.1);
        Assert.Equal(0, world.Camera.X);
    }

    [Fact]
    public void What_goes_with_a_scene_has_put_things_back_before_the_next_one_begins()
    {
        var (first, second) = (Thing(), Thing());
        Steps Hold(Action letGo) { try { while (true) yield return Step; } finally { letGo(); } }
        first.Start(Hold(() => log += "first "));
        // The clean-up of the second destroys the first, so one finally block sets off another.
        // Both must be over when Destroy returns, as the next actor is added right after it.
        second.Start(Hold(() => { log += "second "; first.Destroy(); }));
        world.ChangeScene(() => { second.Destroy(); world.Add(new Actor(begin: () => log += "next")); });
        world.Advance(0.02);
        Assert.Equal("second first next", log);
    }

    [Fact]
    public void An_error_ends_its_routine_is_reported_and_holds_up_nobody()
    {
        Steps Bad() { yield return Step; throw new("boom"); }
        // The waiter goes on although the routine it waits for has thrown. The world keeps a
        // single error, which holds both the name of the routine and the message.
        world.PersistentScene.Start(After(world.PersistentScene.Start(Bad()), () => log = "goes on"));
        world.Play(0.1);
        Assert.Equal("goes on", log);
        Assert.Contains(nameof(Bad), Assert.Single(world.Errors));
        Assert.Contains("boom", world.Errors[0]);
    }

    // ---- time

    [Fact]
    public void Game_seconds_follow_the_time_scale_and_real_seconds_do_not()
    {
        double game = 0, real = 0;
        // At normal speed 0.1 s of game time passes, then none for 1 s of real time. The remaining
        // 0.2 s take 0.4 s at half speed, so the wait ends at 1.5 s. The real wait ends at 1 s,
        // during the pause.
        world.PersistentScene.Start(After(Seconds(0.3), () => game = world.RealTime));
        world.PersistentScene.Start(After(RealSeconds(1), () => real = world.RealTime));
        world.Play(0.1);
        world.TimeScale = 0;
        world.Play(0.5);
        (world.TimeScale, world.IsPaused) = (0.5, true);
        world.Play(0.5);
        world.IsPaused = false;
        world.Play(1);
        Assert.Equal((1.5, 1), (Math.Round(game, 2), Math.Round(real, 2)));
    }

    [Theory]
    [InlineData(24)]
    [InlineData(50)]
    [InlineData(60)]
    [InlineData(144)]
    public void Short_waits_keep_their_total_at_any_frame_rate(int hertz)
    {
        long count = 0, flash = 0;
        var (steps, clock) = (0, 0.0);
        // Waits in a row must carry their remainder on. Rounded up one by one, 100 waits of 0.025
        // s would take 200 steps instead of 2.5 / 0.02 = 125, and the flash 16 instead of 0.28 /
        // 0.02 = 14.
        Steps Count() { for (var i = 0; i < 100; i++) yield return Seconds(0.025); count = world.StepCount; }
        Steps Flash()
        {
            for (var i = 0; i < 4; i++)
                foreach (var wait in (double[])[0.03, 0.02, 0.02]) yield return Seconds(wait);
            flash = world.StepCount;
        }
        Steps Clock() { for (var i = 0; i < 20; i++) yield return RealSeconds(0.05); clock = world.RealTime; }
        world.PersistentScene.Start(Count());
        world.PersistentScene.Start(Flash());
        world.PersistentScene.Start(Clock());
        world.PersistentScene.Start(Every(Step, () => steps++));
        world.Play(3, frame: 1.0 / hertz);
        Assert.Equal((125, 14), (count, flash));
        Assert.InRange(steps, 149, 150);
        // A real wait can end only in a frame, so the clock may be late by up to one frame, but
        // the delays must not add up over 20 waits.
        Assert.InRange(clock, 0.999, 1 + 1.0 / hertz);
    }

    [Fact]
    public void A_hang_plays_five_steps_and_ends_real_waits()
    {
        world.PersistentScene.Start(After(RealSeconds(2), () => log += "real "));
        // Three seconds hold 150 steps, but one frame plays at most five. Real time is not cut in
        // this way, so the wait of 2 s is over in the same frame.
        world.Advance(3);
        Assert.Equal((5, "real "), (world.StepCount, log));
    }

    [Fact]
    public void A_step_that_stops_time_stops_the_rest_of_the_frame()
    {
        var mover = Thing();
        // Pauses the world from within step 1. The frame of 0.09 s has time for four steps, yet
        // the other three must not follow. After the pause, 0.1 s adds five steps, which makes 6.
        mover.Start(Every(Step, () => { mover.X++; world.IsPaused = world.StepCount == 1; }));
        world.Advance(0.09);
        Assert.InRange(mover.GetInterpolatedWorldMatrix().M31, 0, 1);
        world.IsPaused = false;
        world.Advance(0.1);
        Assert.Equal(6, world.StepCount);
    }

    [Fact]
    public void The_next_frame_of_a_press_is_not_the_frame_of_the_press()
    {
        var frames = 0;
        var pad = Pad(0, "");
        // The routine starts while the input of this frame is handled, and its wait for a frame
        // must not be met by that same frame.
        pad.Pressed = () => pad.Start(Every(Frame, () => frames++));
        world.Advance(0.016, new(Vector2.Zero, IsPressed: true));
        Assert.Equal(0, frames);
        world.Advance(0.016);
        Assert.Equal(1, frames);
    }

    // ---- objects and scenes

    sealed class Actor(Action? created = null, Action? begin = null) : Node
    {
        protected override void OnCreated() => created?.Invoke();
        protected override void OnReady() => begin?.Invoke();
    }

    [Fact]
    public void All_of_a_scene_exists_before_it_is_created_and_is_created_before_it_begins()
    {
        // The logged flag tells whether the sprite, the last child of the scene, can already be
        // found when a member is created. The bare names come from OnReady and must follow after
        // both members have been created.
        Actor Member(string name) => new(() => log += $"{name}{world.Find<Sprite>() != null} ", () => log += name);
        world.LoadScene(new Node { Children = { Member("a"), new Node { Children = { Member("b") } }, new Sprite("", 1, 1) } });
        Assert.Equal("aTrue bTrue ab", log);
    }

    [Fact]
    public void Begin_comes_after_the_makers_own_set_up_and_before_the_picture()
    {
        var light = "";
        // OnReady must wait until this action is over: run inside Add, its value would be
        // overwritten by "on". It still has to come within the same Advance.
        world.PersistentScene.Start(After(Step, () => { world.Add(new Actor(() => light = "made", () => light = "off: fallen")); world.LoadScene(new Node()); light = "on"; }));
        world.Advance(0.02);
        Assert.Equal("off: fallen", light);
    }

    [Fact]
    public void Nothing_is_created_under_what_has_just_gone()
    {
        Actor parent = null!;
        // The parent destroys itself in its own OnCreated, before its child's turn. The child must
        // then be skipped.
        parent = new(() => parent.Destroy()) { Children = { new Actor(() => log = "WRONG") } };
        world.Add(parent);
        Assert.Equal("", log);
    }

    [Fact]
    public void A_box_goes_with_its_scene_and_the_quit_question_stays()
    {
        Node Open(Node scene, string answer)
        {
            var box = scene.Add(new Node());
            Steps Talk() { while (box.DrawOrder == 0) yield return Seconds(0.5); box.Destroy(); }
            // The waiter belongs to the scene and not to the box. Destroying the battle ends both,
            // so "WRONG" is not logged, while the two routines of the persistent scene run on.
            scene.Start(After(box.Start(Talk()), () => log += answer));
            return box;
        }
        var battle = world.LoadScene(new Node());
        var (revive, quit) = (Open(battle, "WRONG"), Open(world.PersistentScene, "light out"));
        battle.Destroy();
        world.Play(1);
        Assert.Equal((false, "", 2, world.PersistentScene), (revive.IsAlive, log, world.RunningCoroutineCount, world.ActiveScene));
        quit.DrawOrder = 1;
        world.Play(1);
        Assert.Equal(("light out", 0), (log, world.RunningCoroutineCount));
    }

    [Fact]
    public void A_run_that_ends_inside_a_step_leaves_nothing_of_itself_behind()
    {
        Node? pass = null, leftover = null;
        void Go(string to) => world.ChangeScene(() =>
        {
            pass?.Destroy();
            // The "end" pass loads no scene, so the active scene is then the persistent one. It
            // must survive, as it holds each new pass.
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
            // A scene change waits until the running step is over, and the first request of a step
            // wins, so "too late" has no effect. The leftover is still added to the old scene and
            // goes with it.
            if (what == "story") { Go("end"); Go("too late"); leftover = world.Add(new Node()); }
            yield return world.ActiveScene.Start(After(Seconds(0.1), () => log += "chosen "));
        }
        Go("story");
        world.Play(1);
        Assert.Equal(("story end corridor chosen battle ", false), (log, leftover!.IsAlive));
    }

    [Fact]
    public void Children_may_come_and_go_while_somebody_goes_over_them()
    {
        var parent = world.Add(new Node { Children = { new Node(), new Node(), new Node() } });
        // Each pass removes one child and adds one, so the list changes under the loop. The three
        // new nodes must be left alive at the end.
        foreach (var child in parent.Children) { child.Destroy(); parent.Add(new Node()); }
        Assert.Equal(3, parent.Children.Count);
        Assert.All(parent.Children, c => Assert.True(c.IsAlive));
    }

    // ---- places

    static void Near(float x, float y, Vector3 at) => Assert.True(Vector2.Distance(new(x, y), new(at.X, at.Y)) < 1e-4, $"{at}, not {x}, {y}");

    [Fact]
    public void A_new_parent_keeps_the_look_on_screen_and_may_shrink_to_nothing()
    {
        var hall = world.Add(new Node { Position = new(7, 6, 2), Rotation = 30, UniformScale = 2 });
        var (portrait, late) = (Thing(), Thing());
        (portrait.Position, portrait.Rotation, portrait.UniformScale) = (new(3, 4, 1), 10, 0.6f);
        // Reparent recomputes the local values to keep the world ones: a scale of 0.6 under a
        // parent of scale 2 becomes 0.3.
        portrait.Reparent(hall);
        Near(3, 4, portrait.WorldPosition);
        Assert.Equal((1, 10, 0.3f), (portrait.WorldPosition.Z, MathF.Round(portrait.WorldRotation, 3), MathF.Round(portrait.Scale.X, 5)));
        // At scale 0 a world position cannot be turned back into a local one. Setting
        // WorldPosition must then change nothing, and Reparent must keep the local Position as it
        // is, without NaN or infinity.
        hall.UniformScale = 0;
        portrait.WorldPosition = new(5, 5, 0);
        late.Position = new(1, 2, 0);
        late.Reparent(hall);
        hall.UniformScale = 2;
        Near(3, 4, portrait.WorldPosition);
        Assert.Equal(new(1, 2, 0), late.Position);
    }

    [Fact]
    public void Own_axes_are_turned_and_not_scaled()
    {
        var thing = Thing();
        (thing.Rotation, thing.UniformScale) = (90, 3);
        // A turn by 90 degrees makes the own x axis point along world y. The distance stays 1
        // despite the scale of 3.
        thing.MoveLocal(1, 0);
        Near(0, 1, thing.WorldPosition);
    }

    [Fact]
    public void Motion_is_shown_between_steps_and_a_jump_is_not()
    {
        var (mover, jumper, flash, menu) = (Thing(), Thing(), Thing(), Thing());
        flash.UniformScale = 0;
        world.PersistentScene.Start(Every(Step, () => { mover.X++; jumper.Y = 25; flash.UniformScale = 28.5f; }));
        world.PersistentScene.Start(Every(Frame, () => menu.X = 1));
        world.PersistentScene.Start(After(Step, () => Thing().Position = new(1, 1, 0)));
        // Plays one step and leaves half a step over, so the mover is shown halfway, at 0.5. The
        // far jump, the growth from zero, the change made per frame and the new sprite must all
        // appear at their final values.
        world.Advance(0.03);
        var picture = new DrawList();
        picture.Collect(world);
        Matrix3x2 Shown(Node n) { foreach (var item in picture.Items) if (item.Drawable == n) return item.Matrix; throw new("not drawn"); }
        Assert.Equal(0.5f, Shown(mover).M31, 4);
        Assert.Equal((25, 28.5f, 1), (Shown(jumper).M32, Shown(flash).M11, Shown(menu).M31));
        Assert.Equal(1, Shown(world.ActiveScene.Children[^1]).M31);
    }

    [Theory]
    [InlineData(50)]
    [InlineData(60)]
    [InlineData(144)]
    public void An_even_motion_is_even_in_every_picture(int hertz)
    {
        var mover = Thing();
        mover.Start(Every(Step, () => mover.X += 0.5f));
        float Shown() { world.Advance(1.0 / hertz); return mover.GetInterpolatedWorldMatrix().M31; }
        world.Play(0.1);
        var last = Shown();
        for (var i = 0; i < 300; i++)
        {
            var now = Shown();
            // The speed is 0.5 / 0.02 = 25 units per second, so each picture at 50 hertz must move
            // on by 0.5 and at 144 by about 0.174, however many steps fall into the frame.
            Assert.Equal(0.5 / 0.02 / hertz, now - last, 3);
            last = now;
        }
    }

    [Fact]
    public void Drawing_goes_by_layer_order_depth_and_age()
    {
        Sprite Named(string name, float z = 0, int order = 0, Layer? layer = null) =>
            new("", 1, 1) { Name = name, Position = new(0, 0, z), DrawOrder = order, Layer = layer };
        // The layer outweighs all else, then DrawOrder, then depth with the far ones first, then
        // age. By its own order of -1 the box would come before "far", but its parent's 2 lifts it
        // above "raised".
        world.LoadScene(new Node
        {
            Children =
            {
                Named("front", 9, -9, Layer.Foreground), Named("raised", 5, 1), Named("near", -1), Named("old"), Named("young"), Named("far", 1),
                new Node { DrawOrder = 2, Children = { Named("box", 3, -1) } }, new Node { IsHidden = true, Children = { Named("hidden") } },
                Named("back", -9, 9, Layer.Background),
            },
        });
        var picture = new DrawList();
        picture.Collect(world);
        Assert.Equal("back far old young near raised box front", string.Join(" ", picture.Items.ToArray().Select(i => i.Drawable.Name)));
    }

    // ---- pointer and keys

    [Fact]
    public void A_press_that_ends_a_tip_reaches_nothing_behind_it()
    {
        var open = false;
        var board = Pad(1, "board");
        // Looks for the tap only every 0.1 s, so the tip outlives the press for a moment. Its
        // Pressed is replaced, hence no "tip down" in the log.
        Steps Tip(Node tip) { open = false; var tapped = false; tip.Pressed = () => tapped = true; while (!tapped) yield return Seconds(0.1); tip.Destroy(); }
        Steps Throw() { yield return Seconds(0.1); open = true; yield return board.Start(Tip(Pad(0, "tip"))); open = true; log += "thrown "; }
        board.Start(Throw());
        world.Play(0.2);
        Assert.False(open);
        world.Advance(0.02, new(Vector2.Zero, IsPressed: true));
        world.Play(0.2);
        // The tip is gone by now, so this release must reach neither it nor the board.
        world.Advance(0.02, new(IsReleased: true));
        Assert.Equal(("thrown ", true), (log, open));
        world.Advance(0.02, new(Vector2.Zero, IsPressed: true));
        // The release goes to the pad that took the press, even though the pointer is now far
        // outside it.
        world.Advance(0.02, new(new(50, 50), IsReleased: true));
        Assert.Equal("thrown board down board up ", log);
    }

    [Fact]
    public void A_press_misses_what_is_clipped_hidden_or_behind()
    {
        var list = world.Add(new Mask(4, 2) { Position = new(0, 0, -1) });
        list.Add(Pad(0, "row"));
        Pad(-2, "hidden").IsHidden = true;
        Pad(0, "older");
        Pad(0, "younger").Pressed = null;
        void Tap(float y) { world.Advance(0.02, new(new(0, y), IsPressed: true)); world.Advance(0.02, new(IsReleased: true)); }
        Tap(0.5f);
        // At 1.5 the row's own area is hit, but the mask cuts it off at 1. Of the two pads at
        // equal depth the younger gets the press; without a Pressed action it logs no "down", yet
        // it still blocks the older one.
        Tap(1.5f);
        Assert.Equal("row down row up younger up ", log);
    }

    [Fact]
    public void A_key_goes_to_the_frontmost_that_takes_it()
    {
        Pad(2, "").KeyPressed = key => { log += "board " + key; return true; };
        Pad(1, "").KeyPressed = key => { log += "box "; return key == Key.Escape; };
        Pad(0, "").KeyPressed = _ => { log += "hint "; return false; };
        // Each key is offered from front to back until a handler returns true. The box takes
        // Escape, so only Left gets as far as the board.
        world.Advance(0.02, new(PressedKeys: [Key.Escape, Key.Left]));
        Assert.Equal("hint box hint box board Left", log);
    }

    [Fact]
    public void Typing_fills_the_open_entry()
    {
        var entry = world.Add(new TextField(1) { MaxLength = 3 });
        // The angle bracket and the line end are not taken, the backspace removes the b, and the e
        // comes after the limit of three letters.
        world.Advance(0.02, new(TypedText: "<이b\bcde\r"));
        Assert.Equal("이cd", entry.Text);
    }

    // ---- the whole

    [Fact]
    public void A_step_of_running_effects_allocates_nothing()
    {
        var thing = Thing();
        // At this rate a fade needs some 460,000 steps, so all 40 are still running while the
        // bytes are counted.
        for (var i = 0; i < 40; i++) thing.Start(Fade(thing, 0, 1, 0.00001f));
        world.Play(1);
        Assert.Equal(0, world.Allocates(seconds: 10));
    }
}
