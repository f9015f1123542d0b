namespace VellowMere;

/// The hall after a victory over the portrait, which has been beaten as often as the level says.
static class HallShows
{
    public static void Reveal(ShowOptions o)
    {
        Records(o);
        var scene = new RevealScene(o.Portrait);
        StoryShow.Play(scene);
    }

    static void Records(ShowOptions o)
    {
        var game = GameManager.Current;
        game.ProSv.PortNameLvl = [Math.Max(3, o.Level - 1), o.Level, o.Level];
        game.ProSv.PortNameLvl[(int)o.Portrait] = o.Level;
        (game.ProSv.PrevPort, game.PortPrevCrack) = (o.Portrait, true);
    }

    sealed class RevealScene : StoryScene
    {
        readonly Node hall = new() { Children = { new HallWall() } };
        readonly PortraitId beaten;
        public RevealScene(PortraitId beaten) { this.beaten = beaten; Add(hall); }
        public override Steps Play()
        {
            var portraits = Enum.GetValues<PortraitId>().Select(who => hall.Add(new PortraitFigure(who) { Place = new((int)who * 7.5f - 7.5f, 3.05f, 0) })).ToArray();
            foreach (var portrait in portraits)
            {
                portrait.LookAsRecorded();
                portrait.DevilLightOnOff(true);
                LetterReveal.ShowPortraitName(portrait);
            }
            yield return Seconds(1);
            yield return Add(new LetterReveal(hall, portraits[(int)beaten])).CrackAndNameReveal();
            yield return Seconds(10);
        }
    }
}
