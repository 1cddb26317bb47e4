namespace ORV.Workshop;

/// <summary>One template or model in an otherwise empty world.</summary>
internal sealed class LoneObject(World world, Action create) : ISubject
{
    public bool IsReady => true;

    public void Open()
    {
        create();
        Backdrop.SetUp(world);
    }
}
