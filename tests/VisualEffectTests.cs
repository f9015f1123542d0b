/*
 * Runs visual effects on a sprite and a label in a small world and checks their length in fixed
 * steps, their values on the way and their final state. An effect is a sequence of Steps that a
 * node or scene starts; its first step runs at once, the others as the world advances. The test
 * framework creates a new instance for each test, so world, jewel and words are always fresh.
 */
namespace VellowMere;

public class VisualEffectTests
{
    readonly World world = new();
    readonly Sprite jewel = new("red-1x1", 1, 1);
    readonly Label words = new("3");

    public VisualEffectTests()
    {
        world.Add(jewel);
        world.Add(words);
    }

    /// <summary>
    /// Takes a number of fixed steps instead of seconds, so that tests can count exactly.
    /// </summary>
    void Play(int steps) => world.Play(steps * World.StepTime);

    static readonly Colour grey = new(0.5f, 0.5f, 0.5f);

    /// <summary>Effects, and after how many fixed steps each of them ends.</summary>
    static readonly Dictionary<string, (int Length, Func<VisualEffectTests, Steps> Effect)> effects = new()
    {
        ["fade, 0.1"] = (44, t => VisualEffect.ChangeAlphaElastic(t.jewel, 0, 1, 0.1f)),
        ["fade, 0.05"] = (90, t => VisualEffect.ChangeAlphaElastic(t.words, 0, 1, 0.05f)),
        ["fade to 0.8"] = (86, t => VisualEffect.ChangeAlphaElastic(t.jewel, 0, 0.8f, 0.05f)),
        ["lightning"] = (6, t => VisualEffect.ChangeAlphaElastic(t.jewel, 0, 1, 0.6f)),
        ["veil"] = (2, t => VisualEffect.ChangeAlphaElastic(t.jewel, 0, 0.2f, 0.8f)),
        ["fade of a list"] = (13, t => { t.jewel.Alpha = 0; return VisualEffect.ChangeAlphaListElastic([t.jewel, t.words], 1, 0.3f); }),
        ["colour"] = (44, t => VisualEffect.ChangeColorElastic(t.jewel, Colour.Black, Colour.White, 0.1f)),
        ["colour of words"] = (45, t => VisualEffect.ChangeTextColorElastic(t.words, Colour.Black, Colour.White, 0.05f)),
        ["colour by speed"] = (25, t => VisualEffect.ChangeColor(t.jewel, grey, Colour.White, 1)),
        ["colour with the same red"] = (1, t => VisualEffect.ChangeTextColor(t.words, Colour.White, Colour.Red, 0.1f)),
        ["colour too fast to hit the target"] = (2, t => VisualEffect.ChangeColor(t.jewel, Colour.Black, Colour.White, 35)),
        ["width"] = (29, t => VisualEffect.ChangeXScale(t.jewel, 10, 4, 0.2f)),
        ["height"] = (83, t => VisualEffect.ChangeYScale(t.jewel, 0, 9.5f, 0.08f)),
        ["size by speed"] = (18, t => VisualEffect.ChangeScale(t.jewel, 0.3f, 2)),
        ["swell"] = (112, t => VisualEffect.Bigger(t.jewel, 1.3f, 0.03f)),
        ["window"] = (34, t => { t.jewel.UniformScale = 0; return VisualEffect.ChangePosScal(t.jewel, new(16.5f, 1.1f), Vector2.One, 0.2f); }),
        ["move of 10"] = (66, t => VisualEffect.StraightMoveElastic(t.jewel, new(10, 0), 0.1f)),
        ["slow move of 10"] = (135, t => VisualEffect.StraightMoveElastic(t.jewel, new(10, 0), 0.05f)),
        ["quarter turn"] = (8, t => VisualEffect.SpinQuarter(t.jewel)),
        ["glide"] = (25, t => VisualEffect.EaseInOut(t.jewel, 3, 1, 0.5, x => t.jewel.X = x)),
        ["fall for a second"] = (50, t => { t.jewel.Y = 7.3f; return VisualEffect.Fall(t.jewel, 0); }),
        ["shake"] = (10, t => VisualEffect.Shake(t.jewel, default, 0.2f, 1)),
        ["pop of a number"] = (22, t => VisualEffect.TextShrink(t.words, 2, 0.1f)),
        ["pop of a letter"] = (98, t => VisualEffect.TextShrink(t.words, 16, 0.05f)),
        ["flash"] = (44, t => VisualEffect.Flash(t.jewel, 0.1f)),
        ["short flash"] = (1, t => VisualEffect.Flash(t.jewel, 1)),
    };

    /// <summary>
    /// The theory receives only names, which a test report can show, and looks up the length and
    /// the effect itself.
    /// </summary>
    public static TheoryData<string> EffectNames => [.. effects.Keys];

    [Theory, MemberData(nameof(EffectNames))]
    public void Each_effect_takes_the_expected_number_of_steps(string name)
    {
        var (steps, effect) = effects[name];
        var routine = jewel.Start(effect(this));
        // The length must be exact: a quarter turn of 8 steps still runs after 7 and is over after
        // the next.
        Play(steps - 1);
        Assert.True(routine.IsRunning);
        Play(1);
        Assert.False(routine.IsRunning);
        Assert.Empty(world.Errors);
    }

    [Fact]
    public void A_fade_and_a_local_move_start_at_once_and_end_exactly_at_the_target()
    {
        jewel.Start(VisualEffect.ChangeAlphaElastic(jewel, 0, 1, 0.1f));
        jewel.Start(VisualEffect.StraightMoveElasticLocal(jewel, new(5, 1), 0.5f));
        // An elastic effect covers a fixed share of the remaining way in each step, and the first
        // comes with Start: 0.1 of 1 is 0.1, and 0.5 of 5 is 2.5. Such a series never quite
        // arrives by itself, so the effect has to set the exact target when it ends.
        Assert.Equal((0.1f, 2.5f), (jewel.Alpha, jewel.X));
        Play(44);
        Assert.Equal((1, 5, 1), (jewel.Alpha, jewel.X, jewel.Y));
    }

    [Fact]
    public void A_fade_and_a_colour_change_can_run_at_the_same_time()
    {
        // Both effects act on the same label. The colour change must leave the alpha to the fade,
        // or the label would not end up red and invisible.
        words.Start(VisualEffect.ChangeTextColorElastic(words, Colour.White, Colour.Red, 0.1f));
        words.Start(VisualEffect.ChangeAlphaElastic(words, 1, 0, 0.1f));
        Play(50);
        Assert.Equal((Colour.Red, 0), (words.TextColour, words.Alpha));
    }

    [Fact]
    public void An_effect_ends_when_its_node_is_destroyed()
    {
        Steps[] effects =
        [
            VisualEffect.ChangeAlphaElastic(jewel, 0, 1, 0.01f),
            VisualEffect.ArcMove(jewel, new(4, 0), 5, 3),
            VisualEffect.DirectionalBulletMove(jewel, new(4, 0), 5),
        ];
        // The scene starts the effects, not the jewel, so they have to notice by themselves that
        // their node is gone. ToList matters, because Select is lazy and would otherwise start
        // them only after the jewel was destroyed.
        var running = effects.Select(world.ActiveScene.Start).ToList();
        jewel.Destroy();
        Play(1);
        Assert.All(running, effect => Assert.False(effect.IsRunning));
    }

    [Theory]
    [InlineData(5, 3, 2.5f)]
    [InlineData(-5, 1, -2.5f)]
    [InlineData(5, 60, 0)]                                      // so fast that it would miss the target
    public void An_arc_rises_by_half_the_given_height_and_ends_at_the_target(float height, float speed, float extremeY)
    {
        var farthest = 0f;
        var flight = jewel.Start(VisualEffect.ArcMove(jewel, new(4, 0), height, speed));
        for (var i = 0; i < 110; i++)
        {
            // Compares without the sign but stores the value with it, so that a height of -5 gives
            // -2.5.
            if (MathF.Abs(jewel.Y) > MathF.Abs(farthest)) farthest = jewel.Y;
            Play(1);
        }
        Assert.Equal((new Vector2(4, 0), false), (jewel.Position, flight.IsRunning));
        // An expected value of 0 means that the height is not checked in this case.
        if (extremeY != 0) Assert.Equal(extremeY, farthest, 0.02f);
    }

    [Fact]
    public void A_bullet_that_was_rotated_by_360_degrees_flies_straight_to_its_target()
    {
        jewel.Rotation = 360;
        var flight = jewel.Start(VisualEffect.DirectionalBulletMove(jewel, new(8, 4), 5));
        // The first step lands a tenth of the way along the straight line to (8, 4), so the full
        // turn has not bent the path.
        Assert.Equal(0, Vector2.Distance(new(0.8f, 0.4f), jewel.Position), 0.0001f);
        Play(60);
        Assert.Equal((new Vector2(8, 4), false), (jewel.Position, flight.IsRunning));
    }

    [Fact]
    public void FlashList_flashes_only_the_sprites_of_the_list()
    {
        Sprite second = world.Add(new Sprite("red-1x1", 1, 1)), other = world.Add(new Sprite("red-1x1", 1, 1));
        jewel.Tint = grey;
        var pulse = jewel.Start(VisualEffect.FlashList([jewel, second], 0.8f, 0.5f));
        var seen = new List<float>();
        // The value is read before each step, so the first one is that right after Start. It stays
        // at 0.8 for 15 readings, is then halved five times down to 0.025, and drops to 0.
        for (var i = 0; i < 21; i++, Play(1)) seen.Add(second.Flash);
        Assert.Equal([.. Enumerable.Repeat(0.8f, 15), 0.4f, 0.2f, 0.1f, 0.05f, 0.025f, 0], seen);
        // The pulse has begun again after 21 steps, so the jewel is back at 0.8.
        Assert.Equal((0.8f, 0, grey), (jewel.Flash, other.Flash, jewel.Tint));
        pulse.Stop();
        VisualEffect.SetFlashList([jewel, second], 0);
        // 30 steps are longer than one pulse, so a flash that was still running would show.
        Play(30);
        Assert.Equal(0, jewel.Flash);
    }

    [Fact]
    public void A_stopped_shake_restores_the_position()
    {
        var rest = new Vector2(3, 4);
        var shake = jewel.Start(VisualEffect.Shake(jewel, rest, 1, 0.2f));
        Play(3);
        Assert.NotEqual(rest, jewel.Position);
        Assert.Equal(0, Vector2.Distance(rest, jewel.Position), 0.2f);
        // Stopping in the middle must also put the jewel back, or it would stay wherever the last
        // step moved it.
        shake.Stop();
        Assert.Equal(rest, jewel.Position);
    }

    [Fact]
    public void Running_effects_allocate_no_memory()
    {
        // The tiny rates and long durations keep the effects going during the whole measurement,
        // as an effect that has ended would prove nothing.
        for (var i = 0; i < 4; i++)
        {
            var s = world.Add(new Sprite("", 1, 1));
            s.Start(VisualEffect.ChangeAlphaElastic(s, 0, 1, 0.001f));
            s.Start(VisualEffect.ChangeColorElastic(s, Colour.Black, Colour.White, 0.001f));
            s.Start(VisualEffect.StraightMoveElastic(s, new(99, 9), 0.001f));
            s.Start(VisualEffect.ChangePosRotScal(s, new(99, 9), Vector2.Zero, 5, 0.001f));
            s.Start(VisualEffect.Bigger(s, 9, 0.001f));
            s.Start(VisualEffect.Spin(s, 3));
            s.Start(VisualEffect.CircularMove(s, default, 0, 2, 1));
            s.Start(VisualEffect.Hover(s, 1, 1, () => true));
            s.Start(VisualEffect.Shake(s, default, 99, 1));
            s.Start(VisualEffect.FlashList([s], 0.8f, 0.2f));
        }
        // Memory that is needed only once, at the start, is allocated in these steps and so stays
        // out of the measurement.
        Play(50);
        Assert.Equal(0, world.MeasureAllocatedBytes(seconds: 4));
    }
}
