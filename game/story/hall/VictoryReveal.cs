/*
 * Plays the scene in which a beaten portrait cracks or wins back a letter of its name.
 * ShowPortraitName must have put a plate beside the portrait first; CrackAndNameReveal then finds
 * that plate, zooms in through CloseUp, runs either GrowCrack or RevealLetter, and zooms out
 * again. Steps that are started without a yield run alongside the next ones, while yielded ones
 * hold them up. The node destroys itself at the end, so each reveal needs a new one.
 */
namespace VellowMere;

/// <summary>Reveals what the last victory did to a portrait: a crack, or a letter of its name. The middle of `hall`, the node with wall and portraits, must be (0, 0).</summary>
public class VictoryReveal(Node hall, PortraitFigure portrait) : Node
{
    const float LetterStartScale = 16;
    static readonly Vector2 letterStartPosition = Viewport.Centre + new Vector2(8.4f, -3.4f);
    const double FlightSeconds = 1.6, SecondsBetweenEchoes = 0.05;
    static readonly Colour[] echoColours = [Colour.FromHex("#473113"), Palette.Bronze, Palette.Gold];

    /// <summary>Where blows crack a portrait, in shares of its size from its middle.</summary>
    static readonly Vector2[] crackPositions = [new(0.33f, 0.36f), new(-0.34f, -0.28f), new(-0.08f, 0.42f)];

    /// <summary>
    /// Null until the first step of the reveal has looked it up.
    /// </summary>
    HallNamePlate namePlate = null!;

    /// <summary>Fades in the name plate below a portrait. Before the first victory, the plate stays hidden.</summary>
    public static HallNamePlate ShowPortraitName(PortraitFigure portrait)
    {
        // The level of Chris decides for every portrait whether its plate is hidden. The plate
        // becomes a sibling of the portrait, which must therefore have a parent already.
        var plate = portrait.Parent!.Add(new HallNamePlate(portrait.PortraitId)
        {
            Position = portrait.Position - new Vector2(0, HallNamePlate.DistanceBelowPortrait),
            IsHidden = Game.GetLevel(PortraitId.Chris) < Thresholds.StartLvlName,
        });
        plate.Start(VisualEffect.ChangeSubtreeAlpha(plate, 0, 1, 0.1f));
        return plate;
    }

    /// <summary>Shows the new crack or letter, then destroys this node. Call <see cref="ShowPortraitName"/> before.</summary>
    public Coroutine CrackAndNameReveal() => Start(CrackAndNameRevealSteps());

    Steps CrackAndNameRevealSteps()
    {
        // First throws if this portrait has no plate among its siblings.
        namePlate = portrait.Parent!.Children.OfType<HallNamePlate>().First(p => p.PortraitId == portrait.PortraitId);
        var result = Cracks.GetVictoryResult(portrait.PortraitId);
        // The plate still holds the old name here. If the known name is the same, there is nothing
        // to fly in, and the whole close-up is skipped.
        var hasNewLetter = result == VictoryResult.Letter && namePlate.KnownName != Game.GetKnownName(portrait.PortraitId);
        if (result == VictoryResult.Crack || hasNewLetter)
        {
            var closeUp = Add(new CloseUp(hall, portrait, namePlate));
            // Read before the fade to 0, so that the same brightness can be restored afterwards.
            var eyeBrightness = portrait.EyeBrightness;
            Start(portrait.FadeEyeBrightness(0, 0.1f));
            SoundManager.FadeMusicTo(0.3f);
            yield return closeUp.ZoomIn();
            yield return Start(result == VictoryResult.Crack ? GrowCrack() : RevealLetter());
            Start(portrait.FadeEyeBrightness(eyeBrightness, 0.1f));
            SoundManager.FadeMusicTo(1);
            yield return closeUp.ZoomOut();
        }
        // Cleared even if nothing was shown.
        Game.PortPrevCrack = false;
        Destroy();
    }

    // ---- a crack

    Steps GrowCrack()
    {
        SoundManager.PlaySound(SfxId.Explosion, "crack");
        // Taken before the first shake, so that each blow passes the same place and not one read
        // in mid-shake.
        var restPosition = portrait.Position;
        var newSize = Cracks.GetSize(portrait.PortraitId);
        // One blow for each missing size: from 1 to 3 come blows 2 and 3. A portrait that already
        // shows the new size still gets its last blow, as Min holds the start at newSize. With
        // newSize 0 there is none, and above 3 crackPositions would run out.
        for (var size = Math.Max(1, Math.Min(portrait.CrackSize + 1, newSize)); size <= newSize; size++)
        {
            var at = crackPositions[size - 1] * new Vector2(portrait.Width, portrait.Height);
            var blow = portrait.Add(new Sprite("blow-flash", 4.2f, 4.2f) { Position = at, Rotation = 70 * size, DrawOrder = 2 });
            portrait.Add(new ParticleEmitter(Particles.PaintChips) { Position = at, DrawOrder = 3 });
            Start(VisualEffect.Shake(portrait, restPosition, 0.15f, 0.1f));
            yield return Seconds(0.05);
            blow.Destroy();
            portrait.CrackSize = size;
            yield return Seconds(0.12);
        }
        yield return Seconds(0.4);
        yield return Start(portrait.FlashCrack());
        yield return Seconds(0.6);
    }

    // ---- a letter

    Steps RevealLetter()
    {
        portrait.CrackSize = 0;
        Start(VisualEffect.Flash(portrait, 0.1f));
        yield return Seconds(1);
        if (Game.GetLevel(PortraitId.Chris) > 1)
        {
            yield return Add(new SpeakingPort()).SpeakingModeOn(portrait, [RandomTauntLine()]);
            yield return Seconds(1);
        }
        var name = Game.GetKnownName(portrait.PortraitId);
        // Counts the equal characters at the start, which gives the index of the first new one: if
        // two match, the letter goes to index 2.
        var position = name.Zip(namePlate.KnownName).TakeWhile(letter => letter.First == letter.Second).Count();
        var letters = echoColours.Select(ink => namePlate.AddLetter(name, position, ink)).ToArray();
        SoundManager.FadeMusicTo(0.1f);
        SoundManager.PlaySound(SfxId.Magical);                  // the last note sounds when the letter arrives
        yield return Start(FlyLetterToPlate(letters));
        // Only after the flight, because the index above comes from comparing with the old name.
        namePlate.KnownName = name;
        Start(LightUpPlate());
        Start(VisualEffect.Shake(namePlate, namePlate.Position, 0.15f, 0.06f));
        for (var i = 0; i < 3; i++) namePlate.Add(new ParticleEmitter(Particles.GoldFlakes[i]) { X = i - 1, DrawOrder = 3 });
        yield return Seconds(0.5);
        yield return Start(VisualEffect.ChangeAlphaElastic(letters[^1], 1, 0, 0.1f));
        yield return Seconds(1);
    }

    string RandomTauntLine() => Texts.APromiseIsA[World.Random.Next(Texts.APromiseIsA.Length)];

    /// <summary>Flies a letter to its place on the name plate. The last label is the letter, the others are its trail.</summary>
    Steps FlyLetterToPlate(Label[] letters)
    {
        var home = letters[0].Position;
        letters[0].WorldPosition = letterStartPosition;
        // Setting the world position and reading back the local one turns the start point into the
        // plate's own coordinates, whatever the zoom.
        var way = letters[0].Position - home;
        for (var time = 0.0; time < FlightSeconds; time += World.StepTime)
        {
            for (var i = 0; i < letters.Length; i++)
            {
                // Each trail label lags behind the one after it: with three labels, by 0.1, 0.05
                // and 0 seconds.
                var part = (float)(Math.Max(0, time - SecondsBetweenEchoes * (letters.Length - 1 - i)) / FlightSeconds);
                // Shrinks slowly, then faster: scale 16 at part 0, 8 at part 0.5 and 1 at part 1.
                // The position follows the scale, so at 8 the letter still has 7/15 of its way to
                // go.
                var size = MathF.Pow(LetterStartScale, 1 - part * part);
                letters[i].Position = home + way * (size - 1) / (LetterStartScale - 1);
                letters[i].UniformScale = size;
                letters[i].Alpha = MathF.Min(1, part * 5);
            }
            yield return Step;
        }
        // The loop ends before the labels are exactly home, so the trail is removed and the letter
        // is set to its final place and scale.
        foreach (var echo in letters[..^1]) echo.Destroy();
        (letters[^1].Position, letters[^1].UniformScale) = (home, 1);
        letters[^1].TextColour = Palette.Parchment;
    }

    /// <summary>
    /// Runs beside the shake and the gold flakes; draw order -1 puts the light below theirs.
    /// </summary>
    Steps LightUpPlate()
    {
        var light = namePlate.Add(new Sprite("letter-light", 8.4f, 7) { Y = 0.9f, DrawOrder = -1 });
        yield return Start(VisualEffect.ChangeAlphaElastic(light, 0, 1, 0.5f));
        yield return Start(VisualEffect.ChangeAlphaElastic(light, 1, 0, 0.09f));
        light.Destroy();
    }
}
