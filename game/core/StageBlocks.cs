namespace VellowMere;

public partial class GameManager
{
    /// The stones that lie on the board when the chosen portrait's next stage begins.
    public BlockGroupData[] GetStageBlockData() =>
        [.. StageLayouts.Of(ProSv.SelectedPort, SavedLevel(ProSv.SelectedPort)).Select(s => new BlockGroupData(s.Shape, s.Color, s.X, s.Y))];

    /// k different numbers from 0 to n - 1, in random order.
    public static int[] GenerateRandomNumbersInRange(int n, int k)
    {
        var left = Enumerable.Range(0, n).ToArray();
        var drawn = new int[k];
        for (var i = 0; i < k; i++)
        {
            var j = World.Current.Random.Next(n - i);
            drawn[i] = left[j];
            left[j] = left[n - i - 1];
        }
        return drawn;
    }
}
