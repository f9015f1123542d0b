/*
 * Plays the title in a storm, a zoom into it, the manor under drifting fog, and the logo before
 * black. Thunder divides the sequence: FlashOn lights the view and clears the darkness, FlashOff
 * lets the darkness return to a chosen level, and nodes are changed around these flashes.
 * Coroutines that move or fade a node are kept where a later step must stop them before the node
 * is used in another way.
 */
namespace VellowMere;

/// <summary>The opening of a new game, also after the ending: the title in a thunderstorm, the manor and the developer's logo.</summary>
public class SceneOpening : StoryScene
{
    static readonly Colour dimmedColour = new(0.5f, 0.5f, 0.55f);

    readonly StormyNight night = new();
    readonly ScreenCover darkness = new();
    readonly Node bats = new() { Position = new(17, -1) };
    readonly Rain rain = new(5) { IsHidden = true, DrawOrder = 1 };
    readonly TitleLogo title = new() { IsHidden = true, DrawOrder = 2 };
    readonly LightBox flash = new() { IsHidden = true };
    readonly ScreenCover blackout = new(0) { DrawOrder = 6 };
    readonly Node credits = new() { Position = new(-7.4f, 1.6f), IsHidden = true, DrawOrder = 7 };
    readonly Sprite studioLogo = new("studio-mark", 5, 4.25f) { Y = 1.8f }, studioLogoEyes = new("studio-eyes", 5, 4.25f) { Y = 1.8f };
    readonly Label studioName = new(Game.CompanyName, 1.15f) { Font = Font.Title, TextColour = Palette.Parchment, OutlineWidth = 0.09f, Y = -1.7f };
    readonly Label presentsLabel = new(Texts.Presents, 0.7f) { TextColour = Palette.Gold, OutlineWidth = 0.16f, Y = -3.1f };
    /// <summary>
    /// The latest fade of the darkness, or null before the first FlashOff. FlashOn has to stop it.
    /// </summary>
    Coroutine? darkenRoutine;

    public SceneOpening()
    {
        AddAll(night, bats, darkness, rain, title, flash, blackout, credits);
        credits.AddAll(studioLogo, studioLogoEyes, studioName, presentsLabel);
        (float, float, float)[] swarm = [(0, 0, 1.5f), (1.4f, 0.9f, 1), (2.3f, -0.4f, 1.2f), (3.6f, 0.7f, 0.8f), (4.3f, -0.3f, 1)];
        foreach (var (x, y, width) in swarm)
            bats.Add(new Bat(width, wingSpeed: 22) { Position = new(x, y), Tint = Palette.Ink });
        // The fog waits hidden at X = 26 until SlideFogIn shows it and sends it to X = -12.
        foreach (var fog in night.FogLayers) (fog.X, fog.IsHidden) = (26, true);
        title.TitleWordMere.IsHidden = true;
    }

    public override Steps Play()
    {
        var vellow = title.TitleWordVellow;
        yield return Seconds(1);
        title.IsHidden = false;
        yield return Seconds(2);
        (vellow.Position, vellow.Scale) = (new(1.43f, 0.73f), new(1, 6));
        yield return Seconds(0.01);
        (vellow.Position, vellow.Scale) = (new(0, 0.3f), new(1, 1));
        rain.IsHidden = false;
        Start(VisualEffect.ChangeSubtreeAlpha(rain, 0, 1, 0.03f));
        SoundManager.PlaySound(SfxId.Rain);
        yield return Seconds(2);
        yield return PlayThunder();
        FlashOn();
        yield return Seconds(0.1);
        FlashOff(darkness: 1);
        vellow.IsDrawnAsVector = true;
        (vellow.Position, vellow.UniformScale) = (new(0.21f, -4.22f), 10);
        vellow.Tint = dimmedColour;
        yield return Seconds(0.1);
        FlashOn();
        yield return Seconds(0.1);
        FlashOff(darkness: 0.4f);
        (vellow.Position, vellow.UniformScale) = (new(0, 0.3f), 1);
        vellow.Tint = Colour.White;
        title.TitleWordMere.IsHidden = false;
        yield return Seconds(1.7);
        yield return PlayThunder();
        FlashOn();
        yield return Seconds(0.3);                              // a single flash, because the title flashes past right after it
        FlashOff(darkness: 0.4f);
        // Kept, because the zoom would run on after the cut to the manor unless it is stopped
        // there.
        var swoop = title.PlayZoomIntoDrop();
        yield return Seconds(0.7);
        night.IsHidden = true;
        yield return PlayThunder();
        FlashOn();
        title.Silhouette.IsHidden = true;
        yield return Seconds(0.1);
        FlashOff(darkness: 1);
        yield return Seconds(0.1);
        // No FlashOff follows this flash: the alpha of the light itself fades below, and the
        // darkness stays at 0 for the view of the manor.
        FlashOn();
        swoop.Stop();
        night.IsHidden = false;
        title.TitleWordMere.IsHidden = true;
        title.TitleWordVellow.IsHidden = true;
        SoundManager.PlaySound(SfxId.Rain);
        Start(VisualEffect.ChangeAlphaElastic(flash, 1, 0, 0.01f));
        var bolt = Start(VisualEffect.ChangeAlphaElastic(night.Lightning, 1, 0, 0.01f));
        MoveToX(night.Lightning, -4, 0.1f);
        // Kept so that it can be stopped before the moon turns to its second target; two moves at
        // once would both set its position.
        var moonMove = Start(VisualEffect.DirectionalMoveLocal(night.Moon, new(8.96f, 2.42f), 0.3f));
        Start(VisualEffect.DirectionalMoveLocal(night.Manor, new(0.08f, -1.09f), 0.2f));
        Start(VisualEffect.ChangeScale(night.Manor, 0.896f, 0.1f));
        yield return Seconds(1);
        yield return PlayThunder();
        SlideFogIn(night.FogLayers[2], 0.1f);
        SoundManager.PlaySound(SfxId.Rain);
        // A negative X factor mirrors the bolt, so that the second one looks different from the
        // first.
        night.Lightning.Scale *= new Vector2(-1, 1);
        night.Lightning.X = -2.16f;
        bolt.Stop();                                            // or its slower fade would show the lightning again
        Start(VisualEffect.ChangeAlphaElastic(night.Lightning, 1, 0, 0.1f));
        yield return Seconds(1);
        SlideFogIn(night.FogLayers[1], 0.07f);
        SoundManager.PlayBgm(BgmId.Intro);
        Start(VisualEffect.DirectionalMoveLocal(bats, new(-32, 12), 0.2f));
        yield return Seconds(5);
        moonMove.Stop();
        MoveToX(night.Moon, -6, 0.1f);
        yield return Seconds(2);
        credits.IsHidden = false;
        Start(VisualEffect.ChangeAlphaElastic(studioLogo, 0, 1, 0.05f));
        Start(VisualEffect.ChangeAlphaElastic(studioLogoEyes, 0, 1, 0.02f));
        Start(VisualEffect.ChangeAlphaElastic(studioName, 0, 1, 0.05f));
        yield return Start(VisualEffect.ChangeAlphaElastic(presentsLabel, 0, 1, 0.03f));
        SlideFogIn(night.FogLayers[0], 0.05f);
        yield return Seconds(2);
        // The blackout has draw order 6 and the credits have 7, so the view goes black behind the
        // logo, which stays.
        yield return Start(VisualEffect.ChangeAlphaElastic(blackout, 0, 1, 0.03f));
        SoundManager.FadeOutMusic(0.02f);
        SoundManager.FadeOutSounds(0.04f);                      // the sound of rain lasts longer than the scene
        Start(VisualEffect.ChangeAlphaElastic(studioLogo, 1, 0, 0.05f));  // the eyes in the logo stay visible
        Start(VisualEffect.ChangeAlphaElastic(studioName, 1, 0, 0.05f));
        yield return Start(VisualEffect.ChangeAlphaElastic(presentsLabel, 1, 0, 0.03f));
    }

    /// <summary>
    /// Takes Y from the node's position at the time of the call, so only X changes. The coroutine
    /// is not returned, so a caller cannot stop a move begun here.
    /// </summary>
    void MoveToX(Node node, float x, float speed) => Start(VisualEffect.DirectionalMoveLocal(node, node.Position with { X = x }, speed));

    void SlideFogIn(Sprite fog, float speed)
    {
        fog.IsHidden = false;
        Start(VisualEffect.ChangeAlphaElastic(fog, 0, 1, 0.03f));
        MoveToX(fog, -12, speed);
    }

    void FlashOn()
    {
        // Without this, a fade still running would raise the alpha again during the flash.
        darkenRoutine?.Stop();
        flash.IsHidden = false;
        darkness.Alpha = 0;
    }

    void FlashOff(float darkness)
    {
        flash.IsHidden = true;
        // The parameter hides the field of the same name, hence the explicit this. The new fade is
        // stored in darkenRoutine for the next FlashOn.
        Restart(ref darkenRoutine, VisualEffect.ChangeAlphaElastic(this.darkness, 0, darkness, 0.1f));
    }
}
