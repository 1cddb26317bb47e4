using UIAutomation.Engine3d;
using UIAutomation.Engine3d.ext;
using UIAutomation.TestModule.EngineElements;

namespace UIAutomation.TestModule.ext;

/// <summary>Gives a test script a point of the screen that it can treat like an element.</summary>
public sealed class FakePointElement
{
    private readonly InteractionActionsUiCache _uiObjectsProcessor;
    private readonly EngineElement _element;
    private readonly string _id;

    public FakePointElement(EngineDriver driver)
    {
        _uiObjectsProcessor = driver.GetSceneBehaviorReference().RequireComponent<InteractionActionsUiCache>();
        _id = $"{FakePoint.DefaultId}_{_uiObjectsProcessor.GetFakePointObjetcsCount()}";
        _uiObjectsProcessor.AddFakePoint(_id);
        _element = new EngineElementImpl(By.Id(_id), InteractionActionsUiCache.Kind, driver);
    }

    /// <summary>Moves the point; in scroll units, from the bottom left.</summary>
    public EngineElement At(float x, float y)
    {
        _uiObjectsProcessor.SetFakePointObjectPosition(_id, x, y);
        return _element;
    }
}
