using System.CommandLine;
using System.CommandLine.Help;
using System.CommandLine.Invocation;
using Tessary.Scenes;

namespace Launcher;

/// <summary>What the program can be started with.</summary>
internal static class CommandLine
{
    /// <summary>Answers questions and mistakes on the console; for everything else the program is run.</summary>
    /// <param name="run">Runs the program, which begins by calling its argument, and returns the exit code.</param>
    public static int Read(string[] arguments, Func<Action<IDELauncher>, int> run)
    {
        var project = new Argument<string?>("FILE")
        {
            Description = "A project file, or its https address, to open in the editor. Without one, the start page is shown.",
            Arity = ArgumentArity.ZeroOrOne,
        };
        var play = new Option<string?>("--play") { Description = "Play a project without the editor.", HelpName = "FILE" };
        var app = new Option<bool>("--app") { Description = "Start the learning app that is packaged with the program." };
        var command = new Command("Tessary", "Snap blocks together and make things move.")
        {
            project, play, app, new HelpOption(), new VersionOption(),
        };
        app.Validators.Add(result =>
        {
            bool hasProject = result.GetResult(play) is not null || result.GetResult(project) is { Tokens.Count: > 0 };
            if (!result.Implicit && hasProject) result.AddError("The app chooses its projects itself.");
        });
        project.Validators.Add(result =>
        {
            if (result.GetValueOrDefault<string?>() is ['-', ..] option) result.AddError($"There is no option {option}.");
            else if (result.Tokens.Count > 0 && result.GetResult(play) is not null) result.AddError("Give only one project.");
        });
        command.SetAction(result => run(launcher =>
        {
            if (result.GetValue(app)) launcher.OnEnterApp();
            else Enter(launcher, result.GetValue(project), result.GetValue(play));
        }));
        // A file's name may begin with "@".
        var parsed = command.Parse(arguments, new ParserConfiguration { ResponseFileTokenReplacer = null });
        // For half of a file's name with a blank, the nearest option is no help.
        if (parsed.Action is ParseErrorAction mistake) mistake.ShowTypoCorrections = false;
        return parsed.Action == command.Action
            ? parsed.Invoke()
            : Answers.Give((output, error) => parsed.Invoke(new InvocationConfiguration { Output = output, Error = error }));
    }

    private static void Enter(IDELauncher launcher, string? edited, string? played)
    {
        launcher.InitEngine();
        launcher.Sb3Path = played ?? edited ?? "";
        if (played is not null) launcher.OnEnterPlayer();
        else if (edited is not null) launcher.OnOpen();
        else launcher.ShowStartPage();
    }
}
