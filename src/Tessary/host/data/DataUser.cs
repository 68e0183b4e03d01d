namespace Tessary.Host;

/// <summary>The learner, as the host describes them.</summary>
public sealed class DataUser
{
    public int userId { get; set; }

    public string avatar { get; set; } = "";

    public string nickName { get; set; } = "";

    public bool isGirl { get; set; }

    public int age { get; set; }

    public void Restore()
    {
        (userId, age, isGirl) = (0, 0, false);
        avatar = nickName = "";
    }

    /// <summary>Whether the host has set anything.</summary>
    public bool IsValid() => userId != 0 || age != 0 || isGirl || avatar.Length > 0 || nickName.Length > 0;
}
