using System.Xml;
using Tessary.Blockwork;
using Tessary.Scenes;
using Toolkit;

namespace Tessary.IDEGUI;

/// <summary>A row of buttons, each of which greys or allows a whole category.</summary>
internal sealed class WhiteListToolbarView : VisualElement
{
    public Context context { get => field ?? throw new InvalidOperationException("The toolbar has not been initialised."); private set; }

    public List<CategoryToggle> toggles { get; } = [];

    public void Init(Context context) => this.context = context;

    /// <param name="onToggleValueChange">Gets the category's id, and true when it was switched off.</param>
    public void Show(List<XmlElement> categories, Action<string, bool> onToggleValueChange)
    {
        foreach (CategoryToggle old in toggles) old.toggle.RemoveFromHierarchy();
        toggles.Clear();
        foreach (XmlElement category in categories)
        {
            string caption = Msg.Get(context.currentLanguage, category.GetAttribute("name")) ?? "";
            var toggle = new CategoryToggle(category.GetAttribute("id"), caption) { OnValueChange = onToggleValueChange };
            toggles.Add(toggle);
            Add(toggle.toggle);
        }
    }

    /// <param name="isOffered">Whether the lesson has blocks of a category.</param>
    public void Follow(Predicate<string> isOffered) => toggles.ForEach(toggle => toggle.value = isOffered(toggle.categoryId));
}
