namespace VellowMere;

/// Gestures anywhere beside the big jewels: drag to move, tap to spin, swipe down to drop.
/// Covers the whole view and lies behind everything else that can be pressed.
public class TouchManager : Node;
