namespace VellowMere;

/// The scene in which all plays that is no battle. What stays in sight from one part of it to the next stands here.
public class Manor : Node
{
    public Manor() => Name = "manor";
}
