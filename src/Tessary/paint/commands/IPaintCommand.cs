namespace Tessary.ZedavuzPaint;

/// <summary>One step of the history. It is made after its change, so it is first executed when it is redone.</summary>
internal interface IPaintCommand
{
    /// <summary>The mode in which the step was made.</summary>
    PaintMode paintMode { get; }

    /// <summary>The tool that was current; undoing and redoing go back to it.</summary>
    int paintTool { get; }

    /// <summary>It stands for one entry of the paper's own history.</summary>
    bool IsBitmapCommand { get; }

    bool IsSwitchModeCommand { get; }

    void Execute(PaintEditor context);

    void UnExecute(PaintEditor context);
}
