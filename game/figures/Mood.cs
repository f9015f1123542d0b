namespace VellowMere;

/// <summary>Facial expressions. Portraits have the first five; the hero has Neutral, Angry and the last four.</summary>
public enum Mood { Neutral, Mocking, Angry, Caught, Weary, Puzzled, Afraid, Wry, Hurt }
