namespace VellowMere;

/// <summary>Shows "Loading..." until a task is done, also while the game is paused. If the task fails, shows its error instead.</summary>
public class LoadingBox : MsgBox
{
    public LoadingBox() : base(Texts.Loading, "", "", escapeAnswer: 1)
    {
        RealTime = true;
    }

    public Coroutine WaitFor(Task work) => Start(WaitSteps(work));

    Steps WaitSteps(Task work)
    {
        do yield return RealSeconds(0.5);                       // long enough to be read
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
