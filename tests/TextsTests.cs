/*
 * Checks the table of translations against its English texts, checks by reflection that the table
 * and the members of Texts match, and reads a few texts through Texts in several languages. The
 * first two tests need no world, but the last one creates one, because the chosen language is tied
 * to the world that is current in a thread.
 */
using System.Reflection;
using System.Text.RegularExpressions;

namespace VellowMere;

public class TextsTests
{
    // These have one page where English has two, or the other way round.
    static readonly string[] textsWithOtherPageCount =
        [nameof(Texts.WhatAreYouTalking), nameof(Texts.PreciselyAndHurryIf), nameof(Texts.IMJustGetting), nameof(Texts.NowWhat)];

    [Fact]
    public void Every_text_is_complete_in_all_languages()
    {
        var faults = new List<string>();
        foreach (var (id, entry) in TextTable.Entries)
        {
            // Except leaves the languages that this entry lacks.
            foreach (var language in Texts.Languages.Except(entry.Keys))
                faults.Add($"{id}: no {language}");
            foreach (var (language, pages) in entry)
            {
                var english = entry[Texts.English];
                if (pages.Length != english.Length && !textsWithOtherPageCount.Contains(id))
                    faults.Add($"{id} {language}: {pages.Length} pages, not {english.Length}");
                // The placeholders of all pages are pooled and sorted, so a translation may
                // reorder them or move them to another page, but must use each as often as English
                // does.
                if (!FindPlaceholders(pages).SequenceEqual(FindPlaceholders(english)))
                    faults.Add($"{id} {language}: other placeholders");
                if (!pages.All(AreTagsClosed))
                    faults.Add($"{id} {language}: a tag is not closed");
            }
        }
        Assert.Empty(faults);
    }

    [Fact]
    public void Every_text_has_exactly_one_member_in_Texts()
    {
        // Constants are fields and the writable Language has a setter, so neither counts as a
        // text. IsSpecialName leaves out the accessors of properties, which would otherwise appear
        // a second time.
        var getters = typeof(Texts).GetMembers(BindingFlags.Public | BindingFlags.Static)
            .Where(member => member is PropertyInfo { CanWrite: false } or MethodInfo { IsSpecialName: false })
            .Select(member => member.Name);
        Assert.Equal(TextTable.Entries.Keys.Order(), getters.Order());
    }

    [Fact]
    public async Task Texts_are_in_the_chosen_language_and_contain_their_values()
    {
        var world = new World();
        Assert.Equal("Week 2", Texts.Week(2));
        Texts.Language = Texts.German;
        Assert.Equal("Woche 2", Texts.Week(2));
        Assert.Equal("<size=80>Fortsetzen</size>", Texts.Continue2);
        Texts.Language = Texts.Korean;
        Assert.Equal(["7일?"], Texts.What7Days);
        await Task.Factory.StartNew(() =>
        {
            world.Advance(0);                                   // makes the world current in this thread
            Assert.Equal(["7일?"], Texts.What7Days);
        }, TaskCreationOptions.LongRunning);                    // never in the thread of the test
    }

    static IEnumerable<string> FindPlaceholders(string[] pages) =>
        Regex.Matches(string.Concat(pages), @"\{.*?\}").Select(match => match.Value).Order();

    static bool AreTagsClosed(string text)
    {
        // Tags must close in reverse order: "<b><size=80>x</size></b>" passes, but in
        // "<b><size=80>x</b></size>" the first closing tag finds "size" on top of the stack and
        // the text is refused.
        var open = new Stack<string>();
        foreach (Match tag in Regex.Matches(text, "<(/?)(color|size|b)[^>]*>"))
        {
            if (tag.Groups[1].Length == 0)
                open.Push(tag.Groups[2].Value);
            else if (!open.TryPop(out var last) || last != tag.Groups[2].Value)
                return false;
        }
        return open.Count == 0;
    }
}
