namespace SceneEngine.Tests;

public sealed class ObjectTests : EngineTest
{
    [Fact]
    public void Switching_reaches_parents_before_children_and_passes_those_that_are_off_themselves()
    {
        var root = NewProbe("root");
        NewProbe("grandchild", NewProbe("first", root));
        NewProbe("off", root).GameObject.SetActive(false);
        NewProbe("last", root);
        Diary.Clear();

        root.GameObject.SetActive(false);
        AssertDiary("root disabled, first disabled, grandchild disabled, last disabled");
        root.GameObject.SetActive(true);
        AssertDiary("root enabled, first enabled, grandchild enabled, last enabled");
    }

    [Fact]
    public void An_object_that_switches_itself_off_while_being_enabled_leaves_its_children_alone()
    {
        var root = NewProbe("root");
        NewProbe("child", root);
        root.GameObject.SetActive(false);
        root.On["enabled"] = () => root.GameObject.SetActive(false);
        Diary.Clear();

        root.GameObject.SetActive(true);
        Step();

        AssertDiary("root enabled, root disabled");
    }

    [Fact]
    public void What_is_destroyed_stays_until_the_end_of_the_frame_and_then_counts_as_missing()
    {
        var root = NewProbe("root");
        var child = NewProbe("child", root);
        var grandchild = NewProbe("grandchild", child);
        child.GameObject.Destroy();
        Assert.True(grandchild.Exists());
        Assert.Equal(1, root.Transform.ChildCount);

        Step();

        Assert.False(child.GameObject.Exists() || grandchild.Exists() || grandchild.Transform.Exists());
        Assert.Equal(0, root.Transform.ChildCount);
        Assert.Equal(["child disabled", "grandchild disabled", "child destroyed", "grandchild destroyed"], Diary.TakeLast(4));
    }

    [Theory]
    [InlineData("leaf", "a/b/leaf")]
    [InlineData("c/leaf", "c/leaf")]
    [InlineData("/a/b", "a/b")]
    [InlineData("/b", null)]
    [InlineData("hidden", null)]
    public void Objects_are_found_by_name_or_path_among_the_active(string wanted, string? path)
    {
        var a = NewProbe("a");
        NewProbe("leaf", NewProbe("hidden", a)).Transform.Parent!.GameObject.SetActive(false);
        NewProbe("leaf", NewProbe("b", a));
        NewProbe("leaf", NewProbe("c"));
        Assert.Equal(path, GameObject.Find(wanted)?.Transform.Path);
    }

    [Theory]
    [InlineData(true, 1, 2, 3)]
    [InlineData(false, 16, 4, -2)]
    public void A_new_parent_keeps_either_the_world_or_the_local_placement(bool keepWorld, float x, float y, float z)
    {
        var parent = new GameObject().Transform;
        (parent.Position, parent.EulerAngles, parent.LocalScale) = (new Vector3(10, 0, 0), new Vector3(0, 90, 0), new Vector3(2));
        var child = new GameObject().Transform;
        child.Position = new Vector3(1, 2, 3);

        child.SetParent(parent, keepWorld);

        Assert.True(Vector3.Distance(new Vector3(x, y, z), child.Position) < 1e-4f, child.Position.ToString());
        Assert.Equal(keepWorld ? 1 : 2, child.WorldScale.X, 4);
        parent.Position += Vector3.Up;
        Assert.Equal(y + 1, child.Position.Y, 4);
    }

    [Fact]
    public void Nothing_can_become_its_own_descendant()
    {
        var root = NewProbe("root");
        Assert.Throws<InvalidOperationException>(() => root.Transform.SetParent(NewProbe("child", root).Transform));
    }
}
