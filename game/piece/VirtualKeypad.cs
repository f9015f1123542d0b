namespace VellowMere;

/// Four keys on the screen for players who prefer them to gestures; shown when the menu says so.
public class VirtualKeypad : Node;
