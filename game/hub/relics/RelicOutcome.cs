namespace VellowMere;

/// <summary>Shows what the last battle has done to relics.</summary>
public static class RelicOutcome
{
    /// <summary>Shows whether the used relic has cracked and a new one was found, as the end of the battle has decided.</summary>
    public static Steps RelicProcess(Node scene)
    {
        if (Game.StorySv is not { } outcome) yield break;
        if (outcome.RelicCracks && Game.RelicForNxtPuz.Kind >= 0)
            yield return scene.Add(new RelicWindow(RelicWindowMode.Damage)).OpenWindow();
        if (outcome.RelicFound) yield return scene.Add(new RelicWindow(RelicWindowMode.Found)).OpenWindow();
    }
}
