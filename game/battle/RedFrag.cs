namespace VellowMere;

/// <summary>The red fragments that this battle has brought so far.</summary>
public class RedFrag : Node
{
    readonly Label number = new("0", 0.8f) { Place = new(0.6f, 0, 0), Align = Align.Left, Font = Font.Numbers, Ink = Colour.Hex("#f0d48a"), Outline = 0.16f };

    int target;
    Routine? counting;

    static GameManager Game => GameManager.Current;

    public RedFrag()
    {
        Add(new Sprite("fragment-red", 0.85f, 0.85f));
        Add(number);
    }

    protected override void Created() => Game.StageRedFrag = 0;

    /// <summary>Counts them up one by one, beside whatever else happens.</summary>
    public void AddRedFrag(int count)
    {
        target += count;
        if (count > 0 && counting is not { Running: true }) counting = Start(CountUp());
    }

    Steps CountUp()
    {
        while (Game.StageRedFrag < target)
        {
            number.Text = $"{++Game.StageRedFrag}";
            yield return Seconds(0.1);
        }
    }
}
