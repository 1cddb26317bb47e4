/*
 * Tests the tree of objects: switching on and off, destroying, finding by name or path, and
 * changing parents. The tests build small trees of probes, act on one object and compare either
 * the diary, which shows whom a change reached and in what order, or the state of the objects.
 * Several clear the diary once the tree stands, so that its creation does not count.
 */
namespace SceneEngine.Tests;

public sealed class ObjectTests : EngineTest
{
    [Fact]
    public void SwitchingReachesParentsBeforeChildrenAndPassesThoseThatAreOffThemselves()
    {
        var root = NewProbe("root");
        NewProbe("grandchild", NewProbe("first", root));
        // Being off itself, this one has no entry in either list: its state does not change with
        // its parent's.
        NewProbe("off", root).GameObject.SetActive(false);
        NewProbe("last", root);
        Diary.Clear();

        root.GameObject.SetActive(false);
        AssertDiary("root disabled, first disabled, grandchild disabled, last disabled");
        root.GameObject.SetActive(true);
        AssertDiary("root enabled, first enabled, grandchild enabled, last enabled");
    }

    [Fact]
    public void AnObjectThatSwitchesItselfOffWhileBeingEnabledLeavesItsChildrenAlone()
    {
        var root = NewProbe("root");
        NewProbe("child", root);
        root.GameObject.SetActive(false);
        // The hook is set after the first switch-off, so it runs in the switch-on below. The
        // nested call must end that switch-on before it gets to the child, and the step must not
        // start the root.
        root.On["enabled"] = () => root.GameObject.SetActive(false);
        Diary.Clear();

        root.GameObject.SetActive(true);
        Step();

        AssertDiary("root enabled, root disabled");
    }

    [Fact]
    public void WhatIsDestroyedStaysUntilTheEndOfTheFrameAndThenCountsAsMissing()
    {
        var root = NewProbe("root");
        var child = NewProbe("child", root);
        var grandchild = NewProbe("grandchild", child);
        child.GameObject.Destroy();
        // Destroy only marks the branch, so until the step the objects exist and the parent still
        // counts its child.
        Assert.True(grandchild.Exists());
        Assert.Equal(1, root.Transform.ChildCount);

        Step();

        Assert.False(child.GameObject.Exists() || grandchild.Exists() || grandchild.Transform.Exists());
        Assert.Equal(0, root.Transform.ChildCount);
        // The whole branch is disabled before any of it is destroyed, parents first both times.
        Assert.Equal(["child disabled", "grandchild disabled", "child destroyed", "grandchild destroyed"], Diary.TakeLast(4));
    }

    /// <summary>
    /// A bare name gives the first active match down the tree, so a/b/leaf comes before c/leaf. A
    /// leading slash starts at a root, which b is not.
    /// </summary>
    [Theory]
    [InlineData("leaf", "a/b/leaf")]
    [InlineData("c/leaf", "c/leaf")]
    [InlineData("/a/b", "a/b")]
    [InlineData("/b", null)]
    [InlineData("hidden", null)]
    public void ObjectsAreFoundByNameOrPathAmongTheActive(string wanted, string? path)
    {
        var a = NewProbe("a");
        // This switches off "hidden", the parent of the new leaf, so the first leaf in the tree
        // must be passed over.
        NewProbe("leaf", NewProbe("hidden", a)).Transform.Parent!.GameObject.SetActive(false);
        NewProbe("leaf", NewProbe("b", a));
        NewProbe("leaf", NewProbe("c"));
        Assert.Equal(path, GameObject.Find(wanted)?.Transform.Path);
    }

    /// <summary>
    /// If the local placement is kept, (1, 2, 3) is doubled to (2, 4, 6), turned by 90 degrees to
    /// (6, 4, -2) and moved by 10 to (16, 4, -2).
    /// </summary>
    [Theory]
    [InlineData(true, 1, 2, 3)]
    [InlineData(false, 16, 4, -2)]
    public void ANewParentKeepsEitherTheWorldOrTheLocalPlacement(bool keepWorld, float x, float y, float z)
    {
        var parent = new GameObject().Transform;
        (parent.Position, parent.EulerAngles, parent.LocalScale) = (new Vector3(10, 0, 0), new Vector3(0, 90, 0), new Vector3(2));
        var child = new GameObject().Transform;
        child.Position = new Vector3(1, 2, 3);

        child.SetParent(parent, keepWorld);

        Assert.True(Vector3.Distance(new Vector3(x, y, z), child.Position) < 1e-4f, child.Position.ToString());
        Assert.Equal(keepWorld ? 1 : 2, child.WorldScale.X, 4);
        // Whichever placement was kept, the child must follow its parent from now on.
        parent.Position += Vector3.Up;
        Assert.Equal(y + 1, child.Position.Y, 4);
    }

    [Fact]
    public void NothingCanBecomeItsOwnDescendant()
    {
        var root = NewProbe("root");
        Assert.Throws<InvalidOperationException>(() => root.Transform.SetParent(NewProbe("child", root).Transform));
    }
}
