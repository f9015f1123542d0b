namespace VellowMere;

/// The hero beside the board.
public class Jonathan : Figure
{
    readonly StandingMan man;

    Grid Grid => field ??= World.Find<Grid>()!;

    public Jonathan() : base(hoverSpeed: 4, hoverHeight: 0.05f) => Add(man = new());

    protected override IReadOnlyList<Sprite> Body => man.Parts;

    /// Holds out the next piece.
    public Sprite Hand => man.Hand;

    public void EyeShadeOn() => man.Blindfolded = true;
    public void EyeShadeOff() => man.Blindfolded = false;

    protected override void Begin()
    {
        Start(Watch());
        Start(Heart());
    }

    /// His own piece while he has one to play, else what happens on the board; when he is beaten, the floor.
    Vector3 Watched => Grid.HeroHealth <= 0 ? new(0, -9, 0) : Grid.Piece.UpdateEnable ? Grid.Piece.WorldPlace : Grid.CenterPos with { Y = 2 };

    Steps Watch()
    {
        while (true)
        {
            man.LookAt(Watched);
            yield return Step;
        }
    }

    int beats;

    /// Heard while less than a quarter of his life is left: some beats after each hit, ever softer. Then he has got used to it.
    Steps Heart()
    {
        while (true)
        {
            yield return Seconds(1.7);
            if (Grid.HeroLifeGauge.Left is > 0 and < 0.25f && beats < 10 && !Grid.Referee.GameIsEnd)
                Sound.Play(SfxId.HeartBeat, "low", Math.Pow(0.88, beats++));
        }
    }

    /// His head flies back.
    public override void GetHit(Vector3 at)
    {
        base.GetHit(at);
        beats = 0;
        man.Head.Turn += 22;
        man.ShutEyes(0.4);
    }
}
