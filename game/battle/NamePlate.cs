/*
 * Draws a name on a plate that is 0.9 units wider than the text.
 */
namespace VellowMere;

class NamePlate : Sprite
{
    public NamePlate(string name) : base("name-plate", 0, 0.7f)
    {
        NineSliceBorder = 36;
        Width = Add(new Label(name, 0.46f) { TextColour = Colour.FromHex("#170d06"), DrawOrder = 1 }).TextSize.X + 0.9f;
    }
}
