namespace VellowMere;

/// What its face says while it says nothing.
public partial class Christina
{
    const float LittleLife = 0.25f;

    Mood felt;
    double feltUntil;
    bool seesItsEnd;

    protected override void Begin() => Start(Live());

    /// A chain will be its last.
    public void Despair() => seesItsEnd = true;

    /// For a moment.
    public void Feel(Mood mood) => (felt, feltUntil) = (mood, World.Time + 1.3);

    Steps Live()
    {
        while (true)
        {
            yield return Step;                                  // it has no life yet while the battle is being built
            if (talking) continue;
            Face.Mood = seesItsEnd ? Mood.Caught
                : World.Time < feltUntil ? felt
                : Grid.EnemyLifeGauge.Left < LittleLife ? Mood.Weary : Mood.Neutral;
        }
    }
}
