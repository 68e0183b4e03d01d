using System.Security.Cryptography;

namespace Tessary.Core;

/// <summary>Random ids of blocks, variables, targets and the like. Safe on any thread.</summary>
public static class Uid
{
    private const int Length = 20;
    private const string Soup = "!#%()*+,-./:;=?@[]^_`{|}~ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789";

    // Not a generator seeded by the time: two sessions would then give the same ids to different blocks of one project.
    public static string GenUid() => RandomNumberGenerator.GetString(Soup, Length);
}
