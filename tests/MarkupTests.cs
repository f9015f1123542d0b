/*
 * Checks that Markup removes the tags it knows, leaves other angle brackets in the text, and
 * splits a text into runs of one style.
 */
namespace VellowMere;

public class MarkupTests
{
    [Theory]
    [InlineData("plain", "plain")]
    [InlineData("<color=red>a</color> b", "a b")]
    [InlineData("1 < 2 <x> </b> <color=#golden>", "1 < 2 <x> </b> <color=#golden>")]
    [InlineData("<b><size=80>a</size></b><color=#1E90FF>c</color>", "ac")]
    public void Only_known_tags_are_removed(string text, string plainText) => Assert.Equal(plainText, Markup.StripTags(text));

    [Fact]
    public void Tags_can_be_nested()
    {
        // The inner run inherits from the outer tag: c is half size (50 percent) and still bold.
        var runs = Markup.Parse("a<b>b<size=50>c</size></b>d");
        Assert.Equal([new("a", null, 1, false), new("b", null, 1, true), new("c", null, 0.5f, true), new("d", null, 1, false)], runs);
    }
}
