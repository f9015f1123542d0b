/*
 * Works out what the last defeat has changed in a portrait and shows it page by page.
 * GetStatChanges asks Balance for each value twice, as it was before and as it is now, and keeps
 * only the differences. ShowStatChanges puts them one after another on the same labels and waits
 * for a press after each. PortraitStatsChanged tells beforehand whether there is anything to show.
 */
namespace VellowMere;

/// <summary>This part shows how a defeat has made a portrait stronger.</summary>
public partial class RelicWindow
{
    /// <summary>A value of the portrait before and after its defeat. Both are empty for a new attack.</summary>
    sealed record PortraitStatChange(string Text, string Before = "", string After = "");

    /// <summary>Whether the last victory has made the beaten portrait stronger (more health, new attacks). False if it will not fight again.</summary>
    public static bool PortraitStatsChanged => !StageOutcomes.IsBeatenForGood && GetStatChanges().Count > 0;

    /// <summary>
    /// With an empty list the loop is skipped and the steps end without waiting for a press.
    /// </summary>
    Steps ShowStatChanges()
    {
        PlaceNotePaper(isBesideRelic: true);
        var portrait = Content.Add(new PortraitFigure(Game.ProSv.PrevPort, 4.2f)
        {
            IsAwakened = Game.AllPortraitsHaveFallen,
            Position = new(-6, 1),
            Rotation = 4,
            DrawOrder = 3,
        });
        var before = AddValue(1.1f, -0.9f, Palette.Straw);
        var arrow = Content.Add(new Sprite("arrow", 0.9f, 1.35f) { Position = new(1.5f, 2.5f), Rotation = -90, DrawOrder = 2 });
        var after = AddValue(1.5f, 4.5f, Palette.Rose);
        var ok = AddButtons(Texts.Ok)[0];
        // One button serves all pages, so it is made before the loop.
        EscapeButton = ok;
        foreach (var change in GetStatChanges())
        {
            ShowNote(change.Text);
            before.Text = change.Before;
            after.Text = change.After;
            // A new attack has no numbers, and an arrow between two empty labels would point at
            // nothing.
            arrow.IsHidden = change.After == "";
            before.ShrinkToFit(1.1f, 3.2f);
            after.ShrinkToFit(1.5f, 4);
            Start(VisualEffect.TextShrink(after, 2, 0.15f));
            Start(VisualEffect.ChangeAlphaElastic(arrow, 0, 1, 0.1f));
            portrait.Start(FlashEyes(portrait));
            SoundManager.PlaySound(SfxId.Ring, "portrait");
            yield return WaitForButton();
        }
    }

    Label AddValue(float fontSize, float x, Colour colour) => Content.Add(new Label("", fontSize)
    {
        Position = new(x, 2.5f),
        TextColour = colour,
        Font = Font.Numbers,
        OutlineWidth = 0.09f,
        DrawOrder = 2,
    });

    static Steps FlashEyes(PortraitFigure portrait)
    {
        portrait.EyeBrightness = 1;
        yield return Seconds(0.5);
        // Multiplying never reaches zero, hence the threshold. From 1 it takes 64 steps to fall
        // below 0.01, and then the brightness is set to 0.
        while (portrait.EyeBrightness > 0.01f)
        {
            portrait.EyeBrightness *= 0.93f;
            yield return Step;
        }
        portrait.EyeBrightness = 0;
    }

    /// <summary>Returns how its defeat has changed the portrait beaten last, ignoring relics.</summary>
    static List<PortraitStatChange> GetStatChanges()
    {
        var portrait = Game.ProSv.PrevPort;
        // Both sides of each comparison use this same level; only the flag for before or after
        // differs.
        var level = Game.GetLevelAfterOpening(portrait);
        var changes = new List<PortraitStatChange>();
        Compare(Texts.TheDefeatMakesIt, "", before => Balance.PortHealthManager(portrait, level, isAwakeThisHour: false, before, withRelic: false));
        var oldAttacks = Balance.PortSAtkManager(portrait, level, previousLevel: true);
        // The order counts too: the same attacks in another order are a change.
        if (!oldAttacks.SequenceEqual(Balance.PortSAtkManager(portrait, level))) changes.Add(new(Texts.TheDefeatMakesIt2));
        Compare(Texts.TheDefeatMakesIt4, "Turns", before => Balance.PortSpecialAtkNumManager(portrait, level, before, withRelic: false));
        Compare(Texts.TheDefeatMakesIt3, "Combos", before => Balance.OriginalEndurance(level, before));
        return changes;

        // Equal values add no page. With 3 before, 4 after and the unit "Turns", the page shows
        // both numbers, each followed by the unit in its own size.
        void Compare(string text, string unit, Func<bool, int> value)
        {
            var (before, after) = (value(true), value(false));
            if (before != after) changes.Add(new(text, $"{before}<size=50>{unit}</size>", $"{after}<size=50>{unit}</size>"));
        }
    }
}
