using Com.QuillMoor.Core.Engine.Module;
using Com.QuillMoor.Core.Engine.Module.Api;

namespace Com.Quillmoor.Core.Engine.SingleSignOn;

/// <summary>The module that owns the service for signing in with the platform's player account.</summary>
public sealed class SingleSignOnModule() : AbsModule("singleSignOnModuleVersion")
{
    public SingleSignOnService SingleSignOnService
    {
        get => field ?? throw new InvalidOperationException("The sign-on module is not installed.");
        set;
    }

    public override void Install() =>
        SingleSignOnService = new SingleSignOnService(ModularityUtils.CreateModularityChild(nameof(SingleSignOnModule)));
}
