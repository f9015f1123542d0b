namespace VellowMere;

/// <summary>The lady, the old man and the knight.</summary>
public enum PortraitId { Chris, Old, Knight }

/// <summary>Red and purple blocks are jewels, gray and black ones are stones. Mix is ore, which turns red or gray later.</summary>
public enum BlockColor { None, Red, Gray, Purple, Black, Mix }

/// <summary>B3x2 is 3 cells wide and 2 high. I2x2 and L2x2 are pieces of two and three cells.</summary>
public enum BlockShape { None, B1x1, B2x2, B3x2, B2x3, B4x2, B2x4, B3x3, B4x3, B3x4, B4x4, I2x2, L2x2 }

/// <summary>What precedes story and corridor. StartWithOpening: a new game. Start: a loaded one. Retry: a lost battle. Next: a won one. Surrender: all else, such as a battle given up.</summary>
public enum SceneEntryMode { StartWithOpening, Start, Retry, Next, Surrender }
