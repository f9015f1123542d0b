namespace VellowMere;

/// <summary>Shakes the whole picture round its place of rest. Shakes may overlap; each ends with the scene that asked for it.</summary>
public static class CameraShake
{
    public static void ShakeCamera(float seconds, float magnitude) =>
        World.Current.Camera.Start(ShakeSteps(World.Current.Camera, World.Current.ActiveScene, seconds, magnitude));

    static Steps ShakeSteps(Node camera, Node scene, float seconds, float magnitude)
    {
        var shake = camera.Start(VisualEffect.Shake(camera, Vector3.Zero, seconds, magnitude));
        while (shake.IsRunning && scene.IsAlive) yield return Step;
        shake.Stop();
    }
}
