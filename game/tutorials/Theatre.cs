/*
 * Builds the curtains, the front, the sign and one light for each page in their away places, and
 * afterwards slides, scales and fades them. Open and Close run the same Move with opposite
 * targets, while Say and Hush fade the words in and out. The words are a child of the sign, and
 * the lights and the key are children of the front, so they travel with what carries them.
 */
namespace VellowMere;

/// The front of the toy theatre that a lesson is played in. It comes from outside the picture and goes there again.
public class Theatre : Node
{
    const float LightsApart = 1.75f, Away = 1.45f, SignHangs = 5.75f, SignAway = 11;
    const float LetterSize = 0.76f, TextWidth = 17.2f, TextHeight = 2.3f;

    readonly Sprite left = new("stage-curtain", 5.2f, 13.975f), right = new("stage-curtain", 5.2f, 13.975f) { Scale = new(-1, 1) };
    readonly Node front = new() { Size = Away, Order = 1, Children = { new Sprite("stage-front", 29.5f, 16.625f) } };
    readonly Sprite sign = new("stage-sign", 19, 4) { Place = new(0, SignAway, 0), Order = 3 };
    readonly Label words = new() { Place = new(0, -0.24f, 0), Ink = Palette.Ink, Order = 1 };
    readonly Sprite key = new("cap-enter", 1, 0.84f) { Place = new(12.2f, -7.15f, 0), Order = 1 };
    readonly Sprite[] lights;

    public Theatre(int pages)
    {
        // Centres the row on x = 0: three pages give offsets of -1, 0 and 1, so the lights stand
        // at -1.75, 0 and 1.75. Dividing by 2f keeps the halves of an even number: two pages give
        // -0.875 and 0.875.
        lights = [.. Enumerable.Range(0, pages).Select(i => new Sprite("stage-light-out", 1.35f, 2.025f) { Place = new((i - (pages - 1) / 2f) * LightsApart, -6.55f, 0), Order = 1 })];
        foreach (var part in (Node[])[.. lights, key]) front.Add(part);
        foreach (var part in (Node[])[left, right, front, sign]) Add(part);
        sign.Add(words);
        (left.Place, right.Place) = (CurtainAt(-1, away: true), CurtainAt(1, away: true));
    }

    static Vector3 CurtainAt(int side, bool away) => new(side * (away ? 17.5f : 10.9f), 0.4f, 0);

    public void Open() => Move(away: false, rate: 0.12f);
    public void Close() => Move(away: true, rate: 0.1f);

    void Move(bool away, float rate)
    {
        // Begins at the scale that the front has now, so it need not be fully open or fully away
        // when this is called.
        Start(Effects.ChangeScaleElastic(front, front.Scale.X, away ? Away : 1, rate));
        Start(Effects.StraightMoveElasticLocal(left, CurtainAt(-1, away), rate, near: 0.01f));
        Start(Effects.StraightMoveElasticLocal(right, CurtainAt(1, away), rate, near: 0.01f));
        Start(Effects.StraightMoveElasticLocal(sign, new(0, away ? SignAway : SignHangs, 0), rate, near: 0.01f));
    }

    /// Over when it can be read. The light of this page burns.
    public Routine Say(string text, int page)
    {
        // Sets all lights anew, so that the one of the page before goes out; a number that fits no
        // light leaves them all out.
        for (var i = 0; i < lights.Length; i++) lights[i].Picture = i == page ? "stage-light" : "stage-light-out";
        words.Text = text;
        words.Fit(LetterSize, TextWidth, TextHeight);
        return Start(Effects.ChangeAlphaElastic(words, 0, 1, 0.1f));
    }

    public Routine Hush() => Start(Effects.ChangeAlphaElastic(words, 1, 0, Overlay.LeavingRate));
}
