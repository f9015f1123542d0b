namespace VellowMere;

/// <summary>What a face says. The portraits know the first five; the man is also puzzled, afraid, wry and hurt, but neither mocking, caught nor weary.</summary>
public enum Mood { Neutral, Mocking, Angry, Caught, Weary, Puzzled, Afraid, Wry, Hurt }
