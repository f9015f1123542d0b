namespace VellowMere;

/// <summary>What the player's move was. It decides how he gets his turn back.</summary>
public enum TurnAfter
{
    /// <summary>His piece has landed: he gets the next one.</summary>
    Landing,
    /// <summary>He has set off blocks: the piece he holds answers his keys again.</summary>
    Destruction,
}

/// <summary>The portrait that fights back; one class for all three.</summary>
public partial class Christina(string picture, float width, float height) : Sprite(picture, width, height)
{
    /// <summary>The portrait's turn after each move of the player. Hands the turn back exactly once.</summary>
    public void PortraitAttack(TurnAfter after) => throw new NotImplementedException();

    /// <summary>Makes the block that waits beside the board and chooses where it will land.</summary>
    public void CreateNextPortBlk() => throw new NotImplementedException();
    /// <summary>Lower left cell of the landing place of the waiting block.</summary>
    public Vector2 NextAttBlkPos { get; private set; }

    public void GetHit(float x, float y) => throw new NotImplementedException();
    public bool BStun { get; private set; }
    public void StunOn() => throw new NotImplementedException();
    public void StopHover() => throw new NotImplementedException();
    public void ResetSetting() => throw new NotImplementedException();
    public void CreateBleeding(float x, float y, float scale) => throw new NotImplementedException();

    /// <summary>One of the lines, in a balloon; over when it has been read.</summary>
    public Steps PortraitTalk(string[] lines, string extra = "", double hold = 1) => throw new NotImplementedException();

    /// <summary>The portrait loses patience; whoever waits for this then drops the player's piece.</summary>
    public Steps ForceDropUserBlock() => throw new NotImplementedException();
    /// <summary>Throws the spin-lock chain at the player's piece.</summary>
    public Steps ChainSpawnDroppingBlk() => throw new NotImplementedException();

    /// <summary>Blind mode: all blocks are black, so nothing may show its colour.</summary>
    public bool IsBlind => false;
    /// <summary>Chained blocks are in play.</summary>
    public bool ChainBlksAtk { get; private set; }
    /// <summary>Breaks the chain round a block; with the last one the skill is over.</summary>
    public void UnchainBlock(Block block) => throw new NotImplementedException();
    public void InitializeChainAtkValues() => throw new NotImplementedException();
}
