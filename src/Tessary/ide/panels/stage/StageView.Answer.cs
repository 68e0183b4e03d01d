using Tessary.VM;
using Toolkit;

namespace Tessary.IDEGUI;

internal sealed partial class StageView : IAnswerBoxes
{
    private AnswerView? answerBox;

    /// <summary>Opens the box for an answer at the foot of the stage.</summary>
    /// <param name="question">Empty when a sprite asks it.</param>
    public AnswerView CreateAnswerBox(string question)
    {
        answerBox = new AnswerView { HideCallback = OnAnswerHide };
        answerBox.style.position = Position.Absolute;
        answerBox.ShowTitle(question);
        UpdateWhenChangeFullMode();
        StagePanel.Add(answerBox);
        answerBox.BeginAnswer();
        return answerBox;
    }

    IDisposable IAnswerBoxes.CreateAnswerBox(string prompt, Action<string> submitAnswer)
    {
        AnswerView box = CreateAnswerBox(prompt);
        box.SubmitAnswerCallBack = submitAnswer;
        return box;
    }

    private void OnAnswerHide() => answerBox = null;

    /// <summary>Who presses a sprite or a monitor still means to answer, unless the game is played with keys.</summary>
    private void ReturnToAnswer()
    {
        if (answerBox is { } box && panel?.focusedElement == null && !context.targetManager.targets.Exists(ReadsKeys)) box.GoOn();
    }

    private static bool ReadsKeys(RenderedTarget target) =>
        target.blocks?.blocks.Values.Any(block => block.Opcode is "event_whenkeypressed" or "sensing_keypressed") == true;
}
