namespace VellowMere;

/// <summary>This part shows the portrait's mood, and lets the portrait swing on its nail.</summary>
public partial class Christina
{
    protected override void OnReady() => Start(Animate());

    Steps Animate()
    {
        while (true)
        {
            yield return Step;                                  // the battle is not set up before
            Swing();
            if (!portraitTalkOn) Face.Mood = CurrentMood;
        }
    }

    // ---- face

    Mood briefMood;
    double briefMoodEnd;
    bool isDespairing;

    Mood CurrentMood =>
        isDespairing && Grid.HeroHealth > 0 ? Mood.Caught
        : World.Time < briefMoodEnd ? briefMood
        : Grid.EnemyLifeGauge.HealthRatio < LowHealthRatio ? Mood.Weary
        : Mood.Neutral;

    /// <summary>Shows a facial expression for 1.3 seconds.</summary>
    public void ShowMood(Mood mood) => (briefMood, briefMoodEnd) = (mood, World.Time + 1.3);

    /// <summary>Lets the portrait look desperate from now on, because the running chain will beat it.</summary>
    public void ShowDespair() => isDespairing = true;

    // ---- nail

    float tiltAngle, swingSpeed;
    bool isDefeated;

    /// <summary>Lets the portrait swing, because the wall shakes.</summary>
    public void Rattle() => swingSpeed += 0.9f;

    /// <summary>Lets the portrait swing back from a hit, further for more damage.</summary>
    public void Recoil(int damage)
    {
        var push = MathF.Min(1.5f, 0.25f + damage / 150f);
        swingSpeed = MathF.Min(swingSpeed + (Face.PortraitId == PortraitId.Knight ? 0.6f * push : push), 2);
        if (damage >= 50) ShowMood(Mood.Angry);
    }

    float RestAngle => isDefeated ? -24 : BStun ? -7 : Face.PortraitId switch
    {
        PortraitId.Chris => 1.8f * FastMath.Sin((float)World.Time * 1.4f),
        PortraitId.Old => (int)World.Time % 2 == 0 ? 0.7f : -0.7f,
        _ => 0,
    };

    void Swing()
    {
        swingSpeed = (swingSpeed + (RestAngle - tiltAngle) * 0.012f) * 0.965f;
        tiltAngle += swingSpeed;
        RenderTransform = Matrix3x2.CreateRotation(tiltAngle * MathF.PI / 180, new(0, 0.4f * Face.Height));
    }
}
