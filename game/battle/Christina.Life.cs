namespace VellowMere;

/// <summary>How it hangs on its nail, and what its face says while it says nothing.</summary>
public partial class Christina
{
    protected override void OnReady() => Start(Animate());

    Steps Animate()
    {
        while (true)
        {
            yield return Step;                                  // it has no life yet while the battle is being built
            Swing();
            if (!portraitTalkOn) Face.Mood = CurrentMood;
        }
    }

    // ---- its face

    Mood briefMood;
    double briefMoodEnd;
    bool isDespairing;

    Mood CurrentMood => isDespairing && Grid.HeroHealth > 0 ? Mood.Caught : World.Time < briefMoodEnd ? briefMood : Grid.EnemyLifeGauge.HealthRatio < LowHealthRatio ? Mood.Weary : Mood.Neutral;

    /// <summary>For a moment.</summary>
    public void ShowMood(Mood mood) => (briefMood, briefMoodEnd) = (mood, World.Time + 1.3);

    /// <summary>A chain will be its last, if the man lives to see its end.</summary>
    public void ShowDespair() => isDespairing = true;

    // ---- its nail

    /// <summary>In degrees from its place, and by how many it swings on in a step.</summary>
    float tilt, swing;
    bool isDefeated;

    /// <summary>Something has shaken the wall that it hangs on.</summary>
    public void Rattle() => swing += 0.9f;

    /// <summary>A blow that takes so much of its life throws it back, and the knight less than others.</summary>
    public void Recoil(int damage)
    {
        var push = MathF.Min(1.5f, 0.25f + damage / 150f);
        swing = MathF.Min(swing + (Face.PortraitId == PortraitId.Knight ? 0.6f * push : push), 2);
        if (damage >= 50) ShowMood(Mood.Angry);
    }

    /// <summary>Where it would come to rest. The lady sways, the old man ticks like a clock, and the knight does not move.</summary>
    float RestAngle => isDefeated ? -24 : BStun ? -7 : Face.PortraitId switch
    {
        PortraitId.Chris => 1.8f * FastMath.Sin((float)World.Time * 1.4f),
        PortraitId.Old => (int)World.Time % 2 == 0 ? 0.7f : -0.7f,
        _ => 0,
    };

    void Swing()
    {
        swing = (swing + (RestAngle - tilt) * 0.012f) * 0.965f;
        tilt += swing;
        RenderTransform = Matrix3x2.CreateRotation(tilt * MathF.PI / 180, new(0, 0.4f * Face.Height));
    }
}
