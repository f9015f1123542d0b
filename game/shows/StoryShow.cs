namespace VellowMere;

/// Plays a story scene as the pass does, and nothing after it.
static class StoryShow
{
    public static void Play(StoryScene scene)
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
