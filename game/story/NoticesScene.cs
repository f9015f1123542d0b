/*
 * Shows two pictures in turn, which share one cover and one instruction label. Play fades the
 * cover off the first picture, holds it and fades the cover back, and only then swaps the
 * pictures, so the change happens behind an opaque cover. Movements and the passer-by run as
 * coroutines of their own beside this sequence.
 */
namespace VellowMere;

/// <summary>Two notices before the opening: to use cloud saves, and to wear headphones.</summary>
public class NoticesScene : StoryScene
{
    const float PictureWidth = 15, PictureHeight = 10.71f;

    readonly Node cloudSave = new(), headphone = new() { IsHidden = true };
    readonly Sprite water = new("day-crest", 32, 2) { Position = new(0.8f, -2.85f) };
    readonly Sprite keyholeLight = new("notice-light", PictureWidth, PictureHeight);
    readonly Sprite passerBy = new("notice-passer", PictureWidth, PictureHeight) { IsHidden = true };
    readonly ScreenCover cover = new();
    readonly Label instruction = new("", 1) { LineHeight = 1.3f };

    public NoticesScene()
    {
        cloudSave.Add(new Sprite("notice-cloud", PictureWidth, PictureHeight) { Y = 2.3f });
        cloudSave.Add(new Sprite("day-flood", 32, 6.5f) { Y = -5.75f });
        cloudSave.Add(water);
        headphone.AddAll(keyholeLight, new Sprite("notice-headphones", PictureWidth, PictureHeight), passerBy);
        headphone.Position = new(0.3f, 1.7f);
        AddAll(cloudSave, headphone, new VersionLabel(), cover, instruction);
    }

    public override Steps Play()
    {
        ShowInstruction(Texts.YouNeedToUse, Palette.Parchment, -5);
        Start(VisualEffect.DirectionalMoveLocal(cloudSave, new(0, 0.5f), 0.3f));
        // Only X changes, from 0.8 to -0.8. The water is a child of cloudSave, so this drift adds
        // to the movement of the whole picture.
        Start(VisualEffect.DirectionalMoveLocal(water, water.Position with { X = -0.8f }, 0.3f));
        yield return FadeIn();
        yield return Seconds(2);
        yield return FadeOut();
        cloudSave.IsHidden = true;
        headphone.IsHidden = false;
        ShowInstruction(Texts.PleaseUseHeadphonesFor, Palette.Gold, -6);
        Start(DarkenKeyhole());
        yield return FadeIn();
        yield return Seconds(1);
        yield return FadeOut();
    }

    void ShowInstruction(string text, Colour colour, float y)
    {
        (instruction.Text, instruction.Tint, instruction.Y) = (text, colour, y);
        // Must follow the new text, because the fitting size depends on it.
        instruction.ShrinkToFit(1, 25);
    }

    Coroutine FadeIn()
    {
        Start(VisualEffect.ChangeTextColor(instruction, Colour.Black, Colour.White, 0.5f));
        // Callers wait for the cover alone: the change of the text's colour is started beside it
        // and not returned.
        return Start(VisualEffect.ChangeAlphaElastic(cover, 1, 0, 0.05f));
    }

    Coroutine FadeOut()
    {
        Start(VisualEffect.ChangeTextColor(instruction, Colour.White, Colour.Black, 0.5f));
        return Start(VisualEffect.ChangeAlphaElastic(cover, 0, 1, 0.05f));
    }

    /// <summary>
    /// Started just before the fade-in. The footstep comes at 0.6 s, and at 0.6 + 1.4 = 2 s the
    /// light dims and the passer-by shows, for 0.2 s.
    /// </summary>
    Steps DarkenKeyhole()
    {
        yield return Seconds(0.6);
        SoundManager.PlaySound(SfxId.Footstep);                 // pans from one ear to the other
        yield return Seconds(1.4);
        keyholeLight.Alpha = 0.25f;
        passerBy.IsHidden = false;
        yield return Seconds(0.2);
        keyholeLight.Alpha = 1;
        passerBy.IsHidden = true;
    }
}
