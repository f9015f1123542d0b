/*
 * Plays the effects of VisualEffect in a grid of named cells, each over and over. Two tables list
 * them, one for sprites and one for labels, and Build gives every entry a cell and a Repeat
 * routine of its own. Each round creates a fresh node, starts the effect on it and destroys it
 * after two seconds. An effect may therefore leave its node moved, tinted or faded without
 * spoiling the next round. To show another effect, add an entry to the table that fits its node.
 */
namespace VellowMere;

/// <summary>Visual effects side by side, repeated every two seconds.</summary>
public static class EffectSheet
{
    const int ColumnCount = 8;
    /// <summary>Seconds at which `./look` draws the sheet.</summary>
    public const string Moments = "0.1,0.4,1,1.7";
    static readonly Colour darkRed = Colour.FromHex("#4a0710");

    /// <summary>
    /// Play receives a new sprite that stands at the centre of its cell, and that centre. An entry
    /// may prepare the sprite before it returns the steps. Many moves start 1.3 to the left and end
    /// 1.3 to the right: a path of 2.6, which fits into the 3.5 between two columns.
    /// </summary>
    static readonly (string Name, Func<Sprite, Vector2, Steps> Play)[] spriteEffects =
    [
        ("ChangeAlphaElastic", (s, at) => VisualEffect.ChangeAlphaElastic(s, 0, 1, 0.05f)),
        ("FadeOutAndDestroy", (s, at) => VisualEffect.FadeOutAndDestroy(s, 0.05f)),
        ("ChangeSubtreeAlpha", (s, at) => VisualEffect.ChangeSubtreeAlpha(s, 0, 1, 0.05f)),
        ("ChangeAlphaListElastic", (s, at) => { s.Alpha = 0; return VisualEffect.ChangeAlphaListElastic([s], 1, 0.03f); }),
        ("ChangeColor", (s, at) => VisualEffect.ChangeColor(s, Colour.Black, Colour.White, 0.8f)),
        ("ChangeColorElastic", (s, at) => VisualEffect.ChangeColorElastic(s, Colour.Black, Colour.White, 0.05f)),
        ("Flash", (s, at) => VisualEffect.Flash(s, 0.05f)),
        ("FlashList", (s, at) => VisualEffect.FlashList([s], 0.8f, 0.2f)),
        ("Flash on a tint", (s, at) => { s.Tint = new(0.5f, 0.5f, 1); return VisualEffect.Flash(s, 0.05f); }),
        ("ChangeScale", (s, at) => { s.UniformScale = 0; return VisualEffect.ChangeScale(s, 1, 0.8f); }),
        ("ChangeScaleElastic", (s, at) => VisualEffect.ChangeScaleElastic(s, 0, 1.5f, 0.05f)),
        ("ChangeXScale", (s, at) => VisualEffect.ChangeXScale(s, 0, 1.5f, 0.05f)),
        ("ChangeYScale", (s, at) => VisualEffect.ChangeYScale(s, 0, 1.5f, 0.05f)),
        ("Bigger", (s, at) => VisualEffect.Bigger(s, 1.6f, 0.03f)),
        ("BlinkChangingListSize", (s, at) => VisualEffect.BlinkChangingListSize([s], 1.3f, 0.2f)),
        ("ChangePosScal", (s, at) => VisualEffect.ChangePosScal(MoveAside(s), at, Vector2.One, 0.05f)),
        ("ChangePosRotScal", (s, at) => VisualEffect.ChangePosRotScal(MoveAside(s), at, Vector2.One, 180, 0.05f)),
        ("StraightMoveElastic", (s, at) => { s.X -= 1.3f; return VisualEffect.StraightMoveElastic(s, at + new Vector2(1.3f, 0), 0.05f); }),
        ("StraightMoveElasticLocal", (s, at) => { s.X -= 1.3f; return VisualEffect.StraightMoveElasticLocal(s, at + new Vector2(1.3f, 0), 0.05f); }),
        ("DirectionalMoveLocal", (s, at) => { s.X -= 1.3f; return VisualEffect.DirectionalMoveLocal(s, at + new Vector2(1.3f, 0), 3); }),
        ("DirectionalBulletMove", (s, at) => { s.X -= 1.3f; return VisualEffect.DirectionalBulletMove(s, at + new Vector2(1.3f, 0), 3); }),
        ("ArcMove", (s, at) => { s.Position += new Vector2(-1.3f, -0.5f); return VisualEffect.ArcMove(s, at + new Vector2(1.3f, -0.5f), 2, 1.3f); }),
        ("ArcMove, a dip", (s, at) => { s.Position += new Vector2(-1.3f, 0.5f); return VisualEffect.ArcMove(s, at + new Vector2(1.3f, 0.5f), -2, 1.3f); }),
        ("Fall", (s, at) => { s.Y += 1.3f; return VisualEffect.Fall(s, at.Y - 1); }),
        ("EaseInOut", (s, at) => VisualEffect.EaseInOut(s, -1.3f, 1.3f, 1, x => s.X = at.X + x)),
        ("PlayKeyframes", (s, at) => VisualEffect.PlayKeyframes(s, [1.2f, 1.38f, 1.34f, 1.24f, 1.14f, 1.06f, 1], size => s.UniformScale = size)),
        ("CircularMove", (s, at) => VisualEffect.CircularMove(s, at, 0, 2, 0.6f)),
        ("Hover", (s, at) => VisualEffect.Hover(s, 4, 0.4f, () => true)),
        ("Shake", (s, at) => VisualEffect.Shake(s, at, 1.5f, 0.2f)),
        ("Spin", (s, at) => VisualEffect.Spin(s, 3)),
        ("SpinQuarter", (s, at) => VisualEffect.SpinQuarter(s)),
        ("PlayParticleAnimation", (s, at) => RunOnce(() => VisualEffect.PlayParticleAnimation(at, Particles.RedJewelShards))),
        ("CreateFlashbang", (s, at) => RunOnce(() => VisualEffect.CreateFlashbang(at))),
    ];

    /// <summary>
    /// Turns a plain call into steps, for effects that take a place instead of the cell's sprite.
    /// The action runs when the steps are first advanced, not when RunOnce is called.
    /// </summary>
    static Steps RunOnce(Action action)
    {
        action();
        yield break;
    }

    /// <summary>
    /// Gives an effect that ends at the centre in full size some way to go: the sprite starts 1.2
    /// to the left, 0.6 higher and at a fifth of its size. It is returned so that the call can
    /// stand as an argument.
    /// </summary>
    static Sprite MoveAside(Sprite sprite)
    {
        (sprite.X, sprite.Y, sprite.UniformScale) = (sprite.X - 1.2f, sprite.Y + 0.6f, 0.2f);
        return sprite;
    }

    /// <summary>
    /// These effects work on text and stay in place, so Play takes a Label and no position.
    /// </summary>
    static readonly (string Name, Func<Label, Steps> Play)[] labelEffects =
    [
        ("ChangeAlphaElastic", l => VisualEffect.ChangeAlphaElastic(l, 0, 1, 0.05f)),
        ("ChangeTextColor", l => VisualEffect.ChangeTextColor(l, Palette.Gold, darkRed, 0.5f)),
        ("ChangeTextColorElastic", l => VisualEffect.ChangeTextColorElastic(l, Palette.Gold, darkRed, 0.05f)),
        ("TextShrink", l => VisualEffect.TextShrink(l, 4, 0.05f)),
    ];

    public static Node Build()
    {
        var sheet = Previews.EmptySheet();
        // Counts on through both tables, so the label effects follow right after the sprite
        // effects.
        var cell = 0;
        // The cast holds because play only gets nodes made by the create function beside it.
        // AddCell can thus treat sprites and labels alike, as Node.
        foreach (var (name, play) in spriteEffects)
            AddCell(name, at => new Sprite("red-1x1", 1, 1) { Position = at }, (s, at) => play((Sprite)s, at));
        foreach (var (name, play) in labelEffects)
            AddCell(name, at => new Label("12", 1) { Position = at, Font = Font.Numbers }, (l, _) => play((Label)l));
        return sheet;

        void AddCell(string name, Func<Vector2, Node> create, Func<Node, Vector2, Steps> play)
        {
            // Fills rows of eight from the top left: cell 10 is in column 2 of row 1, at x = -4.8
            // + 7 = 2.2 and y = 13 - 3.2 = 9.8.
            var at = new Vector2(-4.8f + cell % ColumnCount * 3.5f, 13 - cell / ColumnCount * 3.2f);
            cell++;
            sheet.Add(new Label(name, 0.33f) { Position = at - new Vector2(0, 1.4f), TextColour = Palette.Gold });
            // Runs on the sheet and not on the animated node, which is destroyed in every round
            // while the loop must go on.
            sheet.Start(Repeat(sheet, at, create, play));
        }
    }

    static Steps Repeat(Node sheet, Vector2 position, Func<Vector2, Node> create, Func<Node, Vector2, Steps> play)
    {
        while (true)
        {
            var node = sheet.Add(create(position));
            // Is not waited for, so a round lasts two seconds whatever the effect's length. A
            // short effect leaves its final state in view until then, and an endless one, such as
            // Hover with a condition that stays true, cannot hold up the next round.
            node.Start(play(node, position));
            // The last of the Moments, 1.7, lies within this wait, so all pictures come from the
            // first round.
            yield return Seconds(2);
            node.Destroy();
        }
    }
}
