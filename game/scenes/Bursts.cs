namespace VellowMere;

/// <summary>How all bursts and streams of particles look.</summary>
public static class Bursts
{
}
