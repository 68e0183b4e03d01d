namespace Tessary.VM;

/// <summary>Questions wait in line and are shown one at a time. Each ends with the script that asks it.</summary>
internal sealed partial class BlockRunner
{
    private readonly List<Question> questionList = [];
    private Question? currentQuestion;
    private IDisposable? currentQuestionAnswerBox;

    /// <summary>Null without a screen; questions then wait for <see cref="SubmitAnswer"/>.</summary>
    public IAnswerBoxes? AnswerBoxes { get; set; }

    /// <summary>The text of the question on screen; null when there is none.</summary>
    public string? CurrentQuestion => currentQuestion?.Text;

    /// <summary>Puts a question in line. Its script is to be paused until the answer resumes it.</summary>
    public void RunQuestion(RunningProcess asker, BlockSkeleton block, string question) => questionList.Add(new(asker, block, question));

    /// <summary>Takes the answer to the question on screen; its script goes on.</summary>
    public void SubmitAnswer(string text)
    {
        Answer = text;
        if (currentQuestion is not { } answered) return;
        CloseQuestion();
        RemoveBubble(answered);
        Interpreter.Resume(answered.Asker);
    }

    private void TickQuestion()
    {
        if (currentQuestion is { Asker.currentStatus: ProcessStatus.Stopped } former) AskAgainOrClose(former);
        if (currentQuestion is { Block.disabled: true } removed) Stop(removed.Asker.util.ProcessId); // the child has deleted the block
        if (currentQuestion != null || questionList.Count == 0) return;
        Question question = questionList[0];
        questionList.RemoveAt(0);
        currentQuestion = question;
        string prompt = ShowBubble(question) ? "" : question.Text;
        currentQuestionAnswerBox = AnswerBoxes?.CreateAnswerBox(prompt, SubmitAnswer);
    }

    /// <summary>False for the stage and hidden sprites, which have none.</summary>
    private static bool ShowBubble(Question question)
    {
        if (question.Target.isStage || !question.Target.visible) return false;
        question.Target.ShowTextBubble(Bubble.EBubbleType.Say, question.Text, -1, -1);
        question.Target.textBubble?.IsQuestion = true;
        return true;
    }

    /// <summary>Stops a run for good, and with it what it asks.</summary>
    /// <param name="mayAskAgain">A new run takes its place; until that has begun, the answer box stays.</param>
    private void Halt(RunningProcess process, bool mayAskAgain = false)
    {
        Interpreter.Stop(process, hardStop: true);
        questionList.RemoveAll(question => question.Asker == process);
        if (currentQuestion is not { } current || current.Asker != process) return;
        if (current.Target.textBubble is { IsQuestion: true }) RemoveBubble(current); // what the sprite has said since then stays
        if (!mayAskAgain) CloseQuestion();
    }

    /// <summary>Scripts may start each other anew many times a second. When the same is asked again, the child can write on.</summary>
    private void AskAgainOrClose(Question former)
    {
        if (FindProcess(former.Asker.util.ProcessId) is { } next && next.WaitingBlock == next.topBlock) return; // it has not begun
        if (questionList.Find(each => (each.Block, each.Target, each.Text) == (former.Block, former.Target, former.Text)) is { } same)
        {
            questionList.Remove(same);
            currentQuestion = same;
            ShowBubble(same);
        }
        else
        {
            CloseQuestion();
        }
    }

    private void CloseQuestion()
    {
        currentQuestion = null;
        currentQuestionAnswerBox?.Dispose();
        currentQuestionAnswerBox = null;
    }

    private static void RemoveBubble(Question question)
    {
        if (!question.Target.isStage) question.Target.RemoveTextBubble();
    }

    private sealed record Question(RunningProcess Asker, BlockSkeleton Block, string Text)
    {
        public RenderedTarget Target => Asker.util.Target;
    }
}
