/*
 * Checks the XML from which the palette is filled and the XML of the blocks that a teacher can
 * choose from. The constructor loads the default project before each test, and Dispose puts the
 * static proxy state back, as some tests change IDEProxy.Mode. Several checks go through Outline,
 * which turns one category into a line of short names; another builds real blocks from the XML in
 * a workspace.
 */
using System.Xml.Linq;
using Tessary.Blockwork;
using Tessary.Proxy;
using Tessary.Scenes;
using Tessary.Tests.Blocks;
using Tessary.Tests.Hosts;
using Tessary.Tests.Projects;
using Tessary.VM;
using static Tessary.Core.Locale;

namespace Tessary.Tests.Editor;

[Collection(EditorCollection.Name)]
public sealed class PaletteXmlTests : IDisposable
{
    private readonly TestScene _scene = new();

    public PaletteXmlTests() => _scene.Await(ProjectLoader.LoadDefaultProject(_scene.Context));

    private RenderedTarget Sprite => _scene.Targets.CurrentTarget!;

    public void Dispose()
    {
        ProxyState.PutBack();
        _scene.Dispose();
    }

    [Theory]
    [InlineData("sprite", "motion", "movesteps turnright turnleft 30 goto gotoxy glideto glidesecstoxy 30 pointindirection pointtowards 30 "
        + "changexby setx changeyby sety 30 ifonedgebounce 30 setrotationstyle 30 xposition yposition direction 36")]
    [InlineData("sprite on grid", "motion",
        "moveonestep movesteps jump gotoxy pointindirection 30 setrotationstyle 30 xposition yposition direction 36")]
    [InlineData("stage", "motion", "Stage selected: no motion blocks 36")]
    [InlineData(
        "stage", "looks", "switchbackdropto switchbackdroptoandwait nextbackdrop 30 changeeffectby seteffectto cleargraphiceffects 30 "
        + "backdropnumbername 36")]
    [InlineData("stage on grid", "events", "whenflagclicked whenkeypressed whenstageclicked whenbackdropswitchesto 30 whengreaterthan 30 "
        + "whenbroadcastreceived broadcast broadcastandwait 36 whenbepickedup whenbeattacked whenMoveFail whenJumpFail start whenStart")]
    [InlineData("stage", "challenge", "setStageType setGridType getGridType setGridTips getGridTip studentBlockCount timeCost targetMoved")]
    public void A_category_fits_its_target(string target, string category, string expected)
    {
        // The grid mode is set on the stage even when a sprite is asked for, since the sprite's
        // palette depends on it too.
        _scene.Targets.Stage!.IsChessboardMode = target.EndsWith("grid");
        var palette = XElement.Parse(MakeToolboxXML.makeToolboxXML(target.StartsWith("stage") ? _scene.Targets.Stage : Sprite, null,
            LocaleLanguage.en));

        // The number is the same for each target, so a category without blocks for it is kept.
        Assert.Equal(13, palette.Elements("category").Count());
        Assert.Equal(expected, Outline(palette, category));
    }

    [Theory]
    [InlineData(LocaleLanguage.en)]
    [InlineData(LocaleLanguage.zh)]
    public void Every_block_on_offer_has_the_inputs_and_fields_that_are_filled(LocaleLanguage language)
    {
        IDEProxy.Mode = TessaryMode.Challenge;
        // These characters have a meaning in XML: where the id is written it has to be escaped, or
        // the parsing below throws.
        Sprite.id = "a'<&id";
        using var workspace = new WorkspaceSVG(new Options { isToolbox = true }, new StageDataProvider(Sprite, null));
        string all = MakeWhiteListXML.makeWhiteListXML(Sprite, language) + MakeToolboxXML.makeToolboxXML(Sprite, null, language);

        // An XML document needs a single root, hence the element around the two joined texts.
        foreach (XElement entry in XElement.Parse($"<all>{all}</all>").Descendants("block"))
        {
            Block block = Xml.DomToBlock(Xml.TextToDom(entry.ToString()), workspace);
            foreach (XElement value in entry.Elements("value"))
            {
                Block? shadow = block.GetInputTargetBlock((string)value.Attribute("name")!);
                // A null shadow means that the block has no such input or nothing in it. A field
                // that is missing or refuses the value shows up as a difference below.
                Assert.True(shadow != null, entry.ToString());
                foreach (XElement field in value.Descendants("field"))
                    Assert.Equal(field.Value, shadow.GetFieldValue((string)field.Attribute("name")!));
            }
        }
    }

    [Fact]
    public void The_teacher_chooses_from_plain_blocks_of_stage_and_sprites()
    {
        Sprite.disguisedMap["motion_turnright"] = "spin";
        Assert.Contains("'motion_turnright_fake'", MakeToolboxXML.motion(Sprite, LocaleLanguage.en));
        var usual = XElement.Parse(MakeWhiteListXML.makeWhiteListXML(Sprite, LocaleLanguage.en));
        // The mode affects the XML while it is made, so the usual list has to be made before this.
        IDEProxy.Mode = TessaryMode.Challenge;
        var challenge = XElement.Parse(MakeWhiteListXML.makeWhiteListXML(Sprite, LocaleLanguage.en));

        Assert.Equal((9, 10), (usual.Elements().Count(), challenge.Elements().Count()));
        // The pattern has double quotes because XElement writes them, while the raw text checked
        // above has single ones.
        Assert.DoesNotMatch("_fake|challenge_|operator_compare|gap=\"36\"", usual.ToString());
        Assert.Contains("whenstageclicked whenthisspriteclicked", Outline(usual, "events"));
        // The name movesteps comes twice: once among the blocks for the grid and once among the
        // usual ones.
        Assert.StartsWith("moveonestep movesteps jump movesteps turnright", Outline(challenge, "motion"));
        Assert.EndsWith("mathop compare", Outline(challenge, "operators"));
    }

    /// <summary>
    /// The text is compared exactly; the placeholders in it belong to the saved function and are
    /// not filled in here.
    /// </summary>
    [Theory]
    [InlineData("pen", "")]
    [InlineData("motion", "function (isStage, targetId) {return `<category name='%{BWK_CATEGORY_MOTION}' id='motion' colour='#4C97FF' "
        + "secondaryColour='#3373CC'>${blocksContent}${categorySeparator}</category>`;}")]
    [InlineData("myBlocks", "function () {return `<category name='%{BWK_CATEGORY_MYBLOCKS}' id='myBlocks' colour='#FF6680' "
        + "secondaryColour='#FF4D6A' custom='PROCEDURE'></category>`;}")]
    public void The_choice_is_saved_in_the_form_that_files_have(string category, string template) =>
        Assert.Equal(template, MakeWhiteListXML.getWhiteListTemplate(category));

    /// <summary>
    /// For example, event_whenflagclicked gives whenflagclicked and a gap of 30 gives 30, while a
    /// label without an underscore stays whole. Single throws if the category is missing or there
    /// twice.
    /// </summary>
    private static string Outline(XElement document, string category) => string.Join(' ', document.Elements("category")
        .Single(each => (string?)each.Attribute("id") == category).Elements()
        .Select(item => ((string)(item.Attribute("type") ?? item.Attribute("gap") ?? item.Attribute("text"))!).Split('_')[^1]));
}
