namespace VellowMere;

/// The turns until the portrait's special attack run out.
class CountdownPage : Page
{
    readonly Label number = new("4", 1.15f) { Y = -0.4f, Font = Font.Numbers, Ink = Palette.Rose, Outline = 0.13f };

    public CountdownPage() : base(Texts.WheneverYouDropThe)
    {
        Add(Tips.Light(0));
        var plaque = Add(new Sprite("next-attack", 3.3f, 2.58f) { Y = -1.2f, Size = 1.8f });
        plaque.Add(new Label(Texts.NextAttack.Replace('\n', ' ')) { Y = 0.68f, Ink = Palette.Gold }).Fit(0.46f, 2.45f);
        plaque.Add(number);
    }

    public override Steps Play()
    {
        for (var turns = 4; ; turns = turns > 0 ? turns - 1 : 6)
        {
            number.Text = $"{turns}";
            yield return Seconds(0.7);
        }
    }
}
