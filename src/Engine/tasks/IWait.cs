namespace Engine;

/// <summary>What a routine can yield to stand still: asked at the moment it is yielded, then once a frame.</summary>
public interface IWait
{
    bool keepWaiting { get; }
}

/// <summary>Counts from the moment it is yielded; may be used again afterwards.</summary>
public sealed class WaitForSeconds(double seconds) : IWait
{
    private double? _until;

    public bool keepWaiting
    {
        get
        {
            var now = MainContext.Current.Clock.Now;
            _until ??= now + seconds;
            if (now < _until) return true;
            _until = null;
            return false;
        }
    }
}

/// <summary>Yielded by a routine that wants to go on after the frame has been drawn.</summary>
public sealed class WaitForEndOfFrame
{
    public static readonly WaitForEndOfFrame Instance = new();
}
