namespace VellowMere;

/// Which scene follows a victory: by the portrait that was beaten, and how often it has been.
public static class StoryTable
{
    /// Null: none, the corridor opens at once.
    public static StoryScene? SceneFor(PortraitId portrait, int level) => null;
}
