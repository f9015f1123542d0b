/*
 * Blinds the player for some turns. BlindSkill shoots blood at the hero's eyes, lays a red field
 * behind the stones, covers them and sets Grid.BlindStay; TickBlind counts that down and undoes it
 * all. The field doubles as the state, since IsBlind holds for as long as blindField is set.
 */
namespace VellowMere;

/// The player no longer sees which jewel is which.
public partial class Christina
{
    static readonly Vector3 heroEyes = new(-2.3f, 5.1f, 0);

    /// The red field behind the stones, or null.
    Sprite? blindField;

    /// Nothing may show a stone's colour or health.
    public bool IsBlind => blindField != null;

    Steps BlindSkill(TurnAfter after)
    {
        yield return Start(PortraitTalk(Texts.WhatAreYouLooking));
        yield return Start(ShootBlood(WorldPlace, heroEyes, 8));
        Grid.Jonathan.GetHit(heroEyes);
        BattleSounds.ManHit(BlockShape.B1x1);
        Grid.Jonathan.EyeShadeOn();

        Sound.Play(SfxId.Strange, "blind");
        // Assigned before the covers and the fade, so IsBlind is already true while they play.
        blindField = Grid.Add(new Sprite("blind-field", Grid.W, Grid.H) { Place = Grid.CenterPos, Layer = Engine.Layer.Background, Order = 11 });
        foreach (var block in AllStones) block.Cover(0.05f);
        yield return Start(Effects.ChangeAlphaElastic(blindField, 0, 1, 0.05f));
        Grid.BlindStay = Balance.PortSpecialAtkStayManager(PortraitSkill.Blind);
        blindField.Add(new Padlock(2, () => Grid.BlindStay) { Place = new(0, 2.2f, 0), Layer = Engine.Layer.Blocks, Order = Effects.OverBlocks });
        FinishTurn(after);
    }

    /// On the board and in the player's piece.
    IEnumerable<Block> AllStones => Grid.Blocks.Concat(Grid.Piece.Find<BlockGroup>()?.Blocks ?? []);

    Steps TickBlind()
    {
        // A stay of 2 survives the first call and ends on the second. The count also falls when
        // nobody is blind; the null check then stops the rest.
        if (--Grid.BlindStay > 0 || blindField == null) yield break;
        Grid.Jonathan.EyeShadeOff();
        Sound.Play(SfxId.Strange, "clear");
        yield return Start(Effects.ChangeAlphaElastic(blindField, 1, 0, 0.05f));
        blindField.Destroy();
        // IsBlind must be false before damage colours show again.
        blindField = null;
        // This repaints the board, while the covers below also come off the player's piece.
        foreach (var block in Grid.Blocks) Grid.ColorDamagedBlock(block);
        foreach (var block in AllStones) block.Uncover(0.05f);
    }
}
