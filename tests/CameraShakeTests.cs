/*
 * Tests when a camera shake ends or is hidden: after its time, with the scene it began in, and
 * while the game is paused. Positions are read from the world's camera, the picture from a
 * DrawList.
 */
namespace VellowMere;

public class CameraShakeTests
{
    readonly World world = new();

    [Fact]
    public void The_camera_rests_when_the_longest_shake_is_over()
    {
        CameraShake.ShakeCamera(0.5f, 1);
        CameraShake.ShakeCamera(0.1f, 1);
        // By now the shake of 0.1 seconds is over but not the one of 0.5, which the later call
        // must not cut short.
        world.Play(0.3);
        Assert.NotEqual(default, world.Camera.Position);
        world.Play(0.3);
        Assert.Equal(default, world.Camera.Position);
    }

    [Fact]
    public void A_camera_shake_ends_with_its_scene()
    {
        var battle = world.LoadScene(new Node());
        CameraShake.ShakeCamera(9, 1);
        world.Play(0.1);
        battle.Destroy();
        world.Play(0.02);
        Assert.Equal(default, world.Camera.Position);
    }

    /// <summary>Otherwise the menu would be askew.</summary>
    [Fact]
    public void The_camera_does_not_shake_while_the_game_is_paused()
    {
        CameraShake.ShakeCamera(9, 1);
        world.Play(0.1);
        var picture = new DrawList();
        picture.Collect(world);
        Assert.NotEqual(Matrix3x2.Identity, picture.ViewMatrix);
        world.IsPaused = true;
        // The world has not advanced in between, so the pause alone removes the shake from the
        // picture.
        picture.Collect(world);
        Assert.Equal(Matrix3x2.Identity, picture.ViewMatrix);
    }
}
