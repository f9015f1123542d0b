namespace VellowMere;

/// Slides in at the second hit of a chain, counts up, and leaves with the total.
public class ComboIndi : Node
{
    public void CreateComboIndi() => throw new NotImplementedException();
    public void UpdateCombo() => throw new NotImplementedException();
    public void EliminateComboIndi() => throw new NotImplementedException();
}
