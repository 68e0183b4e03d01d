/*
 * Checks that opening and saving lose nothing and that what has been saved opens to the same
 * project again. One test compares a whole project before and after, one looks at the unknown keys
 * that are kept in the loaded objects, and one feeds in documents spoiled at random by Mess.
 * Comparisons of whole documents go through Comparable, because some ids are new after each
 * opening.
 */
using Newtonsoft.Json.Linq;
using Tessary.Projects;
using Tessary.Scenes;
using Tessary.VM;
using static Tessary.Tests.Projects.ProjectFiles;

namespace Tessary.Tests.Projects;

public class RoundTripTests
{
    [Fact]
    public void Everything_in_a_project_survives_opening_and_saving()
    {
        byte[] saved = OpenAndSave(EverythingProject.File);
        Assert.Equal(Comparable(EverythingProject.Document), Comparable(DocumentOf(saved)));
        Assert.Equal(NamesIn(EverythingProject.File), NamesIn(saved));
        Assert.Equal(SvgFile, Read(saved, NameOf(SvgFile, "svg")));
    }

    /// <summary>A key that is read and yet kept as another program's would bring its old value back, once there is none to write.</summary>
    [Fact]
    public void Only_what_other_programs_have_stored_is_kept_as_theirs()
    {
        using var scene = new TestScene();
        scene.Await(ProjectLoader.LoadProject(EverythingProject.File, scene.Context));
        // The filter leaves the stage and sprites, the targets that carry blocks, costumes and
        // sounds. A new kind of record that keeps unknown keys has to be added to the list below
        // to be covered.
        var targets = scene.Targets.targets.FindAll(target => target.drawableType == DRAW_TYPE.RENDER_TARGET);
        var blocks = targets.SelectMany(target => target.blocks!.blocks.Values).ToList();
        IEnumerable<JObject?> kept =
        [
            scene.Context.projectExtras.UnknownKeys,
            .. scene.Context.monitorManager.hasShowMonitors.Values.Select(monitor => monitor.unknownKeys),
            .. targets.Select(target => target.unknownKeys),
            .. targets.SelectMany(target => target.getCostumes()).Select(costume => costume.unknownKeys),
            .. targets.SelectMany(target => target.getSounds()).Select(sound => sound.unknownKeys),
            .. targets.SelectMany(target => target.comments.Values).Select(comment => comment.unknownKeys),
            .. blocks.Select(block => block.unknownKeys),
            .. blocks.Select(block => block.comment?.unknownKeys),
            .. blocks.Select(block => block.mutation?.unknownKeys),
        ];
        // Records without unknown keys give null, which OfType drops. The names are sorted, and
        // "artist" stands twice because two records carry it. A key that is understood and kept
        // all the same would show up here as an extra name.
        Assert.Equal(
            ["album", "artist", "artist", "colour", "mood", "speed"],
            kept.OfType<JObject>().SelectMany(keys => keys.Properties()).Select(key => key.Name).Order());
    }

    [Fact]
    public void Whatever_opens_is_saved_so_that_it_opens_alike()
    {
        // One scene serves all seeds, so each project also opens over what the last one left
        // behind.
        using var scene = new TestScene();
        for (int seed = 0; seed < 100; seed++)
        {
            var document = EverythingProject.Document;
            // The seed alone decides the edits, so a failing document can be made again. Changing
            // the order or number of calls to random changes what every seed stands for.
            Mess(document, new Random(seed));
            var saved = Reopen(document);
            // The spoiled document is not compared, since opening may repair it. What counts is
            // that the repaired form stays as it is when opened once more. The seed is in both
            // tuples so that a failure shows it.
            Assert.Equal((seed, Comparable(saved)), (seed, Comparable(Reopen(saved))));
        }

        JObject Reopen(JObject document)
        {
            scene.Await(ProjectLoader.LoadProject(ZipWithAssets(document), scene.Context));
            return Sb3.Serialize(scene.Context);
        }
    }

    /// <summary>Removes values, doubles them and puts them where others belong.</summary>
    private static void Mess(JObject document, Random random)
    {
        for (int edits = random.Next(1, 6); edits > 0; edits--)
        {
            // Collected anew for each of the one to five edits, because the last one changed the
            // tree. The path test takes only tokens inside an array whose name ends in "s", such
            // as "targets[0].name", and leaves the top level alone.
            var values = document.Descendants().Where(token => token is not JProperty && token.Path.Contains("s[")).ToArray();
            var victim = values[random.Next(values.Length)];
            // Cloned before the victim is touched, as one of the two may lie inside the other.
            var other = values[random.Next(values.Length)].DeepClone();
            switch (random.Next(4))
            {
                case 0: (victim.Parent is JProperty property ? property : victim).Remove(); break;
                case 1: victim.Replace(other); break;
                case 2: victim.Replace(new JArray(victim.DeepClone(), other)); break;
                // The bound of 6 has to match the number of values in the array.
                default:
                    victim.Replace(
                    new[] { JValue.CreateNull(), new(1e300), new(-1), new(""), new(true), new(long.MaxValue) }[random.Next(6)]); break;
            }
        }
    }

    private static byte[] OpenAndSave(byte[] file)
    {
        using var scene = new TestScene();
        var (success, project) = scene.Await(ProjectLoader.LoadProject(file, scene.Context));
        // The loader's own message is passed on, so a failure tells why the file did not open.
        Assert.True(success, project.errorMsg);
        return scene.Await(ProjectSaver.SaveProjectSb3(scene.Context, null));
    }
}
