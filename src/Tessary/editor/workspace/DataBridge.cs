namespace Tessary.Blockwork;

/// <summary>All that a workspace needs of the project: one target with the stage, seen from the editor.</summary>
internal partial interface DataBridge : IDisposable
{
    /// <summary>Null for a workspace without a target.</summary>
    IScriptTarget? GetTarget();

    bool IsStage();

    bool TeacherMode();

    /// <summary>The custom block that a disguised block type stands for; empty when the type is not disguised.</summary>
    string GetFakeOpcode(string opcode);

    string[]? GetCostumes();

    string[]? GetBackdrops();

    string[]? GetSounds();

    string[] GetAllTargetSpriteNames(bool includeCurTarget, bool includeStage);

    string[] GetChallengeGameTargetSpriteNames(bool includeCurTarget, bool includeStage);

    IVariableModel? GetVariableById(string? id);

    IVariableModel? GetVariable(string name, string type);

    /// <param name="useRegex">Leaves out names that are hidden from the child.</param>
    List<IVariableModel> GetVariablesOfType(string type, bool useRegex);

    List<IVariableModel> GetAllVariables();

    List<string> GetVariableTypes();

    /// <summary>Null when the name is refused; an existing variable of the name and type when there is one.</summary>
    IVariableModel? CreateVariable(
        string name, string type, bool isLocal, string? opt_id, bool isDefault, bool showConfirm, bool fromLoading);

    /// <summary>
    /// The variable that a pasted script means here. One that belongs to another sprite stays with it: this target gets its own.
    /// </summary>
    IVariableModel? GetVariableForPaste(string id, string name, string type);

    void RenameVariableById(string id, string newName);

    void DeleteVariableById(string id);

    void DeleteVariable(IVariableModel variable);

    IUIManager GetUIManager();

    void UpdateToolbox();
}

/// <summary>What the editor needs of a target.</summary>
internal interface IScriptTarget
{
    VM.Blocks? blocks { get; }

    /// <summary>The free comments. One on a block is kept with the block.</summary>
    Dictionary<string, VM.Comment> comments { get; }

    /// <summary>False for a clone.</summary>
    bool isOriginal { get; }

    /// <summary>The target's own variable of that name and type.</summary>
    IVariableModel? GetVariable(string name, string type);
}

/// <summary>What the block model needs of the screen around it.</summary>
internal interface IUIManager
{
    /// <summary>The project has unsaved changes.</summary>
    bool Sb3Changed { get; set; }

    /// <summary>While set, changes don't count as the child's: the screen itself is changing.</summary>
    bool preventToGreen { get; set; }

    /// <summary>The dialog that asks for names; null while there is no screen.</summary>
    ICreateVariablePanel? CreateVariablePanel { get; }

    /// <param name="bothButtons">False: there is only an OK button.</param>
    void ShowConfirm(string text, bool bothButtons, Action? confirmAction);

    /// <summary>Points the child to the button with which work is handed in.</summary>
    void ShowSubmitGuide();

    void LanguageChange(Core.Locale.LocaleLanguage language);
}

/// <summary>The dialog in which variables, lists, messages and custom blocks are made and renamed.</summary>
internal interface ICreateVariablePanel
{
    enum PanelType
    {
        Variable,
        List,
        Block,
        EditVariable,
        EditList,
        Broadcast,
    }

    /// <summary>Gets the text that the user confirmed and whether it is for this sprite only.</summary>
    Action<string, bool>? ClickOkCallBack { get; set; }

    /// <param name="data">The present name; for a block, its mutation in an "xml" element.</param>
    void ShowPanel(PanelType panelType, string data);
}

/// <summary>A palette of blocks.</summary>
internal interface IFlyout
{
    WorkspaceSVG workspace { get; }
}
