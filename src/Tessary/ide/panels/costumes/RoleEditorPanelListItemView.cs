/*
 * Shows one item of the current sprite in a row that can be given another item later. Join must
 * come first, because the context and the callbacks come from the list; after that, SetItem fills
 * the row as often as needed. Button clicks and touches go to the list's callbacks, mostly with
 * the row's present index, while a typed name goes straight to the sprite held in _sprite.
 * Presses, lifts and moves of a mouse are left out of the row's own pointer handling.
 */
using Engine;
using Tessary.Blockwork;
using Tessary.Core;
using Tessary.OVGUI;
using Tessary.Projects;
using Tessary.Scenes;
using Tessary.VM;
using Toolkit;
using static Tessary.Blockwork.LanguageConfig;
using static Tessary.IDEGUI.RoleEditorPanelView;

namespace Tessary.IDEGUI;

/// <summary>One costume or sound: its number, picture and name, and three buttons.</summary>
internal sealed class RoleEditorPanelListItemView : LocInteractableElement, ISelectable
{
    private const string highlightUssClassName = "role-list-item-view__highlight";
    private const string audioPauseUssName = "AudioPause";

    private RoleEditorPanelListView _list = null!; // since Join
    private Sprite? _sprite; // a typed name goes to this sprite's item, whatever is current by then
    /// <summary>
    /// The name by which Rename finds the item again, since the item's place may have changed after
    /// the row was filled.
    /// </summary>
    private string _itemName = "";
    /// <summary>
    /// True from a touch or pen press on the row until the pointer is lifted or leaves the row.
    /// </summary>
    private bool isPointerDown;

    public int index { get; private set; }

    public ItemType curItemType { get; private set; }

    public ConservativeTextField textField { get; } = new(focusWhenUp: true) { maxLength = VEStaticData.MAX_NAME_COUNT };

    /// <summary>
    /// Can't be used before Join, as _list is null until then.
    /// </summary>
    private Context context => _list.context;

    private VisualElement icon => field ??= this.Required("Icon");

    /// <summary>Called once, when the list has made the row.</summary>
    public void Join(RoleEditorPanelListView list)
    {
        _list = list;
        textField.AddToClassList("EditorPanelTextField");
        this.Required("Left").Add(textField);
        RegisterEvent();
    }

    public void SetItem(int index, CostumeData data)
    {
        SetItem(index, ItemType.Costume, data.name);
        icon.SetImage(data.NormalTex);
        Button("RightBtnOfPose").Display(_list.costumeShowDeleteBtn);
    }

    public void SetItem(int index, SoundData data)
    {
        SetItem(index, ItemType.Sound, data.name);
        icon.SetImage(AssetLoad.LoadSprite(VEStaticData.ROLE_PANEL_SOUND_ICON_PATH));
        // The row may have shown another sound before, so its play state is set again from the
        // list's PlayingIndex.
        ChangePlayBtnState(index == _list.PlayingIndex);
    }

    /// <summary>Shows a name that the item was given elsewhere.</summary>
    public void ShowName(string name) => textField.SetValueWithoutNotify(_itemName = name);

    public void SetBtns()
    {
        this.Required("PoseStateBtns").Display(curItemType == ItemType.Costume);
        this.Required("AudioStateBtns").Display(curItemType == ItemType.Sound);
        EnableInClassList("SoundItem", curItemType == ItemType.Sound);
    }

    /// <summary>
    /// Null when the row's background is not an ImagePicture.
    /// </summary>
    public Texture? GetItemIcon() => (icon.style.backgroundImage as ImagePicture)?.texture;

    public void Select() => AddToClassList(highlightUssClassName);

    public void Unselect() => RemoveFromClassList(highlightUssClassName);

    public void ChangePlayBtnState(bool play)
    {
        EnableInClassList(audioPauseUssName, play);
        Button("LeftBtnOfAudio").SetText(context.Text(play ? LanguageId.stop : LanguageId.play));
    }

    /// <summary>
    /// Needs _list, so Join stores the list before calling this. The handlers read index at the
    /// time of the click, so they stay right after SetItem has given the row another item.
    /// </summary>
    public override void RegisterEvent()
    {
        base.RegisterEvent();
        LongPressedCallBack = _list.LongPressedCallBack;
        RegisterCallback<PointerLeaveEvent>(OnPointerLeave);
        RegisterCallback<PointerOverEvent>(OnPointerOver);
        RegisterCallback<DetachFromPanelEvent>(_ => Dispose());
        // Focusing the name field is reported like a lifted pointer on the row. There is no
        // pointer event to hand on, so the callback must accept null.
        textField.FocusCallBack = () => _list.PointerUpCallBack?.Invoke(null, index);
        textField.RegisterCallback<ChangeEvent<string>>(e => Rename(e.newValue.Trim()));
        textField.RegisterCallback<PointerDownEvent>(e => e.StopPropagation()); // choosing letters is no long press

        Bind("LeftBtnOfPose", context.Text(LanguageId.paintCopy), () => _list.OnClickCopyCallBack?.Invoke(index));
        Bind("MidBtnOfPose", context.Text(Texts.EditItem), () => _list.OnClickDrawCallBack?.Invoke(index));
        Bind("RightBtnOfPose", context.Text(LanguageId.paintDelete), () => _list.OnClickDeleteImageCallBack?.Invoke(index));
        Bind("LeftBtnOfAudio", context.Text(LanguageId.play), () => _list.OnClickPlayCallBack?.Invoke(this));
        Button("LeftBtnOfAudio").togglesOnClick = true;
        Bind("MidBtnOfAudio", context.Text(Texts.EditItem), () => _list.OnClickEditorCallBack?.Invoke(index));
        Bind("RightBtnOfAudio", context.Text(LanguageId.paintDelete), () => _list.OnClickDeleteSoundCallBack?.Invoke(index));
    }

    protected override void PointerDown(PointerDownEvent e)
    {
        // Returns before the base class sees the event, so a mouse press starts nothing in the
        // base handler either.
        if (e.pointerType == PointerType.Mouse) return;
        base.PointerDown(e);
        isPointerDown = true;
        _list.PointerDownCallBack?.Invoke(e, index);
    }

    protected override void PointerUp(PointerUpEvent e)
    {
        if (e.pointerType == PointerType.Mouse) return;
        base.PointerUp(e);
        // A press that began elsewhere, or that left the row in between, has no flag set and is
        // not reported as a lift.
        if (!isPointerDown) return;
        isPointerDown = false;
        _list.PointerUpCallBack?.Invoke(e, index);
    }

    private StrongerButton Button(string name) => this.Required<StrongerButton>(name);

    private void Bind(string name, string caption, Action click)
    {
        Button(name).SetText(caption);
        Button(name).ClickCallBack = click;
    }

    /// <summary>
    /// The order matters: the edit is ended first, then index, type and sprite change together, and
    /// only then are the name and the buttons shown, since SetBtns reads the new type.
    /// </summary>
    private void SetItem(int index, ItemType type, string name)
    {
        if (textField.IsBeingEdited()) textField.SuperBlur(); // stores the typed name while the row still shows its item
        (this.index, curItemType, _sprite) = (index, type, context.targetManager.CurrentTarget?.Sprite);
        this.Required<LocLabel>("Index").SetText($"{index + 1}");
        ShowName(name);
        SetBtns();
    }

    /// <summary>
    /// Looks the item up by the name last shown and passes its present place to the sprite. If the
    /// sprite or the item is gone, or the name is empty, the old name is put back; a name of
    /// nothing but spaces arrives here trimmed to length 0. Otherwise the row shows the name that
    /// the sprite returns, which may differ from the typed one.
    /// </summary>
    private void Rename(string name)
    {
        int place = curItemType == ItemType.Sound
            ? _sprite?.sounds.FindIndex(sound => sound.name == _itemName) ?? -1
            : _sprite?.getCostumes().FindIndex(costume => costume.name == _itemName) ?? -1;
        if (_sprite == null || place < 0 || name.Length == 0) ShowName(_itemName);
        else ShowName(curItemType == ItemType.Sound ? _sprite.SetSoundsName(place, name) : _sprite.SetCostumesName(place, name));
    }

    private void OnPointerLeave(PointerLeaveEvent e)
    {
        // Clearing the flag makes the later lift go unreported, so sliding off the row cancels the
        // press.
        isPointerDown = false;
        Reset();
    }

    private void OnPointerOver(PointerOverEvent e)
    {
        // Passes on touch and pen moves onto the row, with the index of the row that the pointer
        // has reached.
        if (e.pointerType != PointerType.Mouse) _list.PointerOverCallBack?.Invoke(e, index);
    }
}
