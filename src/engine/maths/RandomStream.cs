namespace SceneEngine;

/// <summary>Everything a <see cref="RandomStream"/> remembers: put it back, and the same numbers come again.</summary>
public readonly record struct RandomState(uint S0, uint S1, uint S2, uint S3);

/// <summary>Random numbers that are the same on every machine (xoshiro128**). Every range costs exactly one draw.</summary>
public sealed class RandomStream
{
    private static readonly RandomStream OfProcess = new(Random.Shared.Next());

    [ThreadStatic]
    private static RandomStream? _ofCalculation;

    public RandomStream(int seed) => Seed(seed);

    /// <summary>
    /// The generator of the process, or of the calculation that runs on this thread beside the frames. The number and order
    /// of draws from it decide how a stage looks.
    /// </summary>
    public static RandomStream Shared => _ofCalculation ?? OfProcess;

    public RandomState State { get; set; }

    /// <summary>From 0 to 1, both included.</summary>
    public float NextValue() => (Next() >> 8) / 16_777_215f;

    public void Seed(int seed)
    {
        uint counter = (uint)seed;
        State = new RandomState(Mix(ref counter), Mix(ref counter), Mix(ref counter), Mix(ref counter));
    }

    /// <summary>Leaves <paramref name="max"/> out; equal bounds give that number.</summary>
    public int Range(int min, int max) => (int)(min + ((long)max - min) * (Next() >> 1) / (1L << 31));

    /// <summary>Both bounds can come.</summary>
    public float Range(float min, float max) => min + (max - min) * NextValue();

    public Vector3 OnUnitSphere()
    {
        float height = Range(-1f, 1f);
        var (sin, cos) = MathF.SinCos(Range(0, MathF.Tau));
        float radius = MathF.Sqrt(1 - height * height);
        return new Vector3(cos * radius, height, sin * radius);
    }

    public Vector3 InsideUnitSphere() => OnUnitSphere() * MathF.Cbrt(NextValue());

    /// <summary>Whatever it draws changes nothing for the rest of the process.</summary>
    internal static void RunApart(Action calculate)
    {
        _ofCalculation = new RandomStream(seed: 0);
        try
        {
            calculate();
        }
        finally
        {
            _ofCalculation = null;
        }
    }

    private uint Next()
    {
        var (s0, s1, s2, s3) = State;
        uint result = BitOperations.RotateLeft(s1 * 5, 7) * 9;
        s2 ^= s0;
        s3 ^= s1;
        State = new RandomState(s0 ^ s3, s1 ^ s2, s2 ^ (s1 << 9), BitOperations.RotateLeft(s3, 11));
        return result;
    }

    // Spreads neighbouring seeds over the whole state, so that their first numbers differ already.
    private static uint Mix(ref uint counter)
    {
        uint z = counter += 0x9E3779B9;
        z = (z ^ z >> 16) * 0x85EBCA6B;
        z = (z ^ z >> 13) * 0xC2B2AE35;
        return z ^ z >> 16;
    }
}
