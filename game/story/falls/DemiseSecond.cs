/*
 * Plays the second fall as one coroutine, SecondDemise, which starts speeches, punches and the
 * memory effect and waits for most of them. Two punches carry the changes that end the memories in
 * two stages, before RestoreHall brings the hall back. After that the hero talks with another
 * portrait, strikes three more times and recalls a picture, while DelayedStrangeSound runs beside
 * the main steps.
 */
namespace VellowMere;

/// <summary>This part plays the fall of the second portrait: the hero punches it, too, and learns that the last portrait has his memory.</summary>
public partial class Demise
{
    Steps SecondDemise()
    {
        SoundManager.FadeOutMusic();
        yield return Say(Texts.GettingTheWholeMemory);
        SoundManager.PlayBgm(BgmId.Scary);
        yield return Seconds(1);
        CameraShake.ShakeCamera(11, 0.3f);
        yield return Say(Texts.ICanDoThis, seconds: 1);
        yield return Seconds(1);
        memories.AttachHallToWall();
        // Not awaited, so the text and the pictures start while the hall is still shrinking. At
        // rate 0.04 about half of the way is left after 17 steps (0.96^17 ≈ 0.5).
        memories.ShrinkHall(0.04f);
        memories.StartScrollingText();
        memories.LaunchMemories();
        yield return Say(Texts.ItSComingAaaaaaaaaaaaagh, seconds: 2);
        yield return Seconds(2);
        yield return Think(Texts.ThisPortraitHasAges);
        CameraShake.ShakeCamera(10.5f, 0.3f);
        yield return Seconds(1);
        yield return Say(Texts.Argh, seconds: 1);
        // This blow clears only the pictures; the hair, the text and the screaming go on until the
        // second blow calls EndMemories.
        yield return Punch(() =>
        {
            FallenPortrait.CrackSize = 2;
            memories.HidePictures();
        });
        yield return Seconds(2);
        yield return Say(Texts.Arrrr, seconds: 1);
        SoundManager.FadeOutMusic();
        yield return Punch(() =>
        {
            memories.EndMemories();
            FallenPortrait.HasFallen = true;
            FallenPortrait.Tint = new(0.5f, 0.5f, 0.5f);        // not quite as dark as the first fallen portrait
        });
        yield return Seconds(1);
        yield return memories.RestoreHall();
        yield return Seconds(2);
        SoundManager.PlaySound(SfxId.Sigh);
        yield return Say(Texts.SoItWasYou);
        yield return Say(FirstLivingPortrait, Texts.YouDonTRemember);
        yield return Say(Texts.WhatStopPlayingWith);
        yield return Seconds(1);
        yield return Say(FirstLivingPortrait, Texts.YouAreGoingTo);
        var speech = Add(new SpeakingHero());
        yield return speech.SpeakingModeOn();
        yield return speech.HeroSpeak(Texts.NoNoNoAaaagh);
        yield return Seconds(1);
        for (var blow = 0; blow < 3; blow++)
        {
            // Not awaited, so the pause below alone sets the pace: one blow every 0.8 seconds, 2.4
            // seconds in all.
            Punch();
            yield return Seconds(0.8);
        }
        yield return speech.SpeakingModeOff();
        yield return Say(FirstLivingPortrait, Texts.YouMayHurtYour);
        yield return Seconds(2);
        yield return Think(Texts.IHadToBreak);
        // Runs on its own, so its delay of one second does not hold up the picture or the thought.
        Start(DelayedStrangeSound());
        var memoryPicture = Add(new Sprite("memory-table", 6.4f, 6.4f)
        {
            Position = new(6.5f, -4.6f),
            Rotation = -5,
            Layer = Engine.Layer.Foreground,
            DrawOrder = 1,
        });
        var fadeIn = Start(VisualEffect.ChangeAlphaElastic(memoryPicture, 0, 1, 0.06f));
        yield return Think(Texts.BeforeILostMy2);
        yield return fadeIn;                                    // so that the picture is seen even if the player reads fast
        yield return Start(VisualEffect.FadeOutAndDestroy(memoryPicture, 0.1f));
    }

    Steps DelayedStrangeSound()
    {
        yield return Seconds(1);
        SoundManager.PlaySound(SfxId.Strange);
    }
}
