namespace VellowMere;

public class CameraShakeTests
{
    readonly World world = new();

    void Play(double seconds)
    {
        for (var t = 0.0; t < seconds - 0.001; t += 0.02) world.Advance(0.02);
    }

    [Fact]
    public void The_picture_rests_when_the_longest_shake_is_over()
    {
        CameraShake.ShakeCamera(0.5f, 1);
        CameraShake.ShakeCamera(0.1f, 1);
        Play(0.3);
        Assert.NotEqual(default, world.Camera.Place);
        Play(0.3);
        Assert.Equal(default, world.Camera.Place);
    }

    [Fact]
    public void A_shake_ends_with_its_scene()
    {
        var battle = world.Load(new Node());
        CameraShake.ShakeCamera(9, 1);
        Play(0.1);
        battle.Destroy();
        Play(0.02);
        Assert.Equal(default, world.Camera.Place);
    }
}
