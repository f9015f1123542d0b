/*
 * Shows short texts that rise, blink and fade over a battle. Show adds a FloatingText to the
 * current world and then calls Animate, which needs the parent to be set, because it searches the
 * siblings for a free place. From then on two coroutines run side by side: Rise lifts the text on
 * every step, while BlinkAndFade changes its colour and then starts the fade that destroys it.
 */
namespace VellowMere;

/// <summary>Short texts that pop up in a battle, such as damage, and avoid each other.</summary>
public static class FloatingTexts
{
    /// <summary>Returns the `size`, raised by 4 % for each unit of the amount, but not above 0.3.</summary>
    public static float ScaledSize(float size, float amount) => MathF.Min(size * (1 + 0.04f * amount), 0.3f);

    /// <summary>Shows a text that blinks this many times. A `characterSize` of 0.1 makes letters 0.9 units high.</summary>
    public static void Show(string text, Vector2 position, int blinkCount, float characterSize) =>
        World.Current.Add(new FloatingText(text, characterSize) { Position = position }).Animate(blinkCount);

    sealed class FloatingText : Label
    {
        const float FontSizePerCharacterSize = 9;

        const float MaxY = 12, MaxDistanceFromCentre = Viewport.Width / 2 - 0.3f;
        /// <summary>
        /// A blink waits twice 0.1 seconds and is counted as ten steps of rise, so 20 blinks
        /// reserve 2.4 units of height.
        /// </summary>
        const float Gap = 0.06f, RisePerStep = 0.012f, RisePerBlink = 10 * RisePerStep;
        static readonly float[] popScales = [0.7f, 1.05f, 1.12f, 1.1f, 1.04f, 0.98f, 1];

        readonly Vector2 occupiedSize;

        public FloatingText(string text, float size) : base(text, size * FontSizePerCharacterSize)
        {
            Layer = Engine.Layer.Foreground;                    // in front of the portrait, which comes to this layer to speak
            DrawOrder = 36;
            Font = Font.Numbers;
            // A dark copy, drawn behind and a little to the lower right, serves as shadow. It
            // keeps its colour while the text in front blinks.
            Children.Add(new Label(text, FontSize)
            {
                DrawOrder = -1,
                Font = Font.Numbers,
                TextColour = Palette.Ink,
                OutlineWidth = 0.12f,
                Position = new(0.05f, -0.06f),
            });
            occupiedSize = TextSize * new Vector2(1, 0.75f);
        }

        public void Animate(int blinkCount)
        {
            // Lowers the ceiling by what the text will climb while it blinks: with 20 blinks it
            // may start no higher than 12 - 2.4 = 9.6.
            Position = FindFreePosition(MaxY - blinkCount * RisePerBlink);
            Start(BlinkAndFade(blinkCount));
            Start(Rise());
        }

        Vector2 FindFreePosition(float maxY)
        {
            // The farthest that the text's centre may be from the view's centre. It must not be
            // negative, or Math.Clamp below throws.
            var side = MaxDistanceFromCentre - occupiedSize.X / 2;
            var home = new Vector2(Math.Clamp(X, Viewport.CentreX - side, Viewport.CentreX + side), MathF.Min(Y, maxY));
            // Texts that have almost faded no longer block a place.
            var others = Parent!.Children.OfType<FloatingText>().Where(t => t != this && t.Alpha > 0.3f).ToList();
            // Tries home and four places around each other text, so two others give nine
            // candidates. Home has distance 0 and wins whenever it is free. If no candidate fits,
            // home is used despite the overlap.
            return others
                .SelectMany(o => GetPositionsBeside(o, home))
                .Prepend(home)
                .Where(p => MathF.Abs(p.X - Viewport.CentreX) <= side && p.Y <= maxY && !others.Exists(o => o.Overlaps(p, occupiedSize)))
                .OrderBy(p => Vector2.Distance(p, home))
                .FirstOrDefault(home);
        }

        Vector2[] GetPositionsBeside(FloatingText other, Vector2 preferred)
        {
            // Distance between the centres at which both boxes just clear each other. Two boxes
            // 0.6 high end up 0.66 apart.
            var apart = (occupiedSize + other.occupiedSize) / 2 + new Vector2(Gap);
            return
            [
                preferred with { Y = other.Y + apart.Y },
                preferred with { Y = other.Y - apart.Y },
                preferred with { X = other.X - apart.X },
                preferred with { X = other.X + apart.X },
            ];
        }

        bool Overlaps(Vector2 position, Vector2 size) =>
            MathF.Abs(X - position.X) < (occupiedSize.X + size.X) / 2 && MathF.Abs(Y - position.Y) < (occupiedSize.Y + size.Y) / 2;

        /// <summary>Moves at one speed, so that no text catches up with another.</summary>
        Steps Rise()
        {
            for (var step = 0; ; step++)
            {
                // The pop takes the first seven steps and ends at scale 1, which the later steps
                // leave alone.
                if (step < popScales.Length) UniformScale = popScales[step];
                Y += RisePerStep;
                yield return Step;
            }
        }

        Steps BlinkAndFade(int blinkCount)
        {
            for (var i = 0; i < blinkCount; i++)
            {
                yield return Seconds(0.1);
                TextColour = Palette.Garnet;
                yield return Seconds(0.1);
                TextColour = Colour.White;
            }
            // Rise has no end of its own, so the text keeps climbing during the fade.
            Start(VisualEffect.FadeOutAndDestroy(this, 0.1f));
        }
    }
}
