namespace VellowMere;

/// <summary>The red fragments that this battle has brought so far.</summary>
public class RedFrag : Node
{
    /// <summary>Counts them up one by one, beside whatever else happens.</summary>
    public void AddRedFrag(int count) => throw new NotImplementedException();
}
