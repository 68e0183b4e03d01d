/*
 * Shows the folders and files of one folder at a time and delivers a single path through Answer.
 * Enter fills the list, Select copies an entry's name into the name field, and Accept reads only
 * that field, so typing and clicking take the same path. Accept then opens a folder, reports a
 * problem, or completes the answer. Taking the dialog off the screen in any other way completes it
 * with null.
 */
using Engine;
using Tessary.Blockwork;
using Tessary.Core;
using Tessary.OVGUI;
using Toolkit;

namespace Tessary.IDEGUI;

/// <summary>
/// A plain dialog that chooses one file. The name field keeps the keyboard: arrows move in the list, Enter takes what the field says,
/// which may be a whole path or "..", and Escape cancels.
/// </summary>
internal sealed class FileDialogView : VisualElement
{
    private const float RowHeight = 44;

    /// <summary>
    /// Completed once; later attempts are ignored. Continuations run asynchronously, so the waiting
    /// code does not run inside Accept before the dialog is gone.
    /// </summary>
    private readonly TaskCompletionSource<string?> _answer = new(TaskCreationOptions.RunContinuationsAsynchronously);
    /// <summary>
    /// Without the leading dot, which Accept puts in itself.
    /// </summary>
    private readonly string[] _extensions;
    private readonly bool _isSaving;
    private readonly ListView _list;
    private readonly StrongerTextField _nameField;
    private List<FolderEntry> _entries = [];
    /// <summary>
    /// Without a trailing separator, except at a root. On Windows it is empty above the drives.
    /// </summary>
    private string _folder = "";
    /// <summary>
    /// What the user typed for saving, kept while the field shows an entry's name. Stays empty when
    /// opening.
    /// </summary>
    private string _newName;
    /// <summary>
    /// -1 while no entry is selected; the field then holds the user's own text.
    /// </summary>
    private int _selected = -1;

    /// <param name="newName">The name that is offered for saving; null to choose a file that exists.</param>
    public FileDialogView(IReadOnlyList<FileFilter> filters, string folder, string? newName)
    {
        _extensions = [.. filters.SelectMany(filter => filter.Extensions)];
        (_isSaving, _newName) = (newName is not null, newName ?? "");
        DialogShade.Register(this);
        this.AddStyleSheet(AssetLoad.LoadStyleSheet("FileDialog"));
        this.AddDocument("FileDialog");

        Phrase verb = _isSaving ? Texts.SaveFile : Texts.OpenFile;
        this.Required<Label>("Heading").text = filters.Count > 0 ? filters[0].Name : Text(verb);
        this.Required<Label>("NameLabel").text = Text(Texts.FileName);
        Bind("CloseBtn", RemoveFromHierarchy);
        Bind("CancelBtn", RemoveFromHierarchy).SetText(Text(Texts.Cancel));
        Bind("OkBtn", Accept).SetText(Text(verb));
        Bind("UpBtn", GoUp);
        Bind("HomeBtn", () => Enter(ProgramFolders.Documents));
        this.Required("UpBtn").SetHint(Texts.Hints.FolderUp);
        this.Required("HomeBtn").SetHint(Texts.Hints.HomeFolder);
        _nameField = this.Required<StrongerTextField>("Name");
        _list = this.Required<ListView>("Files");
        (_list.fixedItemHeight, _list.makeItem, _list.bindItem) = (RowHeight, MakeRow, BindRow);
        // Needs the name field and the list, so it must follow their lookup.
        Enter(folder);

        // Trickling down lets the dialog see keys before the text field does, which would
        // otherwise use arrows and Enter itself.
        RegisterCallback<KeyDownEvent>(OnKeyDown, TrickleDown.TrickleDown);
        RegisterCallback<PointerUpEvent>(_ => _nameField.textInput.Focus(), TrickleDown.TrickleDown);
        // Escape, Cancel and Close only remove the dialog. This turns each removal into an answer,
        // without which the caller would wait for ever.
        RegisterCallback<DetachFromPanelEvent>(_ => _answer.TrySetResult(null));
        schedule.Execute(_nameField.SuperFocus);
    }

    /// <summary>The chosen path; null when the user cancelled.</summary>
    public Task<string?> Answer => _answer.Task;

    private static string Text(Phrase phrase) => phrase.In(VEStaticData.LocaleLanguage);

    private StrongerButton Bind(string name, Action clicked)
    {
        var button = this.Required<StrongerButton>(name);
        button.ClickCallBack = clicked;
        return button;
    }

    private VisualElement MakeRow()
    {
        var row = new Row();
        // Reads the index at the click, because the list can bind the same row to another entry.
        row.RegisterCallback<ClickEvent>(e => OnRowClicked(row.Index, e.clickCount));
        return row;
    }

    private void BindRow(VisualElement element, int index) => ((Row)element).Show(index, _entries[index], index == _selected);

    private void OnRowClicked(int index, int clickCount)
    {
        // The first click of two may have opened a folder; the second is not meant for what lies there.
        bool isAgain = clickCount > 1;
        // Row 3 is a folder: the first click enters it and resets _selected to -1, so the second
        // stops here. Were it a file, _selected would be 3 and the second click would accept it.
        if (isAgain && index != _selected) return;
        Select(index);
        if (isAgain || _entries[index].IsFolder) Accept();
    }

    private void Select(int index)
    {
        // Clamp would throw on an empty list, as its upper bound would be -1.
        if (_entries.Count == 0) return;
        if (_isSaving && _selected < 0) _newName = _nameField.text; // it comes back in the next folder
        // With five entries, Down on the last asks for 5 and stays at 4. With none selected, Down
        // gives 0, and Up asks for -2 and also gives 0.
        _selected = Math.Clamp(index, 0, _entries.Count - 1);
        _list.RefreshItems();
        _list.ScrollToItem(_selected);
        ShowName(_entries[_selected].Name);
    }

    private void GoUp()
    {
        if (_isSaving && _selected < 0) _newName = _nameField.text;
        // GetDirectoryName returns null at a root. Windows then goes on to the empty path;
        // elsewhere the folder stays as it is.
        Enter(Path.GetDirectoryName(_folder) ?? (OperatingSystem.IsWindows() ? "" : _folder));
    }

    private void Enter(string folder)
    {
        // With the separator left on, GetDirectoryName would turn "/a/b/" into "/a/b", and GoUp
        // would seem to do nothing.
        _folder = Path.TrimEndingDirectorySeparator(folder);
        // Null means that the folder could not be listed, which gets another hint than an empty
        // one.
        var entries = FolderEntry.List(_folder, _extensions);
        (_entries, _selected) = (entries ?? [], -1);
        _list.itemsSource = _entries;
        _list.scrollOffset = default;
        this.Required<Label>("Folder").text = _folder;
        Phrase whenEmpty = _isSaving ? Texts.NothingSavedHere : Texts.FolderIsEmpty;
        Phrase hint = entries is null ? Texts.FolderIsClosed : whenEmpty;
        this.Required<Label>("EmptyHint").text = _entries.Count > 0 ? "" : Text(hint);
        ShowName(_newName);
    }

    private void ShowName(string name)
    {
        // Set without notifying, and selected whole so that typing replaces it.
        _nameField.SetValueWithoutNotify(name);
        _nameField.SelectAll();
        this.Required<Label>("Problem").text = "";
    }

    private void Accept()
    {
        string name = _nameField.text.Trim();
        // GetFullPath throws on a null character.
        if (name.Length == 0 || name.Contains('\0')) return;
        // A whole path replaces the folder, and ".." is resolved: in "/home/a" it gives "/home",
        // which is then entered.
        string path = Path.GetFullPath(Path.Combine(_folder, name));
        // Opening tries the name as typed, then with each extension: "cat" with png and svg tries
        // "cat", "cat.png", "cat.svg". Saving takes the path unchanged.
        string? chosen = _isSaving
            ? path
            : _extensions.Select(extension => $"{path}.{extension}").Prepend(path).FirstOrDefault(File.Exists);
        // Folders come first, so a folder "cat" is entered even if "cat.png" lies beside it.
        if (Directory.Exists(path))
        {
            Enter(path);
        }
        else if (chosen is null || !Directory.Exists(Path.GetDirectoryName(chosen)))
        {
            this.Required<Label>("Problem").text = Text(_isSaving ? Texts.NoSuchFolder : Texts.NoSuchFile);
        }
        else
        {
            // Must come before the removal, whose detach callback would otherwise answer null.
            _answer.TrySetResult(chosen);
            RemoveFromHierarchy();
        }
    }

    private void OnKeyDown(KeyDownEvent e)
    {
        if (_nameField.textInput.editor.IsComposing) return; // those keys belong to the input method
        switch (e.keyCode)
        {
            case Key.Escape: RemoveFromHierarchy(); break;
            case Key.Return or Key.KeypadEnter: Accept(); break;
            // Has to stand before the plain Up case, which would also match.
            case Key.Up when e.altKey: GoUp(); break;
            case Key.Up: Select(_selected - 1); break;
            case Key.Down: Select(_selected + 1); break;
            case Key.Tab: break; // would lead to the screen behind the dialog
            // Other keys go on to the name field untouched.
            default: return;
        }
        e.StopPropagation();
        e.PreventDefault();
    }

    private sealed class Row : VisualElement
    {
        /// <summary>
        /// Ignored by the pointer, like the icon, so that clicks land on the row.
        /// </summary>
        private readonly Label _name = new() { pickingMode = PickingMode.Ignore };

        public Row()
        {
            AddToClassList("file-row");
            Add(new VisualElement { name = "Icon", pickingMode = PickingMode.Ignore });
            Add(_name);
        }

        public int Index { get; private set; }

        public void Show(int index, FolderEntry entry, bool isSelected)
        {
            (Index, _name.text) = (index, entry.Name);
            EnableInClassList("folder", entry.IsFolder);
            EnableInClassList("selected", isSelected);
        }
    }
}
