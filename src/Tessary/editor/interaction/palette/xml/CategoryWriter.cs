using System.Globalization;
using System.Text;
using Tessary.VM;
using static Tessary.Core.Locale;
using static Tessary.VM.XmlEscape;

namespace Tessary.Blockwork;

/// <summary>
/// Writes the categories of the palette as XML: either as one target is offered them, or with every block that a teacher can
/// allow. It reads only plain data of the target, so it may run on any thread.
/// </summary>
internal sealed partial class CategoryWriter
{
    private readonly StringBuilder _xml = new();
    private readonly Target _target;
    private readonly LocaleLanguage _language;
    private readonly bool _listsEverything;
    private readonly bool _hasGridBlocks;

    private CategoryWriter(Target target, LocaleLanguage language, bool listsEverything, bool hasGridBlocks)
    {
        _target = target;
        _language = language;
        _listsEverything = listsEverything;
        _hasGridBlocks = hasGridBlocks;
    }

    private bool ForSprite => _listsEverything || !_target.isStage;

    private bool ForStage => _listsEverything || _target.isStage;

    public static CategoryWriter ForPalette(Target target, LocaleLanguage language) =>
        new(target, language, listsEverything: false, target.context?.targetManager?.Stage is { IsChessboardMode: true });

    public static CategoryWriter ForWhiteList(Target target, LocaleLanguage language, bool isChallengeMode) =>
        new(target, language, listsEverything: true, isChallengeMode);

    private static Shadow Number(string input, double value) => Number(input, value, "math_number");

    private static Shadow Number(string input, double value, string type) =>
        new(input, type, "NUM", value.ToString(CultureInfo.InvariantCulture));

    private static Shadow Empty(string input) => new(input, "math_number", "NUM");

    private static Shadow Text(string input, string text) => new(input, "text", "TEXT", text);

    private static Shadow Menu(string input, string type) => new(input, type);

    private Shadow Text(string input, Msg.Message message) => Text(input, Msg.Text(_language, message));

    private void Open(PaletteCategory category)
    {
        _xml.Clear().Append($"<category name='{category.Name}' {category.Attributes}");
        _xml.Append(category.Icon == null ? ">" : $" iconURI='{category.Icon}'>");
    }

    private string Close() => _xml.Append("</category>").ToString();

    private void Gap() => _xml.Append(MakeToolboxXML.blockSeparator);

    private void LastGap()
    {
        if (!_listsEverything) _xml.Append(MakeToolboxXML.categorySeparator);
    }

    private void Label(Msg.Message message) => _xml.Append($"<label text='{xmlEscape(Msg.Text(_language, message))}'></label>");

    private void Blocks(params ReadOnlySpan<string> types)
    {
        foreach (string type in types) Block(type);
    }

    /// <summary>The block has the id of the monitor that its check box shows.</summary>
    private void Monitored(string type) => Block(type, MonitorManager.monitorBlockInfo[type](_target.id));

    private void Block(string type, params ReadOnlySpan<Shadow> inputs) => Block(type, null, inputs);

    /// <param name="id">Makes it the same block in every rebuild of the palette.</param>
    private void Block(string type, string? id, params ReadOnlySpan<Shadow> inputs)
    {
        OpenTag("block", type, id);
        foreach (Shadow shadow in inputs)
        {
            _xml.Append($"<value name='{shadow.Input}'>");
            OpenTag("shadow", shadow.Type, shadow.Id);
            if (shadow.Field != null) _xml.Append($"<field name='{shadow.Field}'>{xmlEscape(shadow.Value)}</field>");
            _xml.Append("</shadow></value>");
        }

        _xml.Append("</block>");
    }

    private void OpenTag(string tag, string type, string? id)
    {
        _xml.Append($"<{tag} type='{(_listsEverything ? type : _target.GetFakeOpcodeForToolbox(type))}'");
        _xml.Append(id == null ? ">" : $" id='{xmlEscape(id)}'>");
    }

    /// <summary>What fills an input of a block. Without a field the shadow keeps the default of its type.</summary>
    private readonly record struct Shadow(string Input, string Type, string? Field = null, string Value = "", string? Id = null);
}
