namespace VellowMere;

/// Damage, heals, bonuses and states that pop up over the board, blink red and white, and fade.
public static class FloatingTexts
{
    /// Larger for larger amounts, up to 0.3.
    public static float ScaledSize(float size, float amount) => MathF.Min(size * (1 + 0.04f * amount), 0.3f);

    public static void Show(string text, Vector3 place, int blinks, float size) =>
        World.Current.Add(new FloatingText(text, size) { Place = place }).Run(blinks);

    sealed class FloatingText : Label
    {
        /// The sizes count in ninths of a letter's height.
        const float LettersPerSize = 9;

        readonly Label shadow;

        public FloatingText(string text, float size) : base(text, size * LettersPerSize)
        {
            Layer = Engine.Layer.Blocks;
            Order = 31;
            Font = Font.Numbers;
            Children.Add(shadow = new(text, LetterSize) { Order = -1, Font = Font.Numbers, Ink = Colour.Hex("#0b0807"), Outline = 0.12f, Place = new(0.05f, -0.06f, 0) });
        }

        public void Run(int blinks) => Start(BlinkAndFade(blinks));

        Steps BlinkAndFade(int blinks)
        {
            for (var i = 0; i < blinks; i++)
            {
                yield return Seconds(0.1);
                Ink = Colour.Hex("#e8483a");
                yield return Seconds(0.1);
                Ink = Colour.White;
            }
            Start(Effects.ChangeAlphaElastic(this, 1, 0, 0.1f));
            yield return Start(Effects.ChangeAlphaElastic(shadow, 1, 0, 0.1f));
            Destroy();
        }
    }
}
