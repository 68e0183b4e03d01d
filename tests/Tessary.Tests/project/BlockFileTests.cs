/*
 * Checks that blocks and comments survive the ways between the project file, the block store of a
 * target and the workspace that shows them. The first test sends each block type of the catalogue
 * through both JSON and XML; the others load EverythingProject and look at workspaces or at what
 * is saved again. Variables have to exist in a workspace under their ids before blocks that use
 * them are loaded. Loading runs with events off, so that building the workspace does not count as
 * editing.
 */
using Newtonsoft.Json.Linq;
using Tessary.Blockwork;
using Tessary.Projects;
using Tessary.Scenes;
using Tessary.Tests.Blocks;

namespace Tessary.Tests.Projects;

[Collection(EditorCollection.Name)]
public class BlockFileTests
{
    [Theory]
    [MemberData(nameof(CatalogueTests.Types), MemberType = typeof(CatalogueTests))]
    public void Block_comes_back_from_its_file_into_a_workspace(string type)
    {
        using var target = new TestTarget();
        var block = target.New(type);
        // Fields that choose a variable get a real one of the type they accept, so that the saved
        // id refers to something.
        foreach (var field in block.inputList.SelectMany(input => input.fieldRow).OfType<IFieldVariable>())
            field.SetValue(target.Add("mine", field.VariableType).id);
        foreach (var input in block.inputList.Where(input => input.type == Constants.INPUT_VALUE))
        {
            bool isCondition = input.connection!.check?.Contains("Boolean") == true;
            // The shadow goes in first and a reporter is then put over it, so the file must keep
            // both. Its text holds the characters that XML and JSON have to escape. Conditions get
            // a reporter only.
            if (!isCondition) input.connection.Connect(target.Shadow("text", "TEXT", "a < b & \"c\"").outputConnection!, true);
            input.connection.Connect(
                target.New(isCondition ? "argument_reporter_boolean" : "argument_reporter_string_number").outputConnection!, true);
        }
        var saved = Sb3.SerializeBlocks(target.blocks, new ImportedExtensionsInfo());

        // Reading works on clones, so that saved stays as it was for the comparisons at the end.
        var store = new Tessary.VM.Blocks();
        foreach (var record in Sb3.DeserializeBlocks((JObject)saved.DeepClone())) store.CreateBlock(record);
        using var other = new TestTarget();
        // The ids are carried over, because the loaded blocks refer to variables by id.
        foreach (var variable in target.Workspace.GetAllVariables())
            other.Workspace.DataBridge!.CreateVariable(variable.VariableName, variable.VariableType, false, variable.VariableId,
                false, false, true);
        foreach (var record in Sb3.DeserializeBlocks((JObject)saved.DeepClone())) other.blocks.CreateBlock(record);
        using (Events.Off("load")) other.Load(store.ToXML());
        // Collects the blocks again from the workspace itself. The first comparison below thus
        // covers reading the file into a store, and the second covers the longer way over XML and
        // the shown blocks.
        var shown = new Tessary.VM.Blocks();
        foreach (var top in other.Workspace.topBlocks) shown.CreateBlock(Xml.BlockToDomWithXY(top), true, null);

        Assert.Equal(Text(saved), Text(Sb3.SerializeBlocks(other.blocks, new ImportedExtensionsInfo())));
        Assert.Equal(Text(saved), Text(Sb3.SerializeBlocks(shown, new ImportedExtensionsInfo())));
    }

    /// <summary>A lone reporter of a variable is written as a list and gets a new id each time it is read.</summary>
    private static string Text(JObject blocks) =>
        string.Join('\n', blocks.Properties().Select(block => block.Value is JArray ? block.Value.ToString() : block.ToString()));

    [Fact]
    public void Workspace_shows_all_scripts_and_comments_but_those_with_unknown_blocks()
    {
        using var scene = new TestScene();
        // Document is parsed anew at each read, so the removal below touches this test alone.
        var document = EverythingProject.Document;
        document.SelectToken("targets[1].blocks.stop.mutation.tagName")!.Parent!.Remove(); // some programs leave it out
        scene.Await(ProjectLoader.LoadProject(ProjectFiles.ZipWithAssets(document), scene.Context));
        var cat = scene["Cat"];
        using var editor = new TestTarget();
        // Scripts may use the sprite's own variables and those of the stage, so the workspace
        // needs both.
        foreach (var variable in cat.variables.Values.Concat(scene.Targets.Stage!.variables.Values))
            editor.Workspace.DataBridge!.CreateVariable(variable.name, variable.type, false, variable.id, false, false, true);
        using (Events.Off("load")) Xml.DomToWorkspace(Xml.TextToDom(Sb3.ProjectToXml(cat)), editor.Workspace);

        var types = editor.Workspace.topBlocks.Select(block => block.realtype).ToArray();
        Assert.Contains("control_stop", types);
        Assert.Contains("procedures_definition", types);
        Assert.DoesNotContain("event_whenflagclicked", types); // above a block of a robot;
        // Comment c1 belongs to the hat block and is not a top comment; only the free one remains.
        Assert.Equal(["c2"], editor.Workspace.GetTopComments(false).Select(comment => comment.Id));
    }

    [Fact]
    public void All_workspaces_of_a_project_can_be_filled_before_it_is_opened()
    {
        using var program = new Ide.TestProgram();
        // Only the targets are taken over; monitors, extensions and the other top entries are left
        // out.
        var document = new JObject { ["targets"] = EverythingProject.Document["targets"] };
        var reading = Sb3.Deserialize(document, program.Context, new ProjectArchive(EverythingProject.File));
        // Until keeps the program running while the task works, and the result is fetched only
        // after it has completed.
        program.Until(() => reading.IsCompleted);
        ImportedProject project = reading.GetAwaiter().GetResult().project;
        Task filling = Sb3.ProjectToXmlAll(project);
        program.Until(() => filling.IsCompleted);

        Assert.NotNull(project.GetDefaultTarget()!.workspace!.GetBlockById("stop"));
        Assert.False(program.Targets.Stage!.variables.ContainsKey("v1")); // its variables stay with its own stage
    }

    [Fact]
    public void Comments_are_saved_as_they_were_last_edited()
    {
        using var scene = new TestScene();
        scene.Await(ProjectLoader.LoadProject(EverythingProject.File, scene.Context));
        var cat = scene["Cat"];
        // The sprite is made the current target before its workspace is used.
        scene.Targets.ChangeTarget(cat.Sprite, targetsListChanged: false, showFrameAnim: false);
        var workspace = (WorkspaceSVG)cat.workspace!;
        workspace.GetCommentById("c2")!.SetText("read me");
        _ = new WorkspaceComment(workspace, "new", 50, 60, false, null);
        // A comment that is made and removed again must leave nothing in the file; the same goes
        // for the comment of the block that is disposed below.
        new WorkspaceComment(workspace, "gone", 50, 60, false, null).Dispose();
        workspace.GetBlockById("stop")!.SetCommentText("enough");
        var dropped = workspace.GetBlockById("define")!;
        dropped.SetCommentText("dropped");
        dropped.Dispose();

        // Sorted by character code, so the capital S comes first. Free comments have no block,
        // hence nothing after "on".
        const string expected = "Start <here> & 'there'\nsecond line on hat|enough on stop|new on |read me on ";
        Assert.Equal(expected, Comments(cat));
        // The duplicate is compared by opcode and not by block id. Replace works on the whole
        // text, so the comments themselves must not contain "hat" or "stop".
        Assert.Equal(expected.Replace("hat", "event_whenflagclicked").Replace("stop", "control_stop"),
            Comments(cat.duplicate()!, byType: true));
    }

    /// <summary>
    /// Saves the target and lists its comments as "text on block", sorted so that the order in the
    /// file does not matter.
    /// </summary>
    private static string Comments(Tessary.VM.RenderedTarget target, bool byType = false)
    {
        var document = Sb3.SerializeTarget(target, new ImportedExtensionsInfo(), 0);
        return string.Join('|', ((JObject)document["comments"]!).Values().Select(comment =>
        {
            var block = (string?)comment["blockId"];
            return $"{comment["text"]} on {(byType && block != null ? document["blocks"]![block]!["opcode"] : block)}";
        }).Order(StringComparer.Ordinal));
    }
}
