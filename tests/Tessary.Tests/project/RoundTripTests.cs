using System.IO.Compression;
using System.Text;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Tessary.Core;
using Tessary.Scenes;

namespace Tessary.Tests.Projects;

public class RoundTripTests
{
    [Fact]
    public void Default_project_comes_back_as_it_was_saved()
    {
        byte[] first;
        using (var scene = new TestScene())
        {
            scene.Await(ProjectLoader.LoadDefaultProject(scene.Context));
            first = scene.Await(ProjectSaver.SaveProjectSb3(scene.Context, null));
        }
        using var other = new TestScene();
        Assert.True(other.Await(ProjectLoader.LoadProject(first, other.Context)).success);
        byte[] second = other.Await(ProjectSaver.SaveProjectSb3(other.Context, null));
        Assert.Equal(DocumentOf(first).ToString(), DocumentOf(second).ToString());
    }

    private static JObject DocumentOf(byte[] file)
    {
        using var zip = new ZipArchive(new MemoryStream(file));
        using var reader = new StreamReader(zip.GetEntry("project.json")!.Open(), Encoding.UTF8);
        return (JObject)JsonExtension.Parse(reader.ReadToEnd());
    }
}
