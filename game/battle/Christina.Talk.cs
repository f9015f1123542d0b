namespace VellowMere;

/// <summary>This part lets the portrait speak.</summary>
public partial class Christina
{
    bool portraitTalkOn;

    /// <summary>Lets the portrait say one of the lines at random, with an extra text below it. Does nothing while the portrait is talking.</summary>
    public Steps PortraitTalk(string[] lines, string extraText = "", double secondsToRead = 1)
    {
        if (portraitTalkOn) yield break;
        portraitTalkOn = true;
        Flash(0.05f);
        yield return Seconds(1);
        Layer = Engine.Layer.Foreground;
        DevilEffectOnOff(false);
        var line = lines[World.Random.Next(lines.Length)];
        Face.Mood = Moods.GetMood(line, isHero: false);
        var balloon = World.Add(new BattleBalloon(extraText == "" ? line : $"{line}\n\n{extraText}") { Position = Grid.CenterPos });
        yield return Start(VisualEffect.ChangeSubtreeAlpha(balloon, 0, 1, 0.1f));
        DevilEffectOnOff(true);
        yield return Seconds(secondsToRead);
        balloon.Start(VisualEffect.FadeOutAndDestroy(balloon, 0.1f));
        RestoreTransform();
        portraitTalkOn = false;
    }

    /// <summary>Lets the portrait complain that the player is too slow. The caller must drop the piece.</summary>
    public Steps ForceDropUserBlock()
    {
        State = FigureState.SkillAtk;
        yield return Start(PortraitTalk(Texts.YouReWastingMy));
        Flash(0.05f);
        ReturnToHover();
    }
}
