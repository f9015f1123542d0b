/*
 * Sets one portrait on a wall under a cover that fades out, then plays a conversation as a
 * coroutine, in which each yielded step must end before the next line runs. The lady's name is
 * revealed between her first line and the hero's answer.
 */
namespace VellowMere;

/// <summary>The scene after the first victory: the lady tells the hero the first letter of her name.</summary>
public class FirstLetterScene : StoryScene
{
    readonly Node hall = new();
    readonly PortraitFigure lady = new(PortraitId.Chris) { Position = HallWall.PortraitPositions[1] };

    public FirstLetterScene()
    {
        Add(hall);
        hall.Add(new HallWall());
        hall.Add(lady);
        Add(new ScreenCover { DrawOrder = 50, FadesOut = true });
    }

    public override Steps Play()
    {
        SoundManager.PlayBgm(BgmId.Intro);
        lady.DevilLightOnOff(true);
        ShowEarnedFragments();
        yield return Say(Texts.NowAnswerMeWhere);
        yield return Say(lady, Texts.MyNameStartsWith);
        yield return Seconds(1);
        VictoryReveal.ShowPortraitName(lady);
        yield return Add(new VictoryReveal(hall, lady)).CrackAndNameReveal();
        yield return Say(Texts.AndThatSAll);
        yield return Say(lady, Texts.InHereYourName);
        yield return Say(Texts.RidiclousYouDonT);
        yield return Say(lady, Texts.Scene001Ellipsis);
        yield return Think(Texts.SeemsLikeIHave);
        // Not yielded, so the mood starts to reset while the next second passes, before the light
        // goes out.
        Start(ResetMood(lady));
        yield return Seconds(1);
        lady.DevilLightOnOff(false);
    }
}
