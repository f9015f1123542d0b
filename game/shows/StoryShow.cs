namespace VellowMere;

/// Plays a story scene as the pass does, and nothing after it.
static class StoryShow
{
    /// After so many victories over the lady.
    public static void Play(StoryScene scene, int victories = 0)
    {
        (GameManager.Current.ProSv.PortNameLvl, GameManager.Current.PortPrevCrack) = ([victories, 0, 0], victories > 0);
        GameManager.Current.RevealPortraitNames();
        PlayNow(scene);
    }

    /// With the records as they are.
    public static void PlayNow(StoryScene scene)
    {
        var manor = World.Current.Load(new Manor());
        manor.Add(scene);
        manor.Start(Play(scene, scene.Play()));
    }

    static Steps Play(StoryScene scene, Steps script)
    {
        yield return scene.Start(script);
        scene.Destroy();
    }
}
