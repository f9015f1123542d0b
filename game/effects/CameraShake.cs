namespace VellowMere;

public static class CameraShake
{
    /// <summary>Shakes the whole view by up to `magnitude` units, at most until the active scene ends.</summary>
    public static void ShakeCamera(float seconds, float magnitude) =>
        World.Current.Camera.Start(ShakeSteps(World.Current.Camera, World.Current.ActiveScene, seconds, magnitude));

    static Steps ShakeSteps(Node camera, Node scene, float seconds, float magnitude)
    {
        var shake = camera.Start(VisualEffect.Shake(camera, Vector2.Zero, seconds, magnitude));
        while (shake.IsRunning && scene.IsAlive) yield return Step;
        shake.Stop();
    }
}
