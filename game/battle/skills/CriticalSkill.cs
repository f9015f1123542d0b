/*
 * Perform brings the portrait to the front, lets it lunge at the board's centre, shows a banner
 * with a random line and sends it back to its original pose. Then the stones of the selected
 * portrait's pattern drop. Lunge does both ways, and Perform waits for each, so the stones don't
 * appear before the portrait is back.
 */
namespace VellowMere;

/// <summary>Special attack: the portrait lunges at the board, and gray blocks fall.</summary>
public class CriticalSkill : SpecialAttack
{
    public override Steps Perform()
    {
        Portrait.Flash(0.1f);
        yield return Seconds(1);
        Portrait.Layer = Engine.Layer.Foreground;
        Portrait.DevilEffectOnOff(false);
        yield return Start(Lunge(Grid.CenterPos + new Vector2(0, 2.5f), new(1.4f), 0));

        CameraShake.ShakeCamera(1, 0.3f);
        SoundManager.PlaySound(SfxId.Explosion);
        var banner = World.Add(new Sprite("band-critical", Viewport.Width, 13.4f)
        {
            Position = Grid.CenterPos, Layer = Engine.Layer.Foreground, DrawOrder = -1,
        });
        var lines = Texts.EverythingTurnsToThe;
        var line = lines[World.Random.Next(lines.Length)];
        banner.Add(new Label(line, 1) { Position = new(0, -4.05f), TextColour = Palette.Parchment, OutlineWidth = 0.1f, DrawOrder = 1 });
        Start(VisualEffect.Flash(banner, 0.1f));
        Portrait.DevilEffectOnOff(true);
        yield return Seconds(2);

        // Not awaited: the banner fades while the portrait is already on its way back.
        Start(VisualEffect.FadeOutAndDestroy(banner, 0.2f));
        yield return Start(Lunge(Portrait.OriginalPos, Portrait.OriginalScale, Portrait.OriginalRotation));
        Portrait.RestoreTransform();

        // Stones outside the active columns are left out; both bounds count as inside. ToList
        // creates the blocks once, where a lazy query would create new ones at each use below.
        var stones = Balance.PortCriAtkManager(Game.ProSv.SelectedPort)
            .Where(s => s.X >= Grid.ActiveMinX && s.X <= Grid.ActiveMaxX)
            .SelectMany(Grid.CreateBlocks).ToList();
        Grid.RegisterAndFlash(stones);
        yield return Start(Grid.DropBlocks(stones));
        foreach (var stone in stones) VisualEffect.PlayParticleAnimation(stone.Position, Particles.GrayStoneShards);
        // Comes after DropBlocks has finished, when the stones lie in their final places.
        Portrait.LandAttackBlock(stones);
    }

    Steps Lunge(Vector2 position, Vector2 scale, float rotation)
    {
        const float rate = 0.05f;
        // The angle alone decides when the lunge ends. Each step covers 5% of the rest, so a
        // difference of 30 degrees takes 67 steps to fall to 1; position and scale ease along and
        // then jump to their targets. If the angle is already within 1, the whole pose is set at
        // once.
        while (MathF.Abs(rotation - Portrait.Rotation) > 1)
        {
            Portrait.Rotation += (rotation - Portrait.Rotation) * rate;
            Portrait.Scale += (scale - Portrait.Scale) * rate;
            Portrait.WorldPosition += (position - Portrait.WorldPosition) * rate;
            yield return Step;
        }
        (Portrait.WorldPosition, Portrait.Scale, Portrait.Rotation) = (position, scale, rotation);
    }
}
