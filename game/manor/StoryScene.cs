namespace VellowMere;

/// <summary>Base class of the scenes between battles. <see cref="SceneDirector"/> runs <see cref="Play"/>, then destroys the scene with all its nodes and coroutines.</summary>
public abstract class StoryScene : DialogueScene
{
    /// <summary>Draw order in front of the scene, the wallets and the clock, but behind speech.</summary>
    protected const int OverlayDrawOrder = 95;
    /// <summary>Text colour for bad news on a light background.</summary>
    protected static readonly Colour DarkRed = new(0.62f, 0, 0);

    /// <summary>Centres the scene: (0, 0) is the middle of the view.</summary>
    protected StoryScene() => Position = Viewport.Centre;

    public abstract Steps Play();

    /// <summary>The scene's parent, which also shows the wallets and the clock.</summary>
    protected ManorScene Manor => field ??= World.Find<ManorScene>()!;

    /// <summary>Shows the wallet and adds the fragments (money) that were earned in the last battle.</summary>
    protected void ShowEarnedFragments() => Manor.RedWallet.StartUp(showMultiplier: false);

    /// <summary>Plays a particle effect at a world position, in front of the scene.</summary>
    protected ParticleEmitter AddParticles(Vector2 position, EmitterSettings settings, float scale = 1) =>
        Add(new ParticleEmitter(settings) { Position = position - WorldPosition, UniformScale = scale, DrawOrder = OverlayDrawOrder });

    /// <summary>Changes a portrait's face back to neutral. A flash hides the change.</summary>
    protected Steps ResetMood(PortraitFigure portrait)
    {
        if (portrait.Mood == Mood.Neutral) yield break;
        portrait.Mood = Mood.Neutral;
        yield return Start(VisualEffect.Flash(portrait, 0.2f));
    }

    /// <summary>Shows a question mark below each portrait for a moment, in place of its name.</summary>
    protected Steps ShowQuestionMarks(params PortraitFigure[] portraits)
    {
        SoundManager.PlaySound(SfxId.Strange);
        yield return Seconds(0.1);
        Label[] marks = [.. portraits.Select(portrait => portrait.Add(CreateQuestionMark()))];
        yield return Start(VisualEffect.ChangeAlphaListElastic(marks, 1, 0.1f));
        yield return Start(VisualEffect.ChangeAlphaListElastic(marks, 0, 0.1f));
        foreach (var mark in marks) mark.Destroy();
    }

    static Label CreateQuestionMark() => new("?", 1.9f)
    {
        Font = Font.Title,
        TextColour = Palette.Gold,
        OutlineWidth = 0.08f,
        Alpha = 0,
        DrawOrder = 2,
        Y = -HallNamePlate.DistanceBelowPortrait,
    };

    /// <summary>Plays the sound of thunder. Yield the returned wait, then show the lightning.</summary>
    protected static Wait PlayThunder()
    {
        SoundManager.PlaySound(SfxId.Thunder);
        return Seconds(1.5);
    }

    /// <summary>Plays heartbeats. The interval, in seconds, also passes before the first beat.</summary>
    protected static Steps PlayHeartbeats(int count, double interval, Action? onBeat = null)
    {
        for (; count > 0; count--)
        {
            yield return Seconds(interval);
            SoundManager.PlaySound(SfxId.HeartBeat);
            onBeat?.Invoke();
        }
    }
}
