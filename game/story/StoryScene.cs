namespace VellowMere;

/// <summary>A scene between the battles. The pass shows it: adds it to the manor, plays it to its end, and destroys it with all that it has made.
/// So whatever a scene makes it adds to itself, and a coroutine that it starts on itself ends with it.
/// FirstLetter is the one to read first.</summary>
public abstract class StoryScene : DialogueScene
{
    /// <summary>The order of what covers a scene, with wallets and clock; who speaks is before it.</summary>
    protected const int OverlayDrawOrder = 95;
    /// <summary>Of words on light that are no good news.</summary>
    protected static readonly Colour DarkRed = new(0.62f, 0, 0);

    /// <summary>0, 0 is the middle of the picture.</summary>
    protected StoryScene() => Position = Viewport.Centre;

    public abstract Steps Play();

    /// <summary>In which it plays.</summary>
    protected ManorScene Manor => field ??= World.Find<ManorScene>()!;

    /// <summary>The wallet appears, and what the battle has brought is counted in.</summary>
    protected void ShowEarnedFragments() => Manor.RedWallet.StartUp(showMultiplier: false);

    /// <summary>At a point of the world, and before all else.</summary>
    protected ParticleEmitter AddParticles(Vector3 position, EmitterSettings settings, float scale = 1) => Add(new ParticleEmitter(settings) { Position = position - WorldPosition, UniformScale = scale, DrawOrder = OverlayDrawOrder });

    /// <summary>Its everyday face, with which it hangs in the corridor. Nobody ever sees the paint move: it changes in a flash.</summary>
    protected Steps ResetMood(PortraitFigure portrait)
    {
        if (portrait.Mood == Mood.Neutral) yield break;
        portrait.Mood = Mood.Neutral;
        yield return Start(VisualEffect.Flash(portrait, 0.2f));
    }

    /// <summary>Below each of these portraits, where its name belongs, a question hangs for a moment.</summary>
    protected Steps ShowQuestionMarks(params PortraitFigure[] portraits)
    {
        SoundManager.PlaySound(SfxId.Strange);
        yield return Seconds(0.1);
        Label[] marks = [.. portraits.Select(portrait => portrait.Add(new Label("?", 1.9f) { Font = Font.Title, TextColour = Palette.Gold, OutlineWidth = 0.08f, Alpha = 0, DrawOrder = 2, Y = -HallNamePlate.DistanceBelowPortrait }))];
        yield return Start(VisualEffect.ChangeAlphaListElastic(marks, 1, 0.1f));
        yield return Start(VisualEffect.ChangeAlphaListElastic(marks, 0, 0.1f));
        foreach (var mark in marks) mark.Destroy();
    }

    /// <summary>It rolls up, and now it strikes: time for a flash.</summary>
    protected static Wait PlayThunder()
    {
        SoundManager.PlaySound(SfxId.Thunder);
        return Seconds(1.5);
    }

    /// <summary>So many beats, the first of them one interval from now.</summary>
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
