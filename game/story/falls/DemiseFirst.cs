/*
 * Runs as the branch that Play chooses when the count of falls is 1, after the hall has been shown
 * and the fall recorded. The memories change in step with the talk: attach, shrink, scroll and
 * launch, hide at the first punch, end at the second, and restore the hall. That order must be
 * kept.
 */
namespace VellowMere;

/// <summary>This part plays the fall of the first portrait: the hero cannot bear its memories and punches it until they stop.</summary>
public partial class Demise
{
    Steps FirstDemise()
    {
        SoundManager.FadeOutMusic();
        yield return Say(Texts.Finally2);
        memories.AttachHallToWall();
        // Not waited for: the beats come at 0.9, 1.8 and 2.7 seconds while the steps below go on,
        // and each one makes the portrait swell.
        Start(PlayHeartbeats(3, 0.9, () => Start(VisualEffect.Bigger(FallenPortrait, 1.08f, 0.06f))));
        yield return memories.ShrinkHall(0.1f);
        yield return Seconds(1);
        SoundManager.PlayBgm(BgmId.Scary);
        yield return Seconds(1);
        memories.StartScrollingText();
        memories.LaunchMemories();
        CameraShake.ShakeCamera(9, 0.3f);
        yield return Seconds(5);
        yield return Say(Texts.Aaaaaaaaaaaaaaaaaaaaaaaagh, seconds: 2);
        yield return Think(Texts.TremendousAmountOfMemories);
        CameraShake.ShakeCamera(3.5f, 0.3f);
        yield return Say(Texts.Aaaaaaaaaaagh, seconds: 2.5);
        yield return Think(Texts.Think);
        CameraShake.ShakeCamera(5, 0.3f);
        yield return Seconds(2);
        // The callback runs when the fist lands; the wait goes on until the paint chips are done.
        yield return Punch(() =>
        {
            FallenPortrait.CrackSize = 2;
            memories.HidePictures();
        });
        yield return Say(Texts.Argh2);
        yield return Think(Texts.IPunchedThePortrait);
        CameraShake.ShakeCamera(3, 0.3f);
        yield return Say(Texts.Ahh);
        SoundManager.FadeOutMusic();
        yield return Punch(() =>
        {
            memories.EndMemories();
            FallenPortrait.HasFallen = true;
        });
        yield return memories.RestoreHall();
        yield return Seconds(1);
        SoundManager.PlaySound(SfxId.Sigh);
        yield return Seconds(1);
        yield return Think(Texts.ItWasnTA);
        // Looked up on each use: the first portrait whose saved state is Standing. One must exist,
        // or First throws.
        yield return Say(FirstLivingPortrait, Texts.YouStoppedTheProcedure);
        yield return Think(Texts.IDidnTSee);
        yield return Say(Texts.TheMemoryWasSomething);
        yield return Say(FirstLivingPortrait, Texts.AndYouUsedViolence);
        yield return Think(Texts.SoOneOfRemaining);
    }
}
