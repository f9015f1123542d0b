/*
 * Loops three exchanges in which a red piece drops and the portrait answers by throwing a gray one
 * on top of it. Play waits for each fall and flight before going on, so the turns never overlap.
 * It collects the six pieces of a round in a list, to fade them out together before the next
 * round.
 */
using static VellowMere.PageElements;

namespace VellowMere;

/// <summary>Lesson page: after each piece of the player, the portrait throws one.</summary>
class TakingTurnsPage : Page
{
    const float FloorY = -5.5f, StartY = 2.4f;

    readonly PortraitFigure portrait = new(PortraitId.Chris, 4.6f) { Position = new(6, -0.9f), Rotation = 15 };

    public TakingTurnsPage() : base(Texts.FromNowOnThe)
    {
        Add(CandleLight());
        Add(portrait);
    }

    public override Steps Play()
    {
        while (true)
        {
            var pieces = new List<Node>();
            foreach (var x in (float[])[-6.5f, -3.5f, -0.5f])
            {
                pieces.Add(AddPiece("red-1x1", new(x, StartY)));
                yield return Seconds(0.4);
                yield return Start(Fall(pieces[^1], FloorY));
                portrait.EyeBrightness = 1;
                pieces.Add(AddPiece("gray-1x1", portrait.Position));
                // The target is in world space, hence the page's own WorldPosition is added to the
                // local column position.
                yield return Start(VisualEffect.ArcMove(pieces[^1], WorldPosition + new Vector2(x, StartY), 2, 3));
                portrait.Start(portrait.FadeEyeBrightness(0, 0.1f));
                // One unit above the floor, as the red piece below is one cell high.
                yield return Start(Fall(pieces[^1], FloorY + 1));
            }
            yield return Seconds(1);
            foreach (var piece in pieces) piece.Start(VisualEffect.FadeOutAndDestroy(piece, 0.1f));
            yield return Seconds(1);
        }
    }

    Node AddPiece(string picture, Vector2 position) => Add(new Node
    {
        Position = position, DrawOrder = 1,
        Children = { new Sprite(picture, 1, 1) { X = -0.5f }, new Sprite(picture, 1, 1) { X = 0.5f } },
    });

    Steps Fall(Node piece, float groundY)
    {
        // The steps grow by a fifth: 0.12, 0.144, 0.1728 and so on. Max cuts the last one short,
        // so the piece lands exactly on groundY and the loop ends.
        for (var speed = 0.12f; piece.Y > groundY; speed *= 1.2f)
        {
            piece.Y = MathF.Max(groundY, piece.Y - speed);
            yield return Step;
        }
        PlaySound(SfxId.Bump, "land");
    }
}
