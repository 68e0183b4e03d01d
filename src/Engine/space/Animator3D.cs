namespace Engine;

/// <summary>Plays the movements of one model, one at a time.</summary>
public sealed class Animator3D
{
    private readonly IReadOnlyDictionary<string, Clip3D> _clips;
    private readonly (int Index, Node3D Node)[] _joints;
    private readonly Pose3D[] _fadeFrom;
    private Clip3D? _clip;
    private float _elapsed, _seconds, _fade;
    private bool _loops;

    internal Animator3D(IReadOnlyDictionary<string, Clip3D> clips, (int Index, Node3D Node)[] joints)
    {
        _clips = clips;
        _joints = joints;
        _fadeFrom = new Pose3D[joints.Length];
    }

    /// <summary>Empty until something is played.</summary>
    public string State { get; private set; } = "";

    public bool Has(string state) => _clips.ContainsKey(state);

    /// <summary>Begins a movement from the pose that the model is in. One that does not loop stays in its last pose.</summary>
    /// <param name="fade">The share of the movement over which it takes over.</param>
    /// <param name="seconds">How long it is to take; null for its own length.</param>
    /// <exception cref="KeyNotFoundException">The model has no such movement.</exception>
    public void CrossFade(string state, float fade, bool loops, float? seconds = null)
    {
        _clip = _clips[state];
        _seconds = MathF.Max(seconds ?? _clip.Seconds, 0.001f);
        _elapsed = 0;
        _fade = fade;
        _loops = loops;
        State = state;
        for (int i = 0; i < _joints.Length; i++) _fadeFrom[i] = Pose3D.Of(_joints[i].Node);
    }

    internal void Advance(float seconds)
    {
        if (_clip is null) return;
        _elapsed += seconds;
        float rounds = _elapsed / _seconds;
        float time = (_loops ? rounds % 1 : MathF.Min(rounds, 1)) * _clip.Seconds;
        for (int i = 0; i < _joints.Length; i++)
        {
            Pose3D pose = _clip.PoseAt(_joints[i].Index, time);
            if (rounds < _fade) pose = _fadeFrom[i].Towards(pose, rounds / _fade);
            pose.ApplyTo(_joints[i].Node);
        }
    }
}
