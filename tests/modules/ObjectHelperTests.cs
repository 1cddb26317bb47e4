/*
 * Checks two helpers: one lists, names and finds scene objects by hash, the other turns screen
 * fractions into a rectangle.
 */
using CoreModules.CoreEngineHelpers.Engine;

namespace Modules.Tests;

public sealed class ObjectHelperTests : WorldTest
{
    /// <summary>
    /// B is inactive and two objects are called C, so the listing must include hidden objects and
    /// the hash must tell equal names apart by more than the name.
    /// </summary>
    public ObjectHelperTests() => StartWith(("tree.xml", """
        <object name="A">
          <object name="B" active="false"><object name="C" /></object>
          <object name="C" />
        </object>
        """));

    [Fact]
    public void ObjectsAreListedDepthFirstAndFoundAgainByTheirHash()
    {
        World.Resources.Require<GameObject>("tree").Instantiate().Name = "A";

        var all = GameObjectHelpers.GetAllGameObjectsInScene();

        // A path names only the parents, each followed by a slash, so the root has an empty one.
        Assert.Equal(["", "A/", "A/B/", "A/"], all.Select(found => GameObjectHelpers.GetPathInHierarchy(found.Transform)));
        Assert.Equal(all, all.Select(GameObjectHelpers.GetGameObjectHash).Select(GameObjectHelpers.GetGameObjectByHash));
    }

    /// <summary>
    /// The numbers fit a screen of 1900 by 1000: width 0.2 × 1900 = 380, and left edge 0.5 × 1900 -
    /// 380 / 2 = 760.
    /// </summary>
    [Fact]
    public void TheScreenCountsInWholeHundreds() =>
        Assert.Equal(new Rect(760, 450, 380, 100), UIHelpers.CalcGUIRect(0.5f, 0.5f, 0.2f, 0.1f));
}
