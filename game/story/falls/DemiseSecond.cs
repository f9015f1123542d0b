namespace VellowMere;

/// <summary>The second. He knows what comes, and breaks it off as soon as he can; and he knows now who is left.</summary>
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
        memories.ShrinkHall(0.04f);
        memories.StartWords();
        memories.LaunchMemories();
        yield return Say(Texts.ItSComingAaaaaaaaaaaaagh, seconds: 2);
        yield return Seconds(2);
        yield return Think(Texts.ThisPortraitHasAges);
        CameraShake.ShakeCamera(10.5f, 0.3f);
        yield return Seconds(1);
        yield return Say(Texts.Argh, seconds: 1);
        yield return Punch(() =>
        {
            FallenPortrait.CrackSize = 2;
            memories.StopPictures();
        });
        yield return Seconds(2);
        yield return Say(Texts.Arrrr, seconds: 1);
        SoundManager.FadeOutMusic();
        yield return Punch(() =>
        {
            memories.StopWords();
            FallenPortrait.HasFallen = true;
            FallenPortrait.Tint = new(0.5f, 0.5f, 0.5f);                // the first lies deeper in the dark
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
        var man = Add(new SpeakingHero());
        yield return man.SpeakingModeOn();
        yield return man.HeroSpeak(Texts.NoNoNoAaaagh);
        yield return Seconds(1);
        for (var blow = 0; blow < 3; blow++)
        {
            Punch();
            yield return Seconds(0.8);
        }
        yield return man.SpeakingModeOff();
        yield return Say(FirstLivingPortrait, Texts.YouMayHurtYour);
        yield return Seconds(2);
        yield return Think(Texts.IHadToBreak);
        Start(DelayedStrangeSound());
        var fourOfThem = Add(new Sprite("memory-table", 6.4f, 6.4f) { Position = new(6.5f, -4.6f, 0), Rotation = -5, Layer = Engine.Layer.Foreground, DrawOrder = 1 });
        var comesBack = Start(VisualEffect.ChangeAlphaElastic(fourOfThem, 0, 1, 0.06f));
        yield return Think(Texts.BeforeILostMy2);
        yield return comesBack;                                 // also to who reads fast
        yield return Start(VisualEffect.FadeOutAndDestroy(fourOfThem, 0.1f));
    }

    /// <summary>Lets the player read before he hears it.</summary>
    Steps DelayedStrangeSound()
    {
        yield return Seconds(1);
        SoundManager.PlaySound(SfxId.Strange);
    }
}
