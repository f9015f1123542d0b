namespace VellowMere;

/// Damage, heals, bonuses and states that pop up over the board, blink red and white, and fade. Older ones drift out of the way of newer ones.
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

        /// No higher, for there stand the counters.
        const float Ceiling = 12;
        const float Drift = 0.15f;

        readonly Vector2 room;

        public FloatingText(string text, float size) : base(text, size * LettersPerSize)
        {
            Layer = Engine.Layer.Blocks;
            Order = 31;
            Font = Font.Numbers;
            Children.Add(new Label(text, LetterSize) { Order = -1, Font = Font.Numbers, Ink = Palette.Ink, Outline = 0.12f, Place = new(0.05f, -0.06f, 0) });
            room = TextSize * new Vector2(1, 0.75f);
        }

        public void Run(int blinks)
        {
            Start(BlinkAndFade(blinks));
            Start(GiveWay());
        }

        Steps GiveWay()
        {
            while (true)
            {
                if (FindNewer() is { } newer) Y += Y < newer.Y || Y > Ceiling ? -Drift : Drift;
                yield return Step;
            }
        }

        /// One that lies over it, and came later.
        FloatingText? FindNewer()
        {
            var isNewer = false;
            foreach (var other in Parent!.Children)
            {
                if (isNewer && other is FloatingText text && Touches(text)) return text;
                isNewer |= other == this;
            }
            return null;
        }

        bool Touches(FloatingText other) =>
            MathF.Abs(X - other.X) < (room.X + other.room.X) / 2 && MathF.Abs(Y - other.Y) < (room.Y + other.room.Y) / 2;

        Steps BlinkAndFade(int blinks)
        {
            for (var i = 0; i < blinks; i++)
            {
                yield return Seconds(0.1);
                Ink = Palette.Garnet;
                yield return Seconds(0.1);
                Ink = Colour.White;
            }
            Start(Effects.FadeAway(this, 0.1f));
        }
    }
}
