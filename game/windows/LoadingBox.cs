namespace VellowMere;

/// <summary>"Loading..." as long as some work goes on, also in the pause. If it fails, the box says why and stays until the player has read it.</summary>
public class LoadingBox : MsgBox
{
    public LoadingBox() : base(Texts.Loading, "", "", escape: 1)
    {
        RealTime = true;
    }

    public Coroutine WaitFor(Task work) => Start(Waiting(work));

    Steps Waiting(Task work)
    {
        do yield return RealSeconds(0.5);       // long enough to be read, however fast the work is
        while (!work.IsCompleted);
        if (work.IsFaulted)
        {
            Text = $"<size=70>{work.Exception.InnerException!.Message}</size>";
            Buttons[1].Text = Texts.Back;
            Buttons[1].IsHidden = false;
            yield return Ask();
        }
        Destroy();
    }
}
