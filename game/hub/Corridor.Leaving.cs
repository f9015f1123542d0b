namespace VellowMere;

public partial class Corridor
{
    /// <summary>The hall goes dark round the portrait; out of the dark comes the room of the battle, which takes up man and portrait where they stand.</summary>
    Steps Leave(PortraitFigure portrait)
    {
        var speech = Add(new SpeakingHero());
        yield return speech.SpeakingModeOn();
        yield return speech.HeroSpeak(HeroLines());
        yield return Seconds(0.4);

        Sound.FadeOutMusic();
        Sound.FadeOutSounds();
        portrait.Reparent(this);
        (portrait.Layer, portrait.DrawOrder) = (dark.Layer, dark.DrawOrder + 1);
        var colour = portrait.Who == Game.TimeAwakenPortrait ? Game.TimeAwakenPortColor : Colour.White;
        Start(Effects.ChangeColorElastic(portrait, portrait.Tint, colour * Palette.Moonlight, 0.08f));
        yield return Start(Effects.ChangeAlphaElastic(dark, 0, 1, 0.1f));

        speech.Destroy();
        hall.Destroy();
        Add(new Room(PortraitFigure.PictureOf(portrait.Who)) { Light = 0, Position = -Viewport.Centre, Layer = dark.Layer, DrawOrder = dark.DrawOrder - 1 });
        var man = Add(new StandingMan { Layer = dark.Layer, DrawOrder = dark.DrawOrder + 1 });
        man.Hand.IsHidden = true;
        Start(Effects.ChangeAlphaElastic(dark, 1, 0, 0.1f));
        yield return Start(WalkIn(man));
        portrait.DevilLightOnOff(true);
        HandOver(man, portrait);
    }

    static Steps WalkIn(StandingMan man)
    {
        const int steps = 3, length = 2;
        var goal = Game.HeroPos;
        for (var way = 0f; way < steps; way += 0.05f)
        {
            man.WorldPosition = goal + new Vector3(length * (way - steps), 0.15f * MathF.Abs(MathF.Sin(way * MathF.PI)), 0);
            if ((int)(way + 0.05f) > (int)way) Sound.Play(SfxId.Footstep, "one");
            yield return Step;
        }
        man.WorldPosition = goal;
        yield return Seconds(0.1);
    }

    static string[] HeroLines() =>
        Game.ProSv.PrevPort == PortraitId.Chris && Game.SavedLevel(PortraitId.Chris) == 0 ? Texts.WaitWaitWaitI
        : [Texts.HereWeGo[World.Current.Random.Next(Texts.HereWeGo.Length)]];

    static void HandOver(StandingMan man, PortraitFigure portrait)
    {
        (Game.HeroPos, Game.HeroScale) = (man.WorldPosition, man.WorldScale);
        (Game.PortPos, Game.PortScale) = (portrait.WorldPosition, portrait.WorldScale * portrait.Width / Christina.FaceWidth);
        Game.PortCrack = portrait.Crack;
    }
}
