using System.Globalization;

namespace VellowMere;

/// <summary>Fragments of one colour. What is earned or spent is booked within the call, and saved with what it is for; the number on the screen follows by itself. <code>
///     Wallet.ChangeRedFragNum(-price); </code></summary>
public class Wallet : Node
{
    readonly Func<int> balance;
    readonly Label number = new("", 0.74f) { Position = new(0.6f, 0, 0), Align = Align.Left, Font = Font.Numbers, TextColour = Palette.Gold, OutlineWidth = 0.16f };
    int shown;
    Coroutine? counting;

    /// <summary>Not to be seen before its StartUp.</summary>
    public Wallet(string fragment, Func<int> balance)
    {
        this.balance = balance;
        IsHidden = true;
        Add(new Sprite(fragment, 0.85f, 0.85f));
        Add(number);
    }

    public static void ChangeRedFragNum(int amount)
    {
        Game.MonSv.RedFrag += amount;
        World.Current.Find<RedWallet>()?.Follow();
    }

    public static void ChangeBlueFragNum(int amount)
    {
        Game.MonSv.BlueFrag += amount;
        World.Current.Find<BlueWallet>()?.Follow();
    }

    void Follow()
    {
        if (balance() == shown) return;
        Changes();
        if (counting is not { IsRunning: true }) counting = Start(CountUp());
    }

    /// <summary>Appears. What the player has not seen coming in is counted in before his eyes.</summary>
    public void StartUp(int unseen = 0)
    {
        if (counting is not { IsRunning: true })
        {
            Show(balance() - unseen);
            if (unseen != 0) counting = Start(CountIn());
        }
        if (!IsHidden) return;
        IsHidden = false;
        Start(Effects.ChangeAlphaOfWhole(this, 0, 1, 0.1f));
    }

    /// <summary>When it has been seen as it was.</summary>
    Steps CountIn()
    {
        yield return Seconds(0.9);
        Changes();
        yield return Start(CountUp());
    }

    /// <summary>To what is in the wallet by now, also if that changes on the way. It rings up the stairs, or down.</summary>
    Steps CountUp()
    {
        for (var step = 0; balance() - shown is var left and not 0; step++)
        {
            if (step % 4 == 0) Sound.Play(SfxId.Ring, "count", 0.5, left > 0 ? Sound.Stair(step / 4) : 1 / Sound.Stair(step / 4));
            Show(shown + Math.Sign(left) * Math.Abs(left) switch { >= 100 => 100, >= 10 => 10, _ => 1 });
            yield return Seconds(0.025);
        }
    }

    /// <summary>A fragment that has been booked already flies to the others.</summary>
    public Steps Take(Sprite fragment)
    {
        yield return Start(Effects.ArcMove(fragment, WorldPosition, 2, 2.5f));
        fragment.Destroy();
    }

    protected virtual void Changes() { }

    void Show(int fragments)
    {
        shown = fragments;
        number.Text = $"{fragments}";
        number.ShrinkToFit(0.74f, 1.8f);
    }
}

public class BlueWallet() : Wallet("fragment-blue", () => Game.MonSv.BlueFrag);

/// <summary>It also takes what a battle has brought.</summary>
public class RedWallet : Wallet
{
    readonly Label multiplier = new("", 0.6f) { Position = new(0.6f, -0.85f, 0), Align = Align.Left, Font = Font.Numbers, TextColour = Palette.Rose, OutlineWidth = 0.16f, IsHidden = true };
    Coroutine? blinking;

    public RedWallet() : base("fragment-red", () => Game.MonSv.RedFrag) => Add(multiplier);

    /// <summary>Shows what there was before the battle, then by how much its fragments were multiplied, and counts them in.</summary>
    public void StartUp(bool showMultiplier)
    {
        var earned = Game.StageRedFrag;
        Bank();
        StartUp(unseen: earned);
        if (showMultiplier && Game.CorRedfragMulti != 1 && blinking is not { IsRunning: true }) blinking = Start(Blink());
    }

    /// <summary>Only once, also if the game is closed before its story goes on.</summary>
    public static void Bank()
    {
        Game.MonSv.RedFrag += Game.StageRedFrag;
        Game.StageRedFrag = 0;
        Game.DueStory?.StageRedFrag = 0;
        Game.SaveLocalGameData(SaveSection.MONEY);
    }

    Steps Blink()
    {
        multiplier.Text = string.Create(CultureInfo.InvariantCulture, $"x{Game.CorRedfragMulti:f2}");
        yield return Seconds(0.9);
        multiplier.IsHidden = false;
        for (var i = 0; i < 2; i++)
        {
            multiplier.Alpha = 1;
            yield return Seconds(1);
            yield return Start(Effects.ChangeAlphaElastic(multiplier, 1, 0, 0.1f));
        }
        multiplier.IsHidden = true;
    }

    /// <summary>The ring shows that it has had a hand in it.</summary>
    protected override void Changes()
    {
        if (Relic.Is(RelicKind.RED_RING)) Relic.Shine(WorldPosition + new Vector3(-1, 0.3f, 0));
    }
}
