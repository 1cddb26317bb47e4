namespace ORV.Services;

/// <summary>The dice of the game's rules, drawn from the one generator of the process.</summary>
public class RandomService
{
    /// <summary>A whole number below <paramref name="max"/>.</summary>
    public virtual int Range(int min, int max) => RandomStream.Shared.Range(min, max);

    /// <summary>1 to 19: the game's chances are tuned to a die that never shows 20.</summary>
    public virtual int Roll20() => Range(1, 20);

    public virtual float Float() => FloatRange(0f, 1f);

    /// <summary>Both ends included.</summary>
    public virtual float FloatRange(float min, float max) => RandomStream.Shared.Range(min, max);

    public virtual bool Bool() => Range(0, 2) == 1;
}
