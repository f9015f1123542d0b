namespace VellowMere;

/// A finger sets off a big purple jewel.
class TouchPage : Page
{
    static readonly Vector2 place = new(0, -0.4f);

    readonly Sprite jewel = new("purple-2x2", 3.4f, 3.4f) { Place = new(place, 0) }, flash = new("particle-burst", 6, 6) { Place = new(place, 0), Alpha = 0, Order = 1 };
    readonly GuidingHand hand = new() { Order = BeforeStage };

    public TouchPage() : base(Texts.TouchTheBigPurple)
    {
        foreach (var part in (Node[])[Tips.Light(0, place.Y), jewel, flash, hand]) Add(part);
    }

    public override Steps Play()
    {
        while (true)
        {
            yield return hand.Touch(place);
            yield return hand.Swipe(0, -0.5f);
            hand.Lift();
            jewel.Alpha = 0;
            yield return flash.Start(Effects.ChangeAlphaElastic(flash, 0, 1, 0.5f));
            flash.Start(Effects.ChangeAlphaElastic(flash, 1, 0, 0.5f));
            yield return Seconds(0.3);
            yield return jewel.Start(Effects.ChangeAlphaElastic(jewel, 0, 1, 0.1f));
        }
    }
}
