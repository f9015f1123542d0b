namespace VellowMere;

/// The player no longer sees which jewel is which.
public partial class Christina
{
    static readonly Vector3 heroEyes = new(-2.3f, 5.1f, 0);

    /// <summary>The red field behind the stones, or null.</summary>
    Sprite? blindField;

    /// <summary>Nothing may show a stone's colour or health.</summary>
    public bool IsBlind => blindField != null;

    Steps BlindSkill(TurnAfter after)
    {
        yield return Start(PortraitTalk(Texts.WhatAreYouLooking));
        var shot = World.Add(new Particles(Bursts.BloodShot) { Place = WorldPlace, Layer = Engine.Layer.Foreground });
        yield return Start(Effects.DirectionalBulletMove(shot, heroEyes.X, heroEyes.Y, 8));
        shot.Stop();
        Grid.Jonathan.GetHit(heroEyes.X, heroEyes.Y);
        Grid.Jonathan.EyeShadeOn();

        Sound.Play(SfxId.Strange);
        blindField = Grid.Add(new Sprite("blind-field", Grid.W, Grid.H) { Place = Grid.CenterPos, Layer = Engine.Layer.Background, Order = 13 });
        foreach (var block in AllStones) block.Cover(0.05f);
        yield return Start(Effects.ChangeAlphaElastic(blindField, 0, 1, 0.05f));
        FinishTurn(after);
    }

    /// <summary>On the board and in the player's piece.</summary>
    IEnumerable<Block> AllStones => Grid.Blocks.Concat(Grid.Piece.Find<BlockGroup>()?.Blocks ?? []);

    Steps TickBlind()
    {
        if (blindField == null || --Grid.BlindStay > 0) yield break;
        Grid.BlindStay = Grid.BlindStayMax;
        Grid.Jonathan.EyeShadeOff();
        Sound.Play(SfxId.Strange);
        yield return Start(Effects.ChangeAlphaElastic(blindField, 1, 0, 0.05f));
        blindField.Destroy();
        blindField = null;
        foreach (var block in Grid.Blocks) Grid.ColorDamagedBlock(block);
        foreach (var block in AllStones) block.Uncover(0.05f);
    }
}
