/*
 * Animates the blocks that a chain reaction destroys. For each block, `DestroyBlocks` waits for
 * `Flicker`, then calls `Explode`, and after a tap lets `FadeRedBlock` leave embers where a red
 * block stood. Once the wave is through, `FadeBlastRange` makes the blocks it hit glow before they
 * take damage. A `Beam` child links these steps: `Ignite` adds it, and `ShakeForBlock` must look
 * for it before `FadeRedBlock` moves it to the grid.
 */
namespace VellowMere;

/// <summary>This part animates exploding blocks: flicker, fire, embers, shaking.</summary>
public partial class Grid
{
    static readonly Colour redHot = Colour.FromHex("#ff4a30");
    static readonly Vector2[] largestBlastFlashes = [new(7, 11), new(3, 8), new(11, 2), new(13, 7), new(3, 3)];

    Steps Flicker(Block block, ChainKind kind)
    {
        block.Uncover(1);
        if (kind != ChainKind.PortraitDrains) Ignite(block);
        // A round lasts 0.02 + `red` + 0.02 seconds, so a block flickers for 4 * 0.07 = 0.28
        // seconds after a tap and for 3 * 0.06 = 0.18 otherwise.
        var (times, red) = kind == ChainKind.PlayerTap ? (4, 0.03) : (3, 0.02);
        // large blocks only glow, because large black and white flashes can hurt
        var dark = block.Shape >= BlockShape.B3x3 ? redHot : Colour.Black;
        for (var i = 0; i < times; i++)
        {
            yield return Seconds(0.02);
            block.Tint = redHot;
            yield return Seconds(red);
            block.Tint = Colour.White;
            yield return Seconds(0.02);
            block.Tint = dark;
        }
        if (kind == ChainKind.PlayerTap)
        {
            block.Tint = Colour.White;
            block.Find<Beam>()?.Tint = Colour.White;
            block.DrawOrder = Block.NormalDrawOrder;
        }
        // `DestroyBlocks` waits for this coroutine, so the five flashes hold back the largest red
        // block's explosion by another second.
        if (block is not { Color: BlockColor.Red, Shape: BlockShape.B4x4 }) yield break;
        foreach (var place in largestBlastFlashes)
        {
            VisualEffect.CreateFlashbang(place, 4);
            yield return Seconds(0.2);
        }
    }

    void Ignite(Block block)
    {
        if (block.Color != BlockColor.Red || block.Shape == BlockShape.B4x4) return;
        block.DrawOrder = Block.BlastDrawOrder;
        // The beam is a child of the block, so its offset is relative: a row beam is centred on
        // `CenterPos.X` but stays at the block's height.
        var beam = block.Shape switch
        {
            BlockShape.B4x3 => new Beam("beam-row", Width, 3) { X = CenterPos.X - block.X, IsAdditive = true, Tint = redHot },
            BlockShape.B3x4 => new Beam("beam-column", 3, Height) { Y = CenterPos.Y - block.Y, IsAdditive = true, Tint = redHot },
            _ => null,
        };
        if (beam != null) block.Add(beam);
    }

    sealed class Beam(string picture, float width, float height) : Sprite(picture, width, height);

    void Explode(Block block, ChainKind kind, bool isFirst)
    {
        switch (block.Color)
        {
            case BlockColor.Red when kind != ChainKind.PortraitDrains:
                Start(FlyRedShotToFragments(block));
                Add(new BlastFire(block));
                break;
            case BlockColor.Gray:
                Start(GrayShotHitsPortrait(block));
                VisualEffect.CreateFlashbang(block.Position);
                if (Meditation.GetEffectValue(MediKind.HERO_ATTACK) > 0) Laser.LaserOn(block.Position);
                break;
            case BlockColor.Purple when kind == ChainKind.PlayerTap:
                Start(PurpleShotHealsHero(block, isFirst));
                break;
            case BlockColor.Purple when kind == ChainKind.PortraitHeals:
                Start(PurpleShotHealsPortrait(block));
                break;
        }
        VisualEffect.PlayParticleAnimation(block.Position, Particles.BlockShards(block.Color, block.Shape));
        BattleSounds.PlayBurst(block, kind, burstCount++);
        ShakeForBlock(block);
    }

    static void ShakeForBlock(Block block)
    {
        // A small block shakes the camera with 0.1 and 0.3; a clock or a beam raises that to 0.16
        // and 0.4.
        var weight =
            !block.IsBig ? 0
            : block.GrayStoneTimer == null && block.Find<Beam>() == null ? 1
            : 2;
        CameraShake.ShakeCamera(0.1f + 0.03f * weight, 0.3f + 0.05f * weight);
    }

    void FadeRedBlock(Block block)
    {
        var embers = Add(new Sprite("glow-red", 2 * block.Width, 2 * block.Height)
        {
            Position = block.Position, IsAdditive = true, Layer = Engine.Layer.Blocks, DrawOrder = VisualEffect.FrontDrawOrder,
        });
        embers.Start(BurnOut(embers, 0.5f));
        if (block.Find<Beam>() is not { } beam) return;
        (beam.Layer, beam.DrawOrder) = (Engine.Layer.Blocks, VisualEffect.FrontDrawOrder);
        // `DestroyBlocks` removes the block right after this method, so the beam must leave it to
        // burn out on its own.
        beam.Reparent(this);
        beam.Start(BurnOut(beam, 0.22f));
    }

    static Steps BurnOut(Sprite light, float strength)
    {
        // Heat loses 2% per step and takes 227 steps to reach the limit. Green follows its square
        // and blue its cube, so the light turns from near white to red: at heat 0.5 they are 0.25
        // and 0.125.
        for (var heat = 0.98f; heat > 0.01f; heat *= 0.98f)
        {
            light.Tint = new(1, heat * heat, heat * heat * heat, heat * strength);
            yield return Step;
        }
        light.Destroy();
    }

    /// <summary>Lets blocks that have just been hit by blasts glow red.</summary>
    Steps FadeBlastRange(List<BlastHit> hits)
    {
        foreach (var red in (float[])[0, 0.2f, 0.4f, 0.6f, 0.8f, 1])
        {
            foreach (var hit in hits) hit.Block.GlowRed(red);
            yield return Step;
        }
        // Otherwise the glow stays until `ApplyBlastHits` updates or destroys the block, but
        // `ColorDamagedBlock` does nothing while `IsBlind`, so the red must go here.
        if (IsBlind)
            foreach (var hit in hits) hit.Block.GlowRed(0);
    }
}
