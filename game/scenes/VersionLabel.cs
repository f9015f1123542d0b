namespace VellowMere;

/// <summary>Version and build in the lower left corner, for bug reports.</summary>
public class VersionLabel : Label
{
    public VersionLabel() : base($"{GameManager.Version}.{GameManager.GetBuildStamp()}", 0.3f)
    {
        (Font, Align, PivotY) = (Font.Numbers, Align.Left, 0);
        (Position, Alpha) = (new(-13.93f, -7.84f), 0.5f);
    }
}
