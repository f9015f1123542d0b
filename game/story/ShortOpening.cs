/*
 * Plays the title over a stormy night: the constructor layers the parts and starts the fog, and
 * Play then times thunder, flash and title by its waits.
 */
namespace VellowMere;

/// Whoever comes back sees the house again, and falls into its name.
public class ShortOpening : StoryScene
{
    readonly StormyNight night = new();
    readonly Title title = new() { Order = 2 };
    readonly Sprite flash = FlashLight();

    public ShortOpening()
    {
        foreach (var part in (Node[])[night, title, flash]) Add(part);
        night.Add(new Rain(5));
        foreach (var fog in night.Fogs) Start(Effects.DirectionalMoveLocal(fog, fog.Place with { X = -12 }, 0.03f));
    }

    public override Steps Play()
    {
        yield return Seconds(1);
        // Kept so that it can be stopped at the end, 2.4 seconds later (0.7 + 1.5 + 0.1 + 0.1).
        var swoop = title.Swoop();
        yield return Seconds(0.7);
        night.Hidden = true;
        Sound.Play(SfxId.Thunder);
        yield return Seconds(1.5);
        flash.Size = 1;
        title.Man.Hidden = true;
        yield return Seconds(0.1);
        flash.Size = 0;
        yield return Seconds(0.1);
        swoop.Stop();
    }
}
