/*
 * Plays one fixed scene from top to bottom: the constructor hangs the lady on the wall under a
 * cover, and Play leads through question, letter reveal and closing talk, each yielded step ending
 * before the next begins.
 */
namespace VellowMere;

/// <summary>After the first victory: an answer, as short as can be.</summary>
public class FirstLetter : StoryScene
{
    readonly Node hall = new();
    readonly PortraitFigure lady = new(PortraitId.Chris) { Position = HallWall.Nails[1] };

    public FirstLetter()
    {
        Add(hall);
        hall.Add(new HallWall());
        hall.Add(lady);
        // Added to the scene and not to the hall, so the node handed to LetterReveal holds only
        // wall and lady.
        Add(new Cover { DrawOrder = 50, Lifts = true });
    }

    public override Steps Play()
    {
        SoundManager.PlayBgm(BgmId.Intro);
        lady.DevilLightOnOff(true);
        BankFragments();
        yield return Say(Texts.NowAnswerMeWhere);
        yield return Say(lady, Texts.MyNameStartsWith);
        yield return Seconds(1);
        LetterReveal.ShowPortraitName(lady);
        yield return Add(new LetterReveal(hall, lady)).CrackAndNameReveal();
        yield return Say(Texts.AndThatSAll);
        yield return Say(lady, Texts.InHereYourName);
        yield return Say(Texts.RidiclousYouDonT);
        yield return Say(lady, Texts.Scene001Ellipsis);
        yield return Think(Texts.SeemsLikeIHave);
        // Not yielded, so it runs on while the light goes out a second later.
        Start(Compose(lady));
        yield return Seconds(1);
        lady.DevilLightOnOff(false);
    }
}
