namespace VellowMere;

/// What a big red or purple jewel does when it is tapped: a child of its Block, made with it.
/// The first tap on a red one shows what its blast would reach, the second sets it off.
public class BigBlock : Node
{
    /// Closes the blast preview that is open, whichever jewel's it is.
    public static void ClosePreview() => throw new NotImplementedException();
}
