namespace VellowMere;

/// <summary>Shakes the whole picture round its place of rest. Shakes may overlap; each ends with the scene that asked for it.</summary>
public static class CameraShake
{
    public static void ShakeCamera(float duration, float magnitude) =>
        World.Current.Camera.Start(Shaking(World.Current.Camera, World.Current.ActiveScene, duration, magnitude));

    static Steps Shaking(Node camera, Node scene, float duration, float magnitude)
    {
        var shake = camera.Start(VisualEffect.Shake(camera, Vector3.Zero, duration, magnitude));
        while (shake.IsRunning && scene.IsAlive) yield return Step;
        shake.Stop();
    }
}
