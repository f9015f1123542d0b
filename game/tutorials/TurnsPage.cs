/*
 * Plays an endless exchange over three columns: a red pair falls, the lady's eyes light up, and a
 * gray pair flies from her to the same column and lands on the red one. Play waits for each flight
 * and each Fall before it goes on, and collects the pairs in a list so that it can fade them out
 * together before the next round.
 */
using static VellowMere.Props;

namespace VellowMere;

/// <summary>He drops a piece, she throws one after it, and so on.</summary>
class TurnsPage : Page
{
    const float Floor = -5.5f, Above = 2.4f;

    readonly PortraitFigure lady = new(PortraitId.Chris, 4.6f) { Position = new(6, -0.9f, 0), Rotation = 15 };

    public TurnsPage() : base(Texts.FromNowOnThe)
    {
        Add(Light());
        Add(lady);
    }

    public override Steps Play()
    {
        while (true)
        {
            var pieces = new List<Node>();
            foreach (var x in (float[])[-6.5f, -3.5f, -0.5f])
            {
                pieces.Add(Piece("red-1x1", new(x, Above, 0)));
                yield return Seconds(0.4);
                yield return Start(Fall(pieces[^1], Floor));
                lady.EyeLight = 1;
                pieces.Add(Piece("gray-1x1", lady.Position));
                // The arc is given a world position, so the page's own is added; Fall then works
                // on the local Y.
                yield return Start(VisualEffect.ArcMove(pieces[^1], WorldPosition + new Vector3(x, Above, 0), 2, 3));
                lady.Start(lady.FadeEyeLight(0, 0.1f));
                // One higher, because the red pair, 1 high, already lies at Floor.
                yield return Start(Fall(pieces[^1], Floor + 1));
            }
            yield return Seconds(1);
            foreach (var piece in pieces) piece.Start(VisualEffect.FadeAway(piece, 0.1f));
            yield return Seconds(1);
        }
    }

    Node Piece(string picture, Vector3 at) => Add(new Node
    {
        Position = at, DrawOrder = 1,
        Children = { new Sprite(picture, 1, 1) { X = -0.5f }, new Sprite(picture, 1, 1) { X = 0.5f } },
    });

    Steps Fall(Node piece, float ground)
    {
        // Each step is a fifth faster than the last: 0.12, 0.144, 0.1728. Max stops the piece
        // exactly on the ground, which also ends the loop.
        for (var speed = 0.12f; piece.Y > ground; speed *= 1.2f)
        {
            piece.Y = MathF.Max(ground, piece.Y - speed);
            yield return Step;
        }
        Hear(SfxId.Bump, "land");
    }
}
