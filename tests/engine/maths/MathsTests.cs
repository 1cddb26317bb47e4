/*
 * Tests the number work: rotations, curves, random draws and noise. Each test compares results
 * with values worked out by hand or pinned down earlier, and needs no world. Angles are in
 * degrees, with x to the east, y up and z to the north.
 */
namespace SceneEngine.Tests;

public sealed class MathsTests
{
    [Theory]
    [InlineData(0, 90, 1, 0, 0)]
    [InlineData(0, 180, 0, 0, -1)]
    [InlineData(90, 0, 0, -1, 0)]
    public void YawTurnsNorthToEastAndPitchLooksDown(float pitch, float yaw, float x, float y, float z)
    {
        var forward = new Vector3(x, y, z);
        Assert.True(Vector3.Distance(forward, Quaternion.Euler(pitch, yaw, 0).Rotate(Vector3.Forward)) < 1e-5f);
        // LookRotation must undo Euler, even straight down, where the direction alone does not
        // settle the yaw; 0 is expected there.
        Assert.True(Maths.Angle(Quaternion.Euler(pitch, yaw, 0), Quaternion.LookRotation(forward)) < 0.1f);
    }

    /// <summary>
    /// Angles come back between 0 and 360, so 300 does not turn into -60. At a pitch of 90, yaw and
    /// roll turn about the same axis, and the whole turn must come back as yaw.
    /// </summary>
    [Theory]
    [InlineData(10, 200, 30)]
    [InlineData(300, 0, 359)]
    [InlineData(90, 45, 0)]
    public void EulerAnglesComeBack(float pitch, float yaw, float roll) =>
        Assert.True(Vector3.Distance(new Vector3(pitch, yaw, roll), Quaternion.Euler(pitch, yaw, roll).EulerAngles) < 0.05f);

    /// <summary>
    /// A key is a time and a value, with an optional slope. Without slopes the line is straight and
    /// holds its end values outside the keys. With slopes of 0, time 0.25 gives 3 · 0.0625 - 2 ·
    /// 0.015625 = 0.15625.
    /// </summary>
    [Theory]
    [InlineData("0 0, 2 10", 0.5f, 2.5f)]
    [InlineData("0 0, 2 10", -1, 0)]
    [InlineData("0 0, 2 10", 3, 10)]
    [InlineData("0 0 0, 1 1 0", 0.25f, 0.15625f)]
    public void CurvesRunStraightOrAlongTheirSlopes(string curve, float time, float value)
    {
        Assert.Equal(value, Curve.Parse(curve).Evaluate(time), 5);
        // The vector version must agree to the last bit, not just nearly.
        Assert.Equal(new Vector<float>(Curve.Parse(curve).Evaluate(time)), Curve.Parse(curve).Evaluate(new Vector<float>(time)));
    }

    [Fact]
    public void ARestoredStateRepeatsTheDrawsAndEveryRangeCostsOne()
    {
        var random = new RandomStream(7);
        var saved = random.State;
        // Only one answer is possible here, but the draw must still move the state on. The float
        // draw after the restore stands in its place, so the next number matches.
        Assert.Equal(4, random.Range(4, 4));
        // This span is wider than an int can hold.
        int second = random.Range(int.MinValue, int.MaxValue);

        random.State = saved;
        random.Range(0f, 1f);

        Assert.Equal(second, random.Range(int.MinValue, int.MaxValue));
        // The upper bound is left out: 2 never comes.
        Assert.Equal([-1, 0, 1], Enumerable.Range(0, 200).Select(_ => random.Range(-1, 2)).Distinct().Order());
    }

    // Players' stages are made from seeds: if these numbers change, every stage changes with them.
    [Fact]
    public void SeedsAndNoiseGiveTheSameNumbersForEver()
    {
        var random = new RandomStream(2026);
        Assert.Equal("334 172 248829",
            $"{random.Range(0, 1000)} {random.Range(0, 1000)} {(int)(Noise.Perlin(3.3f, -7.8f) * 1e6f)}");
    }

    [Fact]
    public void NoiseIsSmoothAndFillsItsRange()
    {
        // The line crosses zero and many cell borders, with neighbours about 0.015 apart. A seam
        // would show as a jump between two of them.
        float[] line = [.. Enumerable.Range(-20_000, 40_000).Select(i => Noise.Perlin(i * 0.013f, i * 0.007f))];
        Assert.InRange(line.Min(), 0, 0.2f);
        Assert.InRange(line.Max(), 0.8f, 1);
        Assert.True(line.Zip(line.Skip(1), (a, b) => MathF.Abs(a - b)).Max() < 0.03f);
    }
}
