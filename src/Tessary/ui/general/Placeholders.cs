/*
 * Declares element types that add nothing to their base, so what tells them apart is their type.
 * Most derive straight from VisualElement, and some pop-ups through Popover. Inside this namespace
 * these names win over types of the same name from the Toolkit import, so Button or Image here
 * means the empty class.
 */
using Toolkit;

namespace Tessary.OpenUI;

// Plain elements under the names of common widgets, for style sheets to select and for widgets to derive from.

// Controls
[MarkupName(null)] internal class Button : VisualElement;
[MarkupName(null)] internal class CheckBox : VisualElement;
[MarkupName(null)] internal class CheckBoxGroup : VisualElement;
[MarkupName(null)] internal class Combo : VisualElement;
[MarkupName(null)] internal class Counter : VisualElement;
[MarkupName(null)] internal class FieldSet : VisualElement;
[MarkupName(null)] internal class FormInput : VisualElement;
[MarkupName(null)] internal class IconButton : VisualElement;
[MarkupName(null)] internal class Image : VisualElement;
[MarkupName(null)] internal class ImageButton : VisualElement;
[MarkupName(null)] internal class InputArea : VisualElement;
[MarkupName(null)] internal class InputBox : VisualElement;
[MarkupName(null)] internal class ProgressBar : VisualElement;
[MarkupName(null)] internal class Radio : VisualElement;
/// <summary>
/// Doesn't keep its members exclusive; BaseToggleGroup is the class that turns the others off.
/// </summary>
[MarkupName(null)] internal class RadioGroup : VisualElement;
[MarkupName(null)] internal class Scroller : VisualElement;
[MarkupName(null)] internal class Search : VisualElement;
[MarkupName(null)] internal class SegmentedButton : VisualElement;
[MarkupName(null)] internal class Select : VisualElement;
/// <summary>
/// Has no handle or value; BaseSlider is the one that works.
/// </summary>
[MarkupName(null)] internal class Slider : VisualElement;
[MarkupName(null)] internal class SuggestList : VisualElement;
[MarkupName(null)] internal class SwitchButton : VisualElement;
[MarkupName(null)] internal class ToggleButton : VisualElement;

// Dialogs
[MarkupName(null)] internal class AlertDialog : VisualElement;
[MarkupName(null)] internal class ConfirmDialog : VisualElement;
/// <summary>
/// The other dialogs here don't derive from it, so a member added to it doesn't reach them.
/// </summary>
[MarkupName(null)] internal class Dialog : VisualElement;
[MarkupName(null)] internal class Hint : VisualElement;
[MarkupName(null)] internal class ListDialog : VisualElement;
[MarkupName(null)] internal class MultiChoiceDialog : VisualElement;
[MarkupName(null)] internal class PromptDialog : VisualElement;

// Menus and bars
[MarkupName(null)] internal class ActionMenu : VisualElement;
[MarkupName(null)] internal class ContextMenu : VisualElement;
[MarkupName(null)] internal class DropDownMenu : VisualElement;
[MarkupName(null)] internal class Menu : VisualElement;
[MarkupName(null)] internal class SideBar : VisualElement;
[MarkupName(null)] internal class SideMenu : VisualElement;
[MarkupName(null)] internal class SubMenu : VisualElement;
[MarkupName(null)] internal class Toolbar : VisualElement;

// Pop-ups
[MarkupName(null)] internal class Banner : Popover;
[MarkupName(null)] internal class Notice : Popover;
/// <summary>
/// The base of Banner, Notice, Snackbars, Toast and Tooltip, so a change here reaches those five.
/// </summary>
[MarkupName(null)] internal class Popover : VisualElement;
/// <summary>
/// Stands apart from Popover and shares nothing with it but VisualElement.
/// </summary>
[MarkupName(null)] internal class Popup : VisualElement;
[MarkupName(null)] internal class Snackbars : Popover;
[MarkupName(null)] internal class Toast : Popover;
[MarkupName(null)] internal class Tooltip : Popover;

// Containers
[MarkupName(null)] internal class NavBar : VisualElement;
/// <summary>
/// Recycles nothing itself; BaseListView does that.
/// </summary>
[MarkupName(null)] internal class RecycleView : VisualElement;
/// <summary>
/// Doesn't scroll; BaseScrollView holds that behaviour.
/// </summary>
[MarkupName(null)] internal class ScrollView : VisualElement;
[MarkupName(null)] internal class TabView : VisualElement;
[MarkupName(null)] internal class TreeView : VisualElement;
