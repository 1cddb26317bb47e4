/*
 * Checks small independent helpers: deep copies, dictionary and sorting extensions, enumeration
 * parsing, time and colour formatting, rounding, transform search, camera following and texture
 * scaling. Each test calls its helper directly with values picked at an edge. The two that need
 * game objects create a World for themselves and dispose it at the end.
 */
using ORV.Extensions;
using ORV.Helpers;
using ORV.Pooling;
using ORV.Tools;
using ORV.Utils;

namespace ORV.Tests.Core;

public sealed class HelperTests
{
    [Fact]
    public void ADeepCopySharesNothingWithTheOriginalAndKeepsItsShape()
    {
        var shared = new Node();
        // The same node is reachable through a list, a dictionary, an array of tuples and a
        // property with a private setter, and it points back to its owner. A copy must keep this
        // sharing and survive the cycle.
        var original = new Branch { Children = [shared, shared], ByName = { ["a"] = shared }, Changed = () => { } };
        original.Pairs = [(shared, 1)];
        original.Hide(shared);
        shared.Parent = original;

        var copy = original.Copy();

        var child = copy.Children[0];
        Assert.NotSame(shared, child);
        Assert.All([copy.Children[1], copy.ByName["a"], copy.Pairs[0].Node, copy.Hidden], other => Assert.Same(child, other));
        Assert.Same(copy, child.Parent);
        // Delegates are not carried over; the copy's Changed is null although the original's is
        // set.
        Assert.Null(copy.Changed);
        copy.Children.Clear();
        copy.ByName.Clear();
        Assert.Equal((shared, shared), (original.Children[1], original.ByName["a"]));
    }

    [Fact]
    public void PresentKeysAreCombinedOrUpdatedAndMissingOnesAdded()
    {
        var amounts = new Dictionary<string, int> { ["wood"] = 3 };
        int seen = 0;

        amounts.AddOrUpdate("wood", 2, (stored, more) => stored + more);
        // The key is missing, so the function is not called and the plain 2 is stored.
        amounts.AddOrUpdate("stone", 2, (stored, more) => stored * more * 10);
        // This overload hands the stored value to the callback. It sees 5, from 3 + 2, and not the
        // 9.
        amounts.AddOrUpdate("wood", 9, stored => seen = stored);

        Assert.Equal((5, 2, 5), (amounts.GetOrAdd("wood", 0), amounts["stone"], seen));
    }

    [Fact]
    public void TheFirstComparisonThatTellsTwoApartDecides()
    {
        List<int> numbers = [3, 2, 5, 8];

        // The first comparison puts even numbers before odd ones, and the second sorts descending
        // where the first finds a tie: 8, 2, then 5, 3.
        SortingHelper.Sort(numbers, [(a, b) => a % 2 - b % 2, (a, b) => b - a]);

        Assert.Equal([8, 2, 5, 3], numbers);
    }

    [Fact]
    public void OnlyNamesParseAsValuesOfAnEnumeration()
    {
        Assert.Equal(DayOfWeek.Friday, EnumUtil.ParseEnum<DayOfWeek>("fRIDAY"));
        // The platform's Enum.Parse would accept a number in text form, but this helper must
        // refuse it.
        Assert.Throws<ArgumentException>(() => EnumUtil.ParseEnum<DayOfWeek>("3"));
        Assert.Equal([DateTimeKind.Unspecified, DateTimeKind.Local], EnumUtil.Invert(DateTimeKind.Utc));
    }

    /// <summary>
    /// The full form drops days, while the shortest form folds them into hours, so 1 day and 2
    /// hours become 26. Hours are left out of the shortest form when there are none.
    /// </summary>
    [Theory]
    [InlineData("1.02:03:04", "02:03:04", "26:03:04")]
    [InlineData("5.00:00:00", "00:00:00", "120:00:00")]
    [InlineData("00:00:59", "00:00:59", "00:59")]
    public void TimeSpansReadLikeAClock(string span, string full, string shortest)
    {
        Assert.Equal(full, TimeSpan.Parse(span).ToFormattedTimeString());
        Assert.Equal(shortest, TimeSpan.Parse(span).ToShortestFormattedTimeString());
    }

    [Fact]
    public void UnixTimesCarryTheHourOffset()
    {
        // 86,400 seconds is midnight on 2 January, and two hours less is 22:00 the day before.
        // Converting back gives 22 × 3600 = 79,200, so the offset is not undone.
        var date = TimeUtils.FromUnixTime(86_400, timezoneHourOffset: -2);

        Assert.Equal((new DateTime(1970, 1, 1, 22, 0, 0), 79_200), (date, date.ToUnixTimestamp()));
        Assert.Equal(TimeSpan.Zero, TimeUtils.GetPositiveTimeSpan(date, TimeUtils.FromUnixTimeOrDefault(null)));
    }

    /// <summary>
    /// Math.Round would by default take 0.5 to 0 and 2.5 to 2, as it rounds halves to the even
    /// number.
    /// </summary>
    [Theory]
    [InlineData(0.5f, 1)]
    [InlineData(2.5f, 3)]
    [InlineData(-2.5f, -3)]
    public void HalvesRoundAwayFromZero(float value, int rounded) =>
        Assert.Equal(rounded, MathUtils.RoundToIntLikeJava(value));

    /// <summary>
    /// Red is clamped from 1.5 to FF and green from -0.2 to 00. Blue is 0.5 × 255 = 127.5, cut off
    /// to 127, which is 7F.
    /// </summary>
    [Fact]
    public void ColoursAreClampedAndCutOff() =>
        Assert.Equal("<color=#FF007F>x</color>", ColorUtils.Colorize(new Color(1.5f, -0.2f, 0.5f), "x"));

    [Fact]
    public void ADirectChildWinsOverADeeperOne()
    {
        using var world = new World();
        var root = Child(null, "root");
        var branch = Child(root, "branch");
        // This deeper leaf is created before the direct one, so a plain depth-first search would
        // return the wrong child.
        Child(branch, "leaf");
        var (deep, direct) = (Child(branch, "bud"), Child(root, "leaf"));

        Assert.Equal((direct, deep, null), (root.FindDeepChild("leaf"), root.FindDeepChild("bud"), root.FindDeepChild("fruit")));

        static Transform Child(Transform? parent, string name)
        {
            var child = new GameObject(name).Transform;
            child.SetParent(parent);
            return child;
        }
    }

    [Fact]
    public void AFollowerFindsTheMainCameraInOneFrameAndFollowsFromTheNext()
    {
        using var world = new World();
        var follower = new GameObject().AddComponent<FollowMainCamera>().Transform;
        new GameObject { Tag = Camera.MainTag }.AddComponent<Camera>().Transform.Position = Vector3.One;

        // The first step only finds the camera. The position is copied from the second step on.
        world.Step(0.02f);
        Assert.Equal(Vector3.Zero, follower.Position);
        world.Step(0.02f);
        Assert.Equal(Vector3.One, follower.Position);
    }

    /// <summary>
    /// The reds 0 and 200 are stretched from two pixels to four. Point repeats each one, while
    /// bilinear moves a quarter of the way per pixel and so ends at 150, not 200.
    /// </summary>
    [Theory]
    [InlineData(false, new[] { 0, 0, 200, 200 })]
    [InlineData(true, new[] { 0, 50, 100, 150 })]
    public void ARescaledTextureRepeatsOrMixesItsPixels(bool isBilinear, int[] reds)
    {
        var texture = new Texture(2, 1);
        texture.Pixels[1] = new Color32(200, 0, 0);
        Action<Texture, int, int> rescale = isBilinear ? TextureScalingHelper.Bilinear : TextureScalingHelper.Point;

        rescale(texture, 4, 2);

        // The source is one row high, so both target rows must be equal.
        Assert.Equal([.. reds, .. reds], texture.Pixels.ToArray().Select(pixel => (int)pixel.R));
    }

    private class Node
    {
        public Node? Parent;

        public Node? Hidden { get; private set; }

        public void Hide(Node node) => Hidden = node;
    }

    private sealed class Branch : Node
    {
        public readonly Dictionary<string, Node> ByName = [];
        public List<Node> Children = [];
        public (Node Node, int Count)[] Pairs = [];
        public Action? Changed;
    }
}
