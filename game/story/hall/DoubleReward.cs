namespace VellowMere;

/// <summary>The offer to double the fragments (money) of the last battle.</summary>
public static class DoubleReward
{
    /// <summary>Offers to double the last battle's red fragments for watching a magic lantern show.</summary>
    public static Steps OfferDoubleRedFrag(Node scene)
    {
        yield return scene.Start(LightBox.StartLight());
        var earned = Texts.YouEarnedRedFragments(Game.StageRedFrag, Game.StageRedFrag);
        var box = scene.Add(new MsgBox(earned, Texts.Confirmed, Texts.MoreRedFragments, escapeAnswer: 0)
        {
            ShowsBackdrop = true,
            PlaysOpenSound = true,
        });
        box.Paper.Add(new Sprite("shop-lantern", 4.5f, 4.2f) { Position = new(-5.2f, 5.5f), Scale = new(-1, 1) });
        box.Paper.Add(new Sprite("shop-fragments", 4, 3) { Position = new(4.9f, 4.9f) });
        yield return scene.Start(MagicLanternShow.OfferReward(box, DoubleFragments));
    }

    static void DoubleFragments()
    {
        Game.StageRedFrag *= 2;
        if (Game.PendingStory is { } story)
        {
            story.StageRedFrag = Game.StageRedFrag;
            story.Asked = true;
        }
        Game.SaveLocalGameData(SaveSection.PROG);
    }
}
