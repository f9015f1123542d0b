namespace VellowMere;

/// <summary>Shows how many red or blue fragments (the currency) the player has, and counts up or down to a new balance.</summary>
public class Wallet : Node
{
    readonly Func<int> getBalance;
    readonly Label numberLabel = new("", 0.74f)
    {
        Position = new(0.6f, 0),
        Align = Align.Left,
        Font = Font.Numbers,
        TextColour = Palette.Gold,
        OutlineWidth = 0.16f,
    };
    int shownBalance;
    Coroutine? countUpRoutine;

    /// <summary>Creates a hidden wallet; StartUp shows it.</summary>
    public Wallet(string picture, Func<int> getBalance)
    {
        this.getBalance = getBalance;
        IsHidden = true;
        Add(new Sprite(picture, 0.85f, 0.85f));
        Add(numberLabel);
    }

    /// <summary>Adds red fragments; a negative amount takes them. Does not save.</summary>
    public static void ChangeRedFragNum(int amount)
    {
        Game.MonSv.RedFrag += amount;
        World.Current.Find<RedWallet>()?.CountToBalance();
    }

    /// <summary>Adds blue fragments; a negative amount takes them. Does not save.</summary>
    public static void ChangeBlueFragNum(int amount)
    {
        Game.MonSv.BlueFrag += amount;
        World.Current.Find<BlueWallet>()?.CountToBalance();
    }

    /// <summary>Counts up or down if the balance has changed.</summary>
    public void CountToBalance()
    {
        if (getBalance() == shownBalance) return;
        OnCountStarts();
        if (countUpRoutine is not { IsRunning: true }) countUpRoutine = Start(CountUp());
    }

    /// <summary>Shows the wallet, which counts up to the balance from `amountToCountUp` below.</summary>
    public void StartUp(int amountToCountUp = 0)
    {
        if (countUpRoutine is not { IsRunning: true })
        {
            ShowNumber(getBalance() - amountToCountUp);
            if (amountToCountUp != 0) countUpRoutine = Start(CountAfterPause());
        }
        if (!IsHidden) return;
        IsHidden = false;
        Start(VisualEffect.ChangeSubtreeAlpha(this, 0, 1, 0.1f));
    }

    Steps CountAfterPause()
    {
        yield return Seconds(0.9);
        OnCountStarts();
        yield return Start(CountUp());
    }

    /// <summary>Counts to the balance, even if that changes meanwhile.</summary>
    Steps CountUp()
    {
        for (var step = 0; getBalance() - shownBalance is var left and not 0; step++)
        {
            if (step % 4 == 0) PlayNote(Math.Min(step / 4, 10), left > 0);
            ShowNumber(shownBalance + Math.Sign(left) * Math.Abs(left) switch { >= 100 => 100, >= 10 => 10, _ => 1 });
            yield return Seconds(0.025);
        }
    }

    static void PlayNote(int index, bool isRising) =>
        SoundManager.PlaySound(SfxId.Ring, "count", 0.5, Math.Pow(SoundManager.GetNotePitch(index), isRising ? 1 : -1));

    /// <summary>Animates a fragment flying into the wallet. The balance stays as it is.</summary>
    public Steps AnimateIncomingFragment(Sprite fragment)
    {
        yield return Start(VisualEffect.ArcMove(fragment, WorldPosition, 2, 2.5f));
        fragment.Destroy();
    }

    /// <summary>Called whenever the shown number has a new balance to count to.</summary>
    protected virtual void OnCountStarts() { }

    void ShowNumber(int fragments)
    {
        shownBalance = fragments;
        numberLabel.Text = $"{fragments}";
        numberLabel.ShrinkToFit(0.74f, 1.8f);
    }
}

public class BlueWallet() : Wallet("fragment-blue", () => Game.MonSv.BlueFrag);

/// <summary>The wallet for red fragments, the reward for battles.</summary>
public class RedWallet : Wallet
{
    readonly Label multiplierLabel = new("", 0.6f)
    {
        Position = new(0.6f, -0.85f),
        Align = Align.Left,
        Font = Font.Numbers,
        TextColour = Palette.Rose,
        OutlineWidth = 0.16f,
        IsHidden = true,
    };
    Coroutine? blinkRoutine;

    public RedWallet() : base("fragment-red", () => Game.MonSv.RedFrag) => Add(multiplierLabel);

    /// <summary>Adds the fragments earned in the last battle and counts them up. Can also show the factor of all bonuses and penalties on them.</summary>
    public void StartUp(bool showMultiplier)
    {
        var earned = Game.StageRedFrag;
        StageOutcomes.AddStageFragments();
        StartUp(amountToCountUp: earned);
        if (showMultiplier && Game.CorRedfragMulti != 1 && blinkRoutine is not { IsRunning: true }) blinkRoutine = Start(MultiplierBlink());
    }

    Steps MultiplierBlink()
    {
        multiplierLabel.Text = $"x{Game.CorRedfragMulti.ToLocalString("f2")}";
        yield return Seconds(0.9);
        multiplierLabel.IsHidden = false;
        for (var i = 0; i < 2; i++)
        {
            multiplierLabel.Alpha = 1;
            yield return Seconds(1);
            yield return Start(VisualEffect.ChangeAlphaElastic(multiplierLabel, 1, 0, 0.1f));
        }
        multiplierLabel.IsHidden = true;
    }

    protected override void OnCountStarts()
    {
        if (Relic.IsEquipped(RelicKind.RED_RING)) Relic.SpawnWhiteEffect(WorldPosition + new Vector2(-1, 0.3f));  // it increases earnings
    }
}
