/*
 * Takes the chosen portrait from the corridor into the fight once ChoosePortrait has ended. The
 * cover darkens behind the portrait, the hall gives way to the battle room unseen, and the hero
 * walks in as the cover clears. Portrait, hero, cover and room share one layer, so their draw
 * orders decide what the cover hides. HandOver comes last, when both figures stand where the
 * battle takes them up.
 */
namespace VellowMere;

/// <summary>This part leaves the corridor for a battle.</summary>
public partial class Corridor
{
    Steps LeaveForBattle(PortraitFigure portrait)
    {
        var speech = Add(new SpeakingHero());
        yield return speech.SpeakingModeOn();
        yield return speech.HeroSpeak(GetHeroSpeech());
        yield return Seconds(0.4);

        SoundManager.FadeOutMusic();
        SoundManager.FadeOutSounds();
        // Has to happen before the hall is destroyed, or the portrait would go with it. One above
        // the cover, it stays visible in the dark.
        portrait.Reparent(this);
        (portrait.Layer, portrait.DrawOrder) = (fadeCover.Layer, fadeCover.DrawOrder + 1);
        var colour = portrait.PortraitId == Game.TimeAwakenPortrait ? Game.TimeAwakenPortColor : Colour.White;
        Start(VisualEffect.ChangeColorElastic(portrait, portrait.Tint, colour * Palette.Moonlight, 0.08f));
        yield return Start(VisualEffect.ChangeAlphaElastic(fadeCover, 0, 1, 0.1f));

        speech.Destroy();
        hall.Destroy();
        Add(new BattleRoom(PortraitFigure.GetPictureName(portrait.PortraitId))
        {
            CandleBrightness = 0,
            Position = -Viewport.Centre,
            Layer = fadeCover.Layer,
            DrawOrder = fadeCover.DrawOrder - 1,
        });
        var hero = Add(new HeroFigure { Layer = fadeCover.Layer, DrawOrder = fadeCover.DrawOrder + 1 });
        hero.Hand.IsHidden = true;
        // Not awaited, so the hero is already walking while the dark lifts.
        Start(VisualEffect.ChangeAlphaElastic(fadeCover, 1, 0, 0.1f));
        yield return Start(AnimateHeroEntrance(hero));
        portrait.DevilLightOnOff(true);
        HandOver(hero, portrait);
    }

    static Steps AnimateHeroEntrance(HeroFigure hero)
    {
        const int steps = 3, length = 2;
        var goal = Game.HeroPos;
        for (var walked = 0f; walked < steps; walked += 0.05f)
        {
            hero.WorldPosition = goal + new Vector2(length * (walked - steps), 0.15f * MathF.Abs(MathF.Sin(walked * MathF.PI)));
            // Sounds when the next value reaches a whole number, which is where the hop touches
            // the ground.
            if ((int)(walked + 0.05f) > (int)walked) SoundManager.PlaySound(SfxId.Footstep, "one");
            yield return Step;
        }
        // The last pass ends just short of the goal, and HandOver stores this position.
        hero.WorldPosition = goal;
        yield return Seconds(0.1);
    }

    static string[] GetHeroSpeech() =>
        Game.ProSv.PrevPort == PortraitId.Chris && Game.GetLevel(PortraitId.Chris) == 0 ? Texts.WaitWaitWaitI
        : [Texts.HereWeGo[World.Current.Random.Next(Texts.HereWeGo.Length)]];

    /// <summary>Stores position and size of hero and portrait for the battle.</summary>
    static void HandOver(HeroFigure hero, PortraitFigure portrait)
    {
        (Game.HeroPos, Game.HeroScale) = (hero.WorldPosition, hero.WorldScale);
        (Game.PortPos, Game.PortScale) = (portrait.WorldPosition, portrait.WorldScale * portrait.Width / Christina.FaceWidth);
        Game.PortCrack = portrait.CrackSize;
    }
}
