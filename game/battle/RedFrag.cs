namespace VellowMere;

/// The red fragments that this battle has brought so far.
public class RedFrag : Node
{
    readonly Label number = new("0", 0.8f) { Place = new(0.6f, 0, 0), Align = Align.Left, Font = Font.Numbers, Ink = Palette.Gold, Outline = 0.16f };

    int shown;
    Routine? counting;

    static GameManager Game => GameManager.Current;

    public RedFrag()
    {
        Add(new Sprite("fragment-red", 0.85f, 0.85f));
        Add(number);
    }

    protected override void Created() => Game.StageRedFrag = 0;

    /// They are the player's at once, also if the battle ends with them. The number counts up to them one by one.
    public void AddRedFrag(int count)
    {
        Game.StageRedFrag += count;
        if (counting is not { Running: true }) counting = Start(CountUp());
    }

    Steps CountUp()
    {
        while (shown < Game.StageRedFrag)
        {
            number.Text = $"{++shown}";
            yield return Seconds(0.1);
        }
    }
}
