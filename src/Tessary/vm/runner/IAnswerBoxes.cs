namespace Tessary.VM;

/// <summary>Where questions are answered.</summary>
internal interface IAnswerBoxes
{
    /// <summary>Opens an answer box on the stage. Closing the returned box takes it off the screen without an answer.</summary>
    /// <param name="prompt">Empty when a sprite asks in a bubble of its own.</param>
    IDisposable CreateAnswerBox(string prompt, Action<string> submitAnswer);
}
