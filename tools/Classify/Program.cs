/*
 * Runs the lesson classifier on one folder, or on its list of addresses, and reports the outcome
 * as exit code 0, 1 for an expected failure or 2 for wrong usage.
 */
using Engine;
using Newtonsoft.Json;
using Tessary.Lessons;
using Tessary.Projects;

if (args is not ([_] or ["--list", _]) || args[^1].StartsWith('-'))
{
    Console.Error.WriteLine("""
        Sorts lessons into those that can be judged without a person and those that wait for the user.
          Classify FOLDER          the project files in the folder
          Classify --list FOLDER   the addresses in FOLDER/answerurl.txt, one in a line, without "https:"
        """);
    return 2;
}

try
{
    // The routine advances only when stepped, so each Task it yields is awaited before the next
    // MoveNext.
    if (args is [var folder]) AutoClassify.ClassifySb3(folder);
    else
        for (var routine = AutoClassify.ClassifySb3IEnumerator(args[1]); routine.MoveNext();)
            if (routine.Current is Task download) await download;
    return 0;
}
catch (Exception e) when (e is IOException or UnauthorizedAccessException or ProjectException or JsonException)
{
    EngineLog.Error(e.Message);
    return 1;
}
