namespace VellowMere;

/// <summary>Turns until the portrait's special attack.</summary>
public class NextAttackNum(float size) : Label("", size)
{
    public void UpdateNumber(int turns) => throw new NotImplementedException();
}
