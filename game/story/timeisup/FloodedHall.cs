/*
 * Builds the dry hall and its flooded counterpart together and keeps the second hidden until Flood
 * swaps them. The constructor reads the saved progress to choose the speaker, his rays and the
 * portraits on the wall, so it has to run before RunEnd.EndRun changes that progress. From Flood
 * on, each step copies the speaker's picture to the reflection and lets it sway. RaiseWater starts
 * a short coroutine that lifts both water surfaces.
 */
namespace VellowMere;

/// <summary>The flooded hall at the end of a lost run. The only portrait left speaks, or a black shape if more are left.</summary>
class FloodedHall : Node
{
    readonly HallWall wall = new() { IsLightningBehindPortraits = true };
    readonly Node portraits = new() { DrawOrder = 1 };
    readonly Node floodedView = new() { IsHidden = true, DrawOrder = 2 };
    /// <summary>
    /// One surface is drawn behind the speaker (6) and the hero (7), the other in front of them at
    /// 8, so that both stand in the water.
    /// </summary>
    readonly RedWater water = new(-3.2f) { DrawOrder = 2 }, frontWater = new(-6.2f) { DrawOrder = 8 };
    readonly Sprite rays, reflection;

    public FloodedHall()
    {
        // The index becomes the ID, so PortStat must follow the order of PortraitId. If the first
        // two have fallen, it gives 2, the one left over. With fewer than two fallen the result is
        // not used.
        var lastPortrait = (PortraitId)Game.ProSv.PortStat.FindIndex(state => state != PortraitState.Fallen);
        (Speaker, var raysName, var raysAlpha) = Game.ProSv.Demise switch
        {
            < 2 => (new PortraitFigure("nobody", 7.5f) { MovesWhenSpeaking = false }, "nobody", 0.5f),
            2 => (new PortraitFigure(lastPortrait, 7.5f) { MovesWhenSpeaking = false }, PortraitFigure.GetPictureName(lastPortrait), 1f),
            _ => (new PortraitFigure(lastPortrait, 7.5f) { MovesWhenSpeaking = false, IsAwakened = true }, "lady", 0.45f),
        };
        (Speaker.Position, Speaker.Rotation, Speaker.DrawOrder) = (new(-2.7f, 2), 4, 6);
        Speaker.EyeBrightness = Speaker.IsAwakened ? 0 : 0.8f;
        rays = new($"speak-rays-{raysName}", 19, 19) { Position = new(-2.7f, 2.2f), Alpha = raysAlpha, DrawOrder = 1 };
        reflection = new(Speaker.Picture, 7.5f, 9.75f)
        {
            Position = new(-2.7f, -8.5f),
            Scale = new(1, -1),
            Rotation = -4,
            Alpha = 0.28f,
            DrawOrder = 5,
        };
        Add(wall);
        Add(portraits);
        Add(floodedView);
        floodedView.AddAll(new ScreenCover(0.45f), rays, water, reflection, Speaker, Hero, frontWater);
        AddPortraits();
    }

    public PortraitFigure Speaker { get; }
    public HeroInWater Hero { get; } = new(-5.3f) { DrawOrder = 7 };

    void AddPortraits()
    {
        var portraitIds = Game.AllPortraitsHaveFallen ? [Game.ProSv.PrevPort] : Enum.GetValues<PortraitId>();
        foreach (var portraitId in portraitIds)
        {
            // A single portrait hangs at position 1; otherwise the ID is the index of the
            // position.
            var position = HallWall.PortraitPositions[portraitIds.Length == 1 ? 1 : (int)portraitId];
            var portrait = portraits.Add(new PortraitFigure(portraitId) { Position = position, Mood = Mood.Mocking });
            portrait.ShowSavedProgress();
        }
    }

    /// <summary>Changes the dry hall into the flooded one at once. Call it while the view is black.</summary>
    public void Flood()
    {
        wall.CandleBrightness = 0;
        (portraits.IsHidden, floodedView.IsHidden) = (true, false);
        Start(VisualEffect.Spin(rays, 2 * (float)World.StepTime));
        RepeatEvery(Step, UpdateReflection);
    }

    /// <summary>Raises the water a little. Called for each page of speech.</summary>
    public void RaiseWater()
    {
        SoundManager.PlaySound(SfxId.Rain, "drop");
        Start(RaiseWaterSteps());
    }

    Steps RaiseWaterSteps()
    {
        // Shrinks by 5 % per step until it is down to 0.002: 77 steps, which lift the surface by
        // about 0.1 in all. Overlapping calls add up, as each one changes the surface relative to
        // its present height.
        for (var left = 0.1f; left > 0.002f; left *= 0.95f)
        {
            water.SurfaceY += 0.05f * left;
            frontWater.SurfaceY += 0.05f * left;
            yield return Step;
        }
    }

    void UpdateReflection()
    {
        reflection.Picture = Speaker.Picture;
        reflection.X = -2.7f + 0.08f * FastMath.Sin((float)World.Time * 1.3f);
    }
}
