
/*
 * Parses a style sheet and a document full of faults and checks that each fault is warned of once,
 * in order, with file and line. The document is cloned twice, so a warning repeated by cloning
 * would show. The recorder has to exist before the parsing starts.
 */
namespace Toolkit.Tests;

public class FaultReportTests
{
    [Fact]
    public void Faults_in_sheets_and_documents_name_their_line_and_cost_no_more()
    {
        using var log = new LogRecorder();
        StyleSheet sheet =
            StyleSheet.Parse(".a {\n  wodth: 3px;\n  width: wide;\n  background-image: url(\"no.png\");\n  height: 4px;\n}\n.b::after { }",
            "a.css", _ => null);
        UiDocument document = UiDocument.Parse("""
            <UI>
            <Style src='a.css'/>
            <Style src='b.css'/>
            <Lable/>
            <VisualElement name='x' class='a' bogus='1'
             enabled='perhaps' style='top: up'/>
            </UI>
            """, "a.xml", styleSheets: path => path == "a.css" ? sheet : null);
        VisualElement made = document.Clone();
        document.Clone();
        List<string> warnings = [.. log.Messages.Where(message => message.StartsWith("a."))];

        Assert.Equal(
        [
            "a.css(2): unknown property \"wodth\"",
            "a.css(3): \"width\" cannot be \"wide\"",
            "a.css(4): no picture \"no.png\"",
            "a.css(7): unknown selector \".b::after\"",
            "a.xml(3): no style sheet \"b.css\"",
            "a.xml(4): unknown element \"Lable\"",
            "a.xml(5): \"top\" cannot be \"up\"",
            "a.xml(5): \"enabled\" cannot be \"perhaps\"",
            "a.xml(5): unknown attribute \"bogus\"",
        ], warnings);
        // The valid height stands behind three faulty declarations, so 4 shows that they did not
        // spoil the rule.
        made.UpdateLayout();
        Assert.Equal(4, made.Q("x")!.layout.height);
    }
}
