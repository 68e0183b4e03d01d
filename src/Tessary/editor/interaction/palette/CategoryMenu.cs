using System.Xml;
using SkiaSharp;
using Tessary.Core;
using Toolkit;
using static Tessary.Core.Locale;

namespace Tessary.Blockwork;

/// <summary>What the tab of a category shows.</summary>
/// <param name="category">The category's id.</param>
internal readonly record struct CategoryMenuData(string name, string category, SKColorF color, Picture? sprite);

/// <summary>The categories of the palette that the white list lets through.</summary>
internal sealed class CategoryMenu(Toolbox parent, LocaleLanguage language) : IDisposable
{
    private bool _isPopulated;

    public Toolbox parent { get; } = parent;

    public List<Category> categories { get; } = [];

    public LocaleLanguage language { get; set; } = language;

    /// <summary>Without a tree the categories stay as they are.</summary>
    public void Populate(XmlNode? tree)
    {
        if (tree == null) return;
        Dispose();
        _isPopulated = true;
        foreach (XmlNode child in tree.ChildNodes)
        {
            if (!child.Name.Equals("category", StringComparison.OrdinalIgnoreCase)) continue;
            if (parent.whiteList.TryGetValue(XmlUtil.GetAttribute(child, "id") ?? "", out HashSet<string>? allowed))
                categories.Add(new Category(this, child, language, allowed, parent.whiteListXml));
        }
    }

    /// <summary>Null before the first <see cref="Populate"/>.</summary>
    public List<CategoryMenuData>? GetMenuDataForUI() => _isPopulated ? categories.ConvertAll(TabOf) : null;

    public void Dispose()
    {
        foreach (Category category in categories) category.Dispose();
        categories.Clear();
    }

    private static CategoryMenuData TabOf(Category category) =>
        new(category.name, category.id, category.color,
            string.IsNullOrEmpty(category.iconURL) ? null : AssetLoad.LoadSprite(category.iconURL));
}
