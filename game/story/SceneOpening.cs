namespace VellowMere;

/// <summary>Before a new run: a name in the dark, a storm, and a house in which somebody is awake.</summary>
public class SceneOpening : StoryScene
{
    static readonly Colour dim = new(0.5f, 0.5f, 0.55f);

    readonly StormyNight night = new();
    readonly Cover dark = new();
    readonly Node bats = new() { Position = new(17, -1, 0) };
    readonly Rain rain = new(5) { IsHidden = true, DrawOrder = 1 };
    readonly Title title = new() { IsHidden = true, DrawOrder = 2 };
    readonly LightBox flash = new() { IsHidden = true };
    readonly Cover curtain = new(0) { DrawOrder = 6 };
    readonly Node credits = new() { Position = new(-7.4f, 1.6f, 0), IsHidden = true, DrawOrder = 7 };
    readonly Sprite studio = new("studio-mark", 5, 4.25f) { Y = 1.8f }, eyes = new("studio-eyes", 5, 4.25f) { Y = 1.8f };
    readonly Label jobs = new(Game.CompanyName, 1.15f) { Font = Font.Title, TextColour = Palette.Parchment, OutlineWidth = 0.09f, Y = -1.7f };
    readonly Label companyLogo = new(Texts.Presents, 0.7f) { TextColour = Palette.Gold, OutlineWidth = 0.16f, Y = -3.1f };
    Coroutine? dusk;

    public SceneOpening()
    {
        AddAll(night, bats, dark, rain, title, flash, curtain, credits);
        credits.AddAll(studio, eyes, jobs, companyLogo);
        foreach (var (x, y, width) in ((float, float, float)[])[(0, 0, 1.5f), (1.4f, 0.9f, 1), (2.3f, -0.4f, 1.2f), (3.6f, 0.7f, 0.8f), (4.3f, -0.3f, 1)])
            bats.Add(new Bat(width, beat: 22) { Position = new(x, y, 0), Tint = Palette.Ink });
        foreach (var fog in night.Fogs) (fog.X, fog.IsHidden) = (26, true);
        title.Mere.IsHidden = true;
    }

    public override Steps Play()
    {
        yield return Seconds(1);
        title.IsHidden = false;
        yield return Seconds(2);
        (title.Vellow.Position, title.Vellow.Scale) = (new(1.43f, 0.73f, 0), new(1, 6));
        yield return Seconds(0.01);
        (title.Vellow.Position, title.Vellow.Scale) = (new(0, 0.3f, 0), new(1, 1));
        rain.IsHidden = false;
        Start(VisualEffect.ChangeAlphaOfWhole(rain, 0, 1, 0.03f));
        SoundManager.PlaySound(SfxId.Rain);
        yield return Seconds(2);
        yield return Thunder();
        FlashOn();
        yield return Seconds(0.1);
        FlashOff(leaves: 1);
        title.Vellow.DrawAsVector = true;
        (title.Vellow.Position, title.Vellow.UniformScale, title.Vellow.Tint) = (new(0.21f, -4.22f, 0), 10, dim);
        yield return Seconds(0.1);
        FlashOn();
        yield return Seconds(0.1);
        FlashOff(leaves: 0.4f);
        (title.Vellow.Position, title.Vellow.UniformScale, title.Vellow.Tint) = (new(0, 0.3f, 0), 1, Colour.White);
        title.Mere.IsHidden = false;
        yield return Seconds(1.7);
        yield return Thunder();
        FlashOn();
        yield return Seconds(0.3);                              // only one: the name flashes past right after it
        FlashOff(leaves: 0.4f);
        var swoop = title.Swoop();
        yield return Seconds(0.7);
        night.IsHidden = true;
        yield return Thunder();
        FlashOn();
        title.Man.IsHidden = true;
        yield return Seconds(0.1);
        FlashOff(leaves: 1);
        yield return Seconds(0.1);
        FlashOn();
        swoop.Stop();
        night.IsHidden = false;
        title.Mere.IsHidden = true;
        title.Vellow.IsHidden = true;
        SoundManager.PlaySound(SfxId.Rain);
        Start(VisualEffect.ChangeAlphaElastic(flash, 1, 0, 0.01f));
        var bolt = Start(VisualEffect.ChangeAlphaElastic(night.Lightning, 1, 0, 0.01f));
        Drift(night.Lightning, -4, 0.1f);
        var moonMove = Start(VisualEffect.DirectionalMoveLocal(night.Moon, new(8.96f, 2.42f, 0), 0.3f));
        Start(VisualEffect.DirectionalMoveLocal(night.Manor, new(0.08f, -1.09f, 0), 0.2f));
        Start(VisualEffect.ChangeScale(night.Manor, 0.896f, 0.1f));
        yield return Seconds(1);
        yield return Thunder();
        SlideIn(night.Fogs[2], 0.1f);
        SoundManager.PlaySound(SfxId.Rain);
        night.Lightning.Scale *= new Vector2(-1, 1);
        night.Lightning.X = -2.16f;
        bolt.Stop();                                            // or the first bolt would come back behind the second
        Start(VisualEffect.ChangeAlphaElastic(night.Lightning, 1, 0, 0.1f));
        yield return Seconds(1);
        SlideIn(night.Fogs[1], 0.07f);
        SoundManager.PlayBgm(BgmId.Intro);
        Start(VisualEffect.DirectionalMoveLocal(bats, new(-32, 12, 0), 0.2f));
        yield return Seconds(5);
        moonMove.Stop();
        Drift(night.Moon, -6, 0.1f);
        yield return Seconds(2);
        credits.IsHidden = false;
        Start(VisualEffect.ChangeAlphaElastic(studio, 0, 1, 0.05f));
        Start(VisualEffect.ChangeAlphaElastic(eyes, 0, 1, 0.02f));
        Start(VisualEffect.ChangeAlphaElastic(jobs, 0, 1, 0.05f));
        yield return Start(VisualEffect.ChangeAlphaElastic(companyLogo, 0, 1, 0.03f));
        SlideIn(night.Fogs[0], 0.05f);
        yield return Seconds(2);
        yield return Start(VisualEffect.ChangeAlphaElastic(curtain, 0, 1, 0.03f));
        SoundManager.FadeOutMusic(0.02f);
        SoundManager.FadeOutSounds(0.04f);                             // the rain would last longer
        Start(VisualEffect.ChangeAlphaElastic(studio, 1, 0, 0.05f));     // the cat's eyes stay last
        Start(VisualEffect.ChangeAlphaElastic(jobs, 1, 0, 0.05f));
        yield return Start(VisualEffect.ChangeAlphaElastic(companyLogo, 1, 0, 0.03f));
    }

    void Drift(Node what, float x, float speed) => Start(VisualEffect.DirectionalMoveLocal(what, what.Position with { X = x }, speed));

    void SlideIn(Sprite fog, float speed)
    {
        fog.IsHidden = false;
        Start(VisualEffect.ChangeAlphaElastic(fog, 0, 1, 0.03f));
        Drift(fog, -12, speed);
    }

    void FlashOn()
    {
        dusk?.Stop();
        (flash.IsHidden, dark.Alpha) = (false, 0);
    }

    /// <summary>The night closes again over what the lightning has shown, as far as it should.</summary>
    void FlashOff(float leaves)
    {
        flash.IsHidden = true;
        Restart(ref dusk, VisualEffect.ChangeAlphaElastic(dark, 0, leaves, 0.1f));
    }
}
