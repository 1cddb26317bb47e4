namespace UIAutomation.TestModule;

/// <summary>Names an element for a test script. A value begins with the kind of element: "UI::" or "GAME::".</summary>
public sealed record By(string LocatorType, string LocatorValue, GameObject? Go = null)
{
    public static By Id(string id) => new("id", id);

    public static By Name(string name) => new("name", name);

    public static By Xpath(string xpath) => new("xpath", xpath);

    /// <summary>The object's own name or path, not cleaned.</summary>
    public static By EngineName(string nameOrPath) => new("className", nameOrPath);

    public static By GameObject(GameObject? go) => go.Exists()
        ? new By("go", go.Name, go)
        : throw new ElementNotFoundException("Error: Trying to locate element by non existing or not active game object");

    public static By ById(string id) => Id(id);

    public static By ByName(string name) => Name(name);

    public static By ByXpath(string xpath) => Xpath(xpath);

    public static By ByClassName(string nameOrPath) => EngineName(nameOrPath);

    public static By ByGameObject(GameObject? go) => GameObject(go);

    public override string ToString() => $"[locator type: {LocatorType}][locator value: {LocatorValue}]";
}
