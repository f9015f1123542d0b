namespace VellowMere;

/// <summary>Damage, heals, bonuses and states that pop up over the board, blink red and white, and fade. Each finds a place of its own.</summary>
public static class FloatingTexts
{
    /// <summary>Larger for larger amounts, up to 0.3.</summary>
    public static float ScaledSize(float size, float amount) => MathF.Min(size * (1 + 0.04f * amount), 0.3f);

    public static void Show(string text, Vector3 place, int blinks, float size) =>
        World.Current.Add(new FloatingText(text, size) { Position = place }).Run(blinks);

    sealed class FloatingText : Label
    {
        /// <summary>The sizes count in ninths of a letter's height.</summary>
        const float LettersPerSize = 9;

        /// <summary>It rises no higher, for there stand the counters; and stands no further to the side than the picture.</summary>
        const float Ceiling = 12, Side = Viewport.Width / 2 - 0.3f;
        const float Gap = 0.06f, RiseInAStep = 0.012f, RiseInABlink = 10 * RiseInAStep;
        static readonly float[] pop = [0.7f, 1.05f, 1.12f, 1.1f, 1.04f, 0.98f, 1];

        readonly Vector2 room;

        public FloatingText(string text, float size) : base(text, size * LettersPerSize)
        {
            Layer = Engine.Layer.Foreground;                    // the portrait comes there to speak, also when the last blow has just hit it
            DrawOrder = 36;
            Font = Font.Numbers;
            Children.Add(new Label(text, FontSize) { DrawOrder = -1, Font = Font.Numbers, TextColour = Palette.Ink, OutlineWidth = 0.12f, Position = new(0.05f, -0.06f, 0) });
            room = TextSize * new Vector2(1, 0.75f);
        }

        public void Run(int blinks)
        {
            Position = new(FreePlace(Ceiling - blinks * RiseInABlink), Position.Z);
            Start(BlinkAndFade(blinks));
            Start(Rise());
        }

        /// <summary>Where it belongs or, if others stand there, as close as possible beside one of them.</summary>
        Vector2 FreePlace(float highest)
        {
            var side = Side - room.X / 2;
            var home = new Vector2(Math.Clamp(X, Viewport.CentreX - side, Viewport.CentreX + side), MathF.Min(Y, highest));
            var others = Parent!.Children.OfType<FloatingText>().Where(t => t != this && t.Alpha > 0.3f).ToList();
            return others.SelectMany(o => Beside(o, home)).Prepend(home)
                .Where(p => MathF.Abs(p.X - Viewport.CentreX) <= side && p.Y <= highest && !others.Exists(o => o.Touches(p, room)))
                .OrderBy(p => Vector2.Distance(p, home)).FirstOrDefault(home);
        }

        Vector2[] Beside(FloatingText other, Vector2 home)
        {
            var apart = (room + other.room) / 2 + new Vector2(Gap);
            return [home with { Y = other.Y + apart.Y }, home with { Y = other.Y - apart.Y }, home with { X = other.X - apart.X }, home with { X = other.X + apart.X }];
        }

        bool Touches(Vector2 place, Vector2 size) =>
            MathF.Abs(X - place.X) < (room.X + size.X) / 2 && MathF.Abs(Y - place.Y) < (room.Y + size.Y) / 2;

        /// <summary>All rise alike, so none catches another.</summary>
        Steps Rise()
        {
            for (var step = 0; ; step++)
            {
                if (step < pop.Length) UniformScale = pop[step];
                Y += RiseInAStep;
                yield return Step;
            }
        }

        Steps BlinkAndFade(int blinks)
        {
            for (var i = 0; i < blinks; i++)
            {
                yield return Seconds(0.1);
                TextColour = Palette.Garnet;
                yield return Seconds(0.1);
                TextColour = Colour.White;
            }
            Start(VisualEffect.FadeAway(this, 0.1f));
        }
    }
}
