/*
 * Picks the DLLs that must travel with a host module, by comparing file names in the module's
 * folder with those in the program's folder and the running runtime's. When the program's folder
 * is given, the assembly references of the module and of each picked file are checked too, so a
 * gap stops the packing.
 */
using System.Reflection.Metadata;
using System.Reflection.PortableExecutable;
using System.Runtime.InteropServices;

namespace Tessary.Packer;

/// <summary>The libraries beside a host module that the program doesn't have.</summary>
internal static class ModuleLibraries
{
    /// <param name="programFolder">Null when it is not known; then nothing can be missing.</param>
    public static Dictionary<string, byte[]> Find(string module, string? programFolder)
    {
        string[] besides = Directory.GetFiles(Path.GetDirectoryName(Path.GetFullPath(module))!, "*.dll"); // a file has a folder
        string[] known = [.. NamesIn(programFolder), .. NamesIn(RuntimeEnvironment.GetRuntimeDirectory())];
        // The module's own name counts as known, or it would be packed as its own library.
        string[] files = [.. besides.Where(file => !known.Append(Path.GetFileName(module)).Contains(Path.GetFileName(file)))];
        if (programFolder != null)
        {
            string[] there = [.. known, .. files.Select(file => Path.GetFileName(file))];
            // Picked libraries are checked as well, since one may need another; native ones yield
            // no references.
            foreach (string user in files.Prepend(module))
                if (ReferencesOf(user).Find(name => !there.Contains(name)) is { } missing)
                    throw new InvalidDataException(
                        $"{Path.GetFileName(user)} needs {missing}, which is neither in the program nor beside it.");
        }

        // Bare names are unique keys here because only one folder was searched, without
        // subfolders.
        return files.ToDictionary(file => Path.GetFileName(file), File.ReadAllBytes);
    }

    private static IEnumerable<string> NamesIn(string? folder) =>
        folder is null ? [] : Directory.GetFiles(folder, "*.dll").Select(file => Path.GetFileName(file));

    private static List<string> ReferencesOf(string library)
    {
        using var file = new PEReader(File.OpenRead(library));
        if (!file.HasMetadata) return []; // native code
        MetadataReader reader = file.GetMetadataReader();
        return [.. reader.AssemblyReferences.Select(handle => reader.GetString(reader.GetAssemblyReference(handle).Name) + ".dll")];
    }
}
