/*
 * Perform shoots blood at the hero, raises Grid.IsBlind and covers the blocks; WearOff takes it
 * back in similar order. While the flag is up, DroppingBlock hides its Enter key hint and
 * ChainSkill leaves out its flashes, which could give jewels away. TurnsLeft holds the duration,
 * which Grid.BlindStay passes on.
 */
namespace VellowMere;

/// <summary>Special attack: hides the colours of all blocks from the player.</summary>
public class BlindSkill : SpecialAttack
{
    static readonly Vector2 heroEyes = new(-2.3f, 5.1f);

    /// <summary>
    /// Created by Perform and used by WearOff without a null check, so WearOff must follow a
    /// Perform that got this far.
    /// </summary>
    Sprite? redBackground;

    public override Steps Perform()
    {
        yield return Start(Portrait.PortraitTalk(Texts.WhatAreYouLooking));
        yield return Start(ShootBlood(WorldPosition, heroEyes, 8));
        Grid.Jonathan.GetHit(heroEyes);
        BattleSounds.PlayHeroHit(BlockShape.B1x1);
        Grid.Jonathan.EyeShadeOn();

        SoundManager.PlaySound(SfxId.Strange, "blind");
        // Raised before the fade, so that code asking for it meanwhile already keeps colours
        // hidden.
        Grid.IsBlind = true;
        redBackground = Grid.Add(new Sprite("blind-field", Grid.Width, Grid.Height)
        {
            Position = Grid.CenterPos,
            Layer = Engine.Layer.Background,
            DrawOrder = 11,
        });
        foreach (var block in AllBlocks) block.Cover(0.05f);
        yield return Start(VisualEffect.ChangeAlphaElastic(redBackground, 0, 1, 0.05f));
        TurnsLeft = Balance.PortSpecialAtkStayManager(PortraitSkill.Blind);
        redBackground.Add(new Padlock(2, this) { Position = new(0, 2.2f), Layer = Engine.Layer.Blocks, DrawOrder = VisualEffect.FrontDrawOrder });
    }

    /// <summary>
    /// Blocks of the player's piece join the grid when they land, so they are added here; without a
    /// piece the board's blocks suffice.
    /// </summary>
    IEnumerable<Block> AllBlocks => Grid.Blocks.Concat(Grid.DroppingBlock.Find<BlockGroup>()?.Blocks ?? []);

    protected override Steps WearOff()
    {
        Grid.Jonathan.EyeShadeOff();
        SoundManager.PlaySound(SfxId.Strange, "clear");
        yield return Start(VisualEffect.ChangeAlphaElastic(redBackground!, 1, 0, 0.05f));
        redBackground!.Destroy();
        Grid.IsBlind = false;
        foreach (var block in Grid.Blocks) Grid.ColorDamagedBlock(block);
        foreach (var block in AllBlocks) block.Uncover(0.05f);
    }
}

public partial class Grid
{
    /// <summary>Number of turns until the colours are visible again.</summary>
    public int BlindStay => Require<BlindSkill>().TurnsLeft;
}
