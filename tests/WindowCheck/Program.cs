/*
 * Runs the scenarios named on the command line, or all of them if none is named, each on a Visit
 * of its own. The exit code is 0 if none failed, 1 if one did and 2 for wrong arguments.
 */
using WindowCheck;

if (args is not [string executable, string results, .. string[] chosen])
{
    Console.Error.WriteLine("Usage: WindowCheck PROGRAM RESULT_FOLDER [SCENARIO…]   (needs DISPLAY, xdotool and ImageMagick)");
    return 2;
}

Directory.CreateDirectory(results);
int passed = 0, failed = 0;
foreach (var (name, scenario) in Scenarios.All.Where(entry => chosen.Length == 0 || chosen.Contains(entry.Name)))
{
    using var visit = new Visit(Path.GetFullPath(executable));
    try
    {
        scenario(visit);
        // Still inside the try, so a CheckException from ending the visit fails the scenario too.
        visit.End(Path.Combine(results, name + ".png"));
        Console.WriteLine($"Passed: {name}");
        passed++;
    }
    catch (Exception e) when (e is CheckException or IOException or TimeoutException)
    {
        Console.WriteLine($"FAILED: {name}: {e.Message}");
        visit.KeepEvidence(Path.Combine(results, name));
        failed++;
    }
}

Console.WriteLine($"{(failed == 0 ? "Passed" : "Failed")}! - Failed: {failed}, Passed: {passed}, in the window");
return failed == 0 ? 0 : 1;
