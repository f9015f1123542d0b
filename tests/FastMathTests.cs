/*
 * Compares FastMath's sine and cosine with MathF from -20 to 20 radians, then asks for exact
 * values at a few angles.
 */
namespace VellowMere;

public class FastMathTests
{
    [Fact]
    public void Sine_and_cosine_are_accurate_to_half_a_table_step()
    {
        for (var angle = -20f; angle < 20; angle += 0.0137f)
        {
            Assert.Equal(MathF.Sin(angle), FastMath.Sin(angle), 0.0062f);
            Assert.Equal(MathF.Cos(angle), FastMath.Cos(angle), 0.0062f);
            // No tolerance here: cosine must be exactly even.
            Assert.Equal(FastMath.Cos(angle), FastMath.Cos(-angle));
        }
        Assert.Equal((0, 1, 0, 1), (FastMath.Sin(-MathF.Tau), FastMath.Sin(MathF.PI / 2), FastMath.Sin(0), FastMath.Cos(0)));
    }
}
