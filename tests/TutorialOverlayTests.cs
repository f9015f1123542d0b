/*
 * Plays lessons in a battle, over a window or alone in a world, and checks how they react to input
 * and how their pages look. Simulated time and key presses alternate, because a lesson needs time
 * to appear and a page needs time to fade. While a page fades out the next one may already exist,
 * so tests that have just turned a page take the last one found. A lesson counts as over when its
 * overlay is no longer in the world.
 */
using VellowMere.Desktop;

namespace VellowMere;

/// <summary>Lessons explain the game with short animations, in which the player can try the controls.</summary>
public class TutorialOverlayTests
{
    static Battle StartBattleWithLesson(PortraitId portraitId = PortraitId.Chris, int level = 0)
    {
        var battle = new Battle(portraitId, level);
        // Fails if no lesson appears, as the tests could otherwise pass without one.
        Assert.True(battle.WaitFor(() => battle.World.Find<TutorialOverlay>() != null));
        return battle;
    }

    static bool IsLessonOver(Battle battle) => battle.World.Find<TutorialOverlay>() == null;

    [Theory]
    [InlineData(PortraitId.Chris, 0, "key"), InlineData(PortraitId.Chris, 1, "Escape"), InlineData(PortraitId.Chris, 13, "press")]
    [InlineData(PortraitId.Old, 0, "press on the menu"), InlineData(PortraitId.Knight, 0, "fault")]
    public void The_piece_can_only_be_moved_after_the_lesson(PortraitId portraitId, int level, string endedBy)
    {
        var battle = StartBattleWithLesson(portraitId, level);
        var (piece, x) = (battle.DroppingBlock.Find<BlockGroup>(), battle.DroppingBlock.X);
        // A lesson may have several pages and ignores early presses, so the input is repeated
        // until the overlay is gone. The limit of 200 tries keeps a lesson that never ends from
        // hanging the test.
        for (var tries = 0; !IsLessonOver(battle) && tries < 200; tries++)
        {
            switch (endedBy)
            {
                case "key": battle.Press(Key.Enter); break;
                case "Escape": battle.Press(Key.Escape); break;
                case "press": battle.Tap(7.5f, 6.5f); break;
                case "press on the menu": battle.Tap(21, 12.8f); break;
                // Removes the overlay from outside, without any input. The piece must be released
                // in this case, too.
                default: battle.World.Find<TutorialOverlay>()!.Destroy(); break;
            }
            battle.Wait(0.1);
        }
        Assert.True(battle.DroppingBlock.UpdateEnable);
        // The same piece in the same place shows that none of the repeated presses got through to
        // it. The key press below then proves that the player is in control again.
        Assert.Equal((piece, x, 0), (battle.DroppingBlock.Find<BlockGroup>(), battle.DroppingBlock.X, battle.DroppingBlock.Rotation));
        battle.Press(Key.Left);
        Assert.Equal(x - 1, battle.DroppingBlock.X);
    }

    [Fact]
    public void The_press_that_closes_a_lesson_does_not_move_the_piece()
    {
        var battle = StartBattleWithLesson(PortraitId.Knight);
        battle.Wait(3);
        // One touch is spread over several frames: it closes the lesson, then slides 4.5 units to
        // the left and is lifted. Only the press belongs to the lesson, but the rest must not
        // count as a drag or a tap either.
        battle.AdvanceFrame(new(new(7.5f, 6.5f), WasPressed: true));
        Assert.True(battle.WaitFor(() => IsLessonOver(battle)));
        battle.AdvanceFrame(new(new(3, 6.5f)));
        battle.AdvanceFrame(new(WasReleased: true));
        battle.Wait(0.5);
        Assert.Equal((Grid.CenterPos.X, 0), (battle.DroppingBlock.X, battle.DroppingBlock.Rotation));
    }

    [Fact]
    public void A_lesson_ignores_presses_before_it_is_visible()
    {
        var battle = StartBattleWithLesson(PortraitId.Knight);
        // Twelve rounds of a tap and a key press, all too early. The wait after the loop leaves
        // time for a lesson that was wrongly closed to disappear.
        for (var early = 0.0; early < 1.7; early += 0.15)
        {
            battle.Tap(7.5f, 6.5f);
            battle.Press(Key.Enter);
            battle.Wait(0.1);
        }
        battle.Wait(3);
        Assert.False(IsLessonOver(battle));
    }

    [Theory]
    [InlineData(7, false), InlineData(8, true), InlineData(9, false)]
    public void A_window_shows_its_lesson_once_when_it_has_just_been_unlocked(int ladyLevel, bool showsLesson)
    {
        var world = new World();
        Game.ProSv.PortNameLvl = [ladyLevel, 0, 0];
        Game.MedSv.MediSlotIndex = 4;
        var button = world.ShowFeatureButton(FeatureButton.Meditation());
        // The button is pressed twice. The lesson may appear only the first time, and only at
        // level 8; at 7 and 9 it never does.
        foreach (var due in (bool[])[showsLesson, false])
        {
            button.Press();
            world.Play(3);
            Assert.Equal(due, world.Find<TutorialOverlay>() != null);
            // This Escape closes just the lesson. The window below stays open until the second
            // Escape.
            if (due) world.Press(Key.Escape);
            world.Play(2);
            Assert.True(world.Find<MeditationWindow>() != null && world.Find<TutorialOverlay>() == null);
            world.Press(Key.Escape);
            world.Play(2);
            Assert.Null(world.Find<MeditationWindow>());
        }
    }

    [Theory]
    [InlineData(Lesson.Controls), InlineData(Lesson.PortraitAttacks)]
    public void A_lesson_that_keeps_repeating_becomes_quieter(Lesson lesson)
    {
        var audio = new FakeAudio();
        var world = new World { Audio = audio };
        world.Add(Lessons.Create(lesson)).Play();
        world.Play(40);
        // The last sound played shows how loud the lesson is after 40 seconds.
        Assert.InRange(audio.PlayedSounds[^1].Volume, 0, 0.2);
    }

    [Fact]
    public void The_player_can_try_out_the_keys_that_a_lesson_explains()
    {
        var world = new World();
        var lesson = world.Add(Lessons.Create(Lesson.Controls));
        lesson.Play();
        world.Play(5);
        var page = lesson.Find<Page>()!;
        // Three steps to the right and one to the left leave the piece two columns right of its
        // start before it is dropped.
        foreach (var key in (Key[])[Key.Right, Key.Right, Key.Right, Key.Left, Key.Down]) world.Press(key);
        world.Play(1);
        Assert.True(page.IsAlive);
        var jewels = page.FindAll<Sprite>().Where(jewel => jewel.Picture == "red-1x1");
        Assert.Equal(Viewport.CentreX + 1.5f, jewels.Min(jewel => jewel.WorldPosition.X));
        // Arrow keys are for trying out and must not turn the page, only Enter does. The fourth
        // Enter ends the lesson, which has four pages.
        for (var pages = 4; pages > 0; pages--)
        {
            foreach (var key in (Key[])[Key.Up, Key.Left, Key.Down, Key.Right]) world.Play(1, new(PressedKeys: [key]));
            Assert.True(lesson.IsAlive);
            world.Play(2, new(PressedKeys: [Key.Enter]));
        }
        Assert.False(lesson.IsAlive);
        Assert.Empty(world.Errors);
    }

    /// <summary>Even the first piece, which moves by itself until the player takes over.</summary>
    [Fact]
    public void A_piece_that_the_player_drops_in_a_lesson_falls_visibly_and_is_replaced()
    {
        // The player takes over at a different moment in each round, so that the drop meets the
        // automatic animation in many of its phases.
        for (var taken = 3.0; taken < 7; taken += 0.3)
        {
            var world = new World();
            var lesson = world.Add(Lessons.Create(Lesson.Controls));
            lesson.Play();
            // Two presses of Enter lead to the third page.
            for (var page = 1; page < 3; page++)
            {
                world.Play(3);
                world.Press(Key.Enter);
            }
            world.Play(taken);
            var stones = lesson.FindAll<Page>().Last().FindAll<Sprite>().Where(sprite => sprite.Picture == "red-1x1");
            for (var drops = 3; drops > 0; drops--)
            {
                world.Press(Key.Down);
                world.Play(0.1);
                // Y grows upwards. Shortly after the key press the stones must be visible below
                // the centre, still falling, and 0.9 seconds later a new piece must be waiting
                // above it.
                Assert.All(stones, stone => Assert.True(stone.Alpha > 0.8f && stone.WorldPosition.Y < Viewport.CentreY));
                world.Play(0.9);
                Assert.All(stones, stone => Assert.True(stone.Alpha > 0.8f && stone.WorldPosition.Y > Viewport.CentreY));
            }
        }
    }

    [Fact]
    public void The_hand_of_a_lesson_fades_out_with_its_page()
    {
        // Steps of 0.07 seconds let the page turn hit the hand at many points of its animation.
        for (var pressed = 4.0; pressed < 7; pressed += 0.07)
        {
            var world = new World();
            var lesson = world.Add(Lessons.Create(Lesson.Controls));
            lesson.Play();
            world.Play(3);
            world.Press(Key.Enter);                             // this page shows taps
            world.Play(pressed);
            var page = lesson.FindAll<Page>().Last();
            world.Press(Key.Enter);
            var before = 1f;
            // From step to step the hand may only become fainter. When the page is destroyed it
            // must be almost invisible, or it would vanish with a jump.
            for (; page.IsAlive; world.Play(World.StepTime))
            {
                var now = page.FindAll<Sprite>().Where(sprite => sprite.Picture == "hand").Max(hand => hand.Alpha);
                Assert.InRange(now, 0, before);
                before = now;
            }
            Assert.InRange(before, 0, 0.1f);
        }
    }

    /// <summary>Each page also has to stay until the player turns it.</summary>
    [Theory]
    [InlineData(Texts.English), InlineData(Texts.German), InlineData(Texts.Korean)]
    public void The_texts_of_lessons_have_a_readable_font_size(string language)
    {
        foreach (var id in Enum.GetValues<Lesson>())
        {
            var world = new World { TextMeasurer = new Typesetter() };
            Texts.Language = language;
            var lesson = world.Add(Lessons.Create(id));
            lesson.Play();
            // The loop turns pages until the lesson is gone, so it need not know how many there
            // are.
            for (var page = 0; lesson.IsAlive; page++)
            {
                world.Play(12);
                Assert.True(lesson.IsAlive);
                var words = lesson.Find<ToyTheatre>()!.Find<Label>()!;
                Assert.True(words.FontSize >= 0.58f, $"{id} {page}: {words.FontSize:0.00} {words.Text}");
                world.Press(Key.Space);
                world.Play(1);
            }
            Assert.Empty(world.Errors);
        }
    }
}
