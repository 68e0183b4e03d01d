namespace Tessary.TweenAnim;

internal delegate void CallFunc<in T>(T target);

internal delegate D Getter<in T, out D>(T target);

internal delegate void Setter<in T, in D>(T target, D value);

/// <summary>Works out a value in place of the usual blend.</summary>
internal delegate D Progress<D>(D start, D end, D current, float ratio);

/// <summary>Called after each value that was written.</summary>
internal delegate void Update<in T>(T target, float ratio);
