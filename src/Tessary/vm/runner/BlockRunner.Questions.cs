namespace Tessary.VM;

/// <summary>Questions wait in line and are shown one at a time.</summary>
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
    public void RunQuestion(BlockUtility util, string question) => questionList.Add(new(util.Target, util.ProcessId, question));

    /// <summary>Takes the answer to the question on screen; its script goes on.</summary>
    public void SubmitAnswer(string text)
    {
        Answer = text;
        if (currentQuestion is not { } answered) return;
        currentQuestion = null;
        currentQuestionAnswerBox?.Dispose();
        currentQuestionAnswerBox = null;
        if (!answered.Target.isStage) answered.Target.RemoveTextBubble();
        if (processDB.TryGetValue(answered.Asker, out RunningProcess? process)) Interpreter.Resume(process);
    }

    private void TickQuestion()
    {
        if (currentQuestion != null || questionList.Count == 0) return;
        Question question = questionList[0];
        questionList.RemoveAt(0);
        currentQuestion = question;
        bool asksItself = !question.Target.isStage && question.Target.visible;
        if (asksItself) question.Target.ShowTextBubble(Bubble.EBubbleType.Say, question.Text, -1, -1);
        currentQuestionAnswerBox = AnswerBoxes?.CreateAnswerBox(asksItself ? "" : question.Text, SubmitAnswer);
    }

    /// <param name="target">Null for the questions of all.</param>
    private void DropQuestions(RenderedTarget? target)
    {
        questionList.RemoveAll(question => target == null || question.Target == target);
        if (currentQuestion is not { } current || (target != null && current.Target != target)) return;
        currentQuestion = null;
        currentQuestionAnswerBox?.Dispose();
        currentQuestionAnswerBox = null;
        current.Target.RemoveTextBubble();
    }

    private sealed record Question(RenderedTarget Target, ProcessId Asker, string Text);
}
