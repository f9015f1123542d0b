namespace VellowMere;

/// <summary>The words "Game Over" above red water, and a red drop that sinks towards it.</summary>
class GameOverCard : Node
{
    const float WaterY = -3.9f;

    readonly Node fadingNode = new();
    readonly ScreenCover darkOverlay = new(0);
    readonly Sprite ripple = new("seven-ring", 5, 0.96f) { Position = new(-11.4f, -4.7f), Alpha = 0, DrawOrder = 6 };

    public GameOverCard()
    {
        Add(darkOverlay);
        Add(fadingNode);
        fadingNode.Add(new RedWater(WaterY) { DrawOrder = 2 });
        for (var i = 0; i < 7; i++)
            fadingNode.Add(new Sprite("seven-thread", 1.5f, 14.06f) { Position = new(-11.4f + 3.46f * i, 12.8f - 0.5f * i), DrawOrder = 1 });
        var title = fadingNode.Add(new Label(Texts.GameOver2, 3.8f)
        {
            Position = new(0.8f, -0.4f),
            Font = Font.Numbers,
            TextColour = Palette.Gold,
            OutlineWidth = 0.1f,
            DrawOrder = 5,
        });
        title.ShrinkToFit(3.8f, 22);
        Add(ripple);
        Add(Drop);
    }

    /// <summary>The last of seven red drops, one for each day of a run.</summary>
    public Sprite Drop { get; } = new("seven-drop", 2.3f, 3.16f) { Position = new(-11.4f, 4.2f), DrawOrder = 7 };

    /// <summary>Fades in the text while <see cref="Drop"/> sinks slowly.</summary>
    public Coroutine FadeIn()
    {
        SoundManager.PlaySound(SfxId.HeartBeat);
        Start(VisualEffect.ChangeSubtreeAlpha(fadingNode, 0, 1, 0.05f));
        Start(VisualEffect.StraightMoveElasticLocal(Drop, new(-11.4f, -2.2f), 0.035f, 0.02f));
        Start(VisualEffect.ChangeAlphaElastic(ripple, 0, 1, 0.02f));
        return Start(VisualEffect.ChangeAlphaElastic(darkOverlay, 0, 0.8f, 0.05f));
    }

    /// <summary>Fades out all but <see cref="Drop"/>, which <see cref="StrangerMeeting"/> shows next.</summary>
    public Coroutine FadeToBlack()
    {
        Start(VisualEffect.ChangeSubtreeAlpha(fadingNode, 1, 0, 0.05f));
        Start(VisualEffect.ChangeAlphaElastic(ripple, 1, 0, 0.05f));
        return Start(VisualEffect.ChangeAlphaElastic(darkOverlay, 0.8f, 1, 0.05f));
    }
}
