namespace VellowMere;

/// What the last victory has done to the beaten portrait: it cracks, or a letter of its name comes to light. The hall comes nearer for it, and goes back.
/// `hall` is the node in which the wall and the portraits hang, 0, 0 its middle; what else there is in the scene stays as it is.
///     LetterReveal.ShowPortraitName(lady);
///     yield return Add(new LetterReveal(hall, lady)).CrackAndNameReveal();
public class LetterReveal(Node hall, PortraitFigure portrait) : Node
{
    const float Nearer = 1.46f, VeilAlpha = 0.76f, SpotAlpha = 0.6f;
    /// In the hall: before all that hangs in it, and behind the beaten portrait.
    const int BeforeHall = 30;

    /// The letter comes from where the player sits, so many times as large.
    const float LetterSize = 16;
    static readonly Vector3 player = Picture.Middle + new Vector3(8.4f, -3.4f, 0);
    const double FlightSeconds = 1.6, EchoSeconds = 0.05;
    static readonly Colour dark = new(0.6f, 0.6f, 0.6f);
    /// It lands on the last of three notes.
    const double NoteSeconds = 0.3;

    /// Where the cracks begin, in parts of the portrait.
    static readonly Vector2[] blows = [new(0.33f, 0.36f), new(-0.34f, -0.28f), new(-0.08f, 0.42f)];

    static GameManager Game => GameManager.Current;

    readonly Sprite veil = new("", 36, 22) { Tint = Palette.Ink with { A = 0 }, Order = BeforeHall };
    readonly Sprite spot = new("hall-spot", 9.6f, 12) { Alpha = 0, Order = BeforeHall };
    HallPlate plate = null!;

    /// What is known of its name appears below it, once there is anything.
    public static HallPlate ShowPortraitName(PortraitFigure portrait)
    {
        var plate = portrait.Parent!.Add(new HallPlate(portrait.Who)
        {
            Place = portrait.Place - new Vector3(0, HallPlate.Below, 0), Hidden = Game.SavedLevel(PortraitId.Chris) < Thresholds.StartLvlName,
        });
        plate.Start(Effects.ChangeAlphaOfWhole(plate, 0, 1, 0.1f));
        return plate;
    }

    public Routine CrackAndNameReveal() => Start(Reveal());

    Steps Reveal()
    {
        plate = portrait.Parent!.Children.OfType<HallPlate>().First(p => p.Who == portrait.Who);
        var trophy = Cracks.TrophyOf(portrait.Who);
        if (trophy == Trophy.Crack || trophy == Trophy.Letter && plate.Known != Game.NameOf(portrait.Who))
        {
            (portrait.Order, plate.Order, plate.Chosen) = (BeforeHall + 1, BeforeHall + 2, true);
            var light = portrait.EyeLight;
            Start(portrait.FadeEyeLight(0, 0.1f));              // it has lost
            yield return Start(ComeNearer());
            yield return Start(trophy == Trophy.Crack ? Crack() : Letter());
            Start(portrait.FadeEyeLight(light, 0.1f));
            yield return Start(GoBack());
            (portrait.Order, plate.Order, plate.Chosen) = (0, 0, false);
        }
        Game.RevealPortraitNames();
        Game.PortPrevCrack = false;
        Destroy();
    }

    // ---- the hall

    Steps ComeNearer()
    {
        hall.Add(veil);
        hall.Add(spot);
        var at = portrait.WorldPlace - hall.WorldPlace;
        spot.Place = at with { Y = at.Y - 1.45f };
        return Glide(new Vector3(at.X * 0.47f - 1.5f, 0.2f, 0) - Nearer * new Vector3(at.X, at.Y - 1.55f, 0), Nearer, 1);
    }

    Steps GoBack() => Glide(default, 1, 0);

    Steps Glide(Vector3 place, float size, float dark)
    {
        const float seconds = 0.5f;
        var (placeBefore, sizeBefore, darkBefore) = (hall.Place, hall.Scale.X, veil.Alpha / VeilAlpha);
        for (var time = 0f; time < seconds;)
        {
            time += (float)World.StepTime;
            var part = MathF.Min(1, time / seconds);
            part *= part * (3 - 2 * part);
            hall.Place = Vector3.Lerp(placeBefore, place, part);
            hall.Size = float.Lerp(sizeBefore, size, part);
            var light = float.Lerp(darkBefore, dark, part);
            (veil.Alpha, spot.Alpha) = (VeilAlpha * light, SpotAlpha * light);
            yield return Step;
        }
    }

    // ---- a crack

    /// Blow by blow, as far as it is cracked now.
    Steps Crack()
    {
        Sound.Play(SfxId.Explosion, "crack");
        var (rest, stage) = (portrait.Place, Cracks.StageOf(portrait.Who));
        for (var next = Math.Max(1, Math.Min(portrait.Crack + 1, stage)); next <= stage; next++)
        {
            var at = new Vector3(blows[next - 1] * new Vector2(portrait.Width, portrait.Height), 0);
            var blow = portrait.Add(new Sprite("blow-flash", 4.2f, 4.2f) { Place = at, Turn = 70 * next, Order = 2 });
            portrait.Add(new Particles(Bursts.PaintChips) { Place = at, Order = 3 });
            Start(Effects.Shake(portrait, rest, 0.15f, 0.2f));
            yield return Seconds(0.05);
            blow.Destroy();
            portrait.Crack = next;
            yield return Seconds(0.12);
        }
        yield return Seconds(0.4);
        yield return Start(portrait.FlashCrack());
        yield return Seconds(0.6);
    }

    // ---- a letter

    /// Light closes the crack; the portrait keeps its promise; and the letter comes home.
    Steps Letter()
    {
        portrait.Crack = 0;
        Start(Effects.Flash(portrait, 0.1f));
        yield return Seconds(1);
        if (Game.SavedLevel(PortraitId.Chris) > 1)
        {
            yield return Add(new SpeakingPort()).SpeakingModeOn(portrait, [RandomTauntLine()]);
            yield return Seconds(1);
        }
        var name = Game.NameOf(portrait.Who);
        var position = name.Zip(plate.Known).TakeWhile(letter => letter.First == letter.Second).Count();
        var letters = new[] { Palette.Bronze * dark, Palette.Bronze, Palette.Gold }.Select(ink => plate.AddLetter(name, position, ink)).ToArray();
        yield return Start(Fly(letters));
        plate.Known = name;
        Start(Shine());
        Start(Effects.Shake(plate, plate.Place, 0.15f, 0.06f));
        for (var i = 0; i < 3; i++) plate.Add(new Particles(Bursts.GoldLeaf[i]) { X = i - 1, Order = 3 });
        yield return Seconds(0.5);
        yield return Start(Effects.ChangeAlphaElastic(letters[^1], 1, 0, 0.1f));
        yield return Seconds(1);
    }

    string RandomTauntLine() => Texts.APromiseIsA[World.Random.Next(Texts.APromiseIsA.Length)];

    /// Faster and faster into its place, two darker ones behind it.
    Steps Fly(Label[] letters)
    {
        var home = letters[0].Place;
        letters[0].WorldPlace = player;
        var way = letters[0].Place - home;
        var heard = false;
        for (var time = 0.0; time < FlightSeconds; time += World.StepTime)
        {
            for (var i = 0; i < letters.Length; i++)
            {
                var part = (float)(Math.Max(0, time - EchoSeconds * (letters.Length - 1 - i)) / FlightSeconds);
                var size = MathF.Pow(LetterSize, 1 - part * part);
                letters[i].Place = home + way * (size - 1) / (LetterSize - 1);
                letters[i].Size = size;
                letters[i].Alpha = MathF.Min(1, part * 5);
            }
            if (!heard && time >= FlightSeconds - NoteSeconds)
            {
                Sound.Play(SfxId.Magical);
                heard = true;
            }
            yield return Step;
        }
        foreach (var echo in letters[..^1]) echo.Destroy();
        (letters[^1].Place, letters[^1].Size, letters[^1].Ink) = (home, 1, Palette.Parchment);
    }

    /// Out of the plate.
    Steps Shine()
    {
        var light = plate.Add(new Sprite("letter-light", 8.4f, 7) { Y = 0.9f, Order = -1 });
        yield return Start(Effects.ChangeAlphaElastic(light, 0, 1, 0.5f));
        yield return Start(Effects.ChangeAlphaElastic(light, 1, 0, 0.09f));
        light.Destroy();
    }
}
