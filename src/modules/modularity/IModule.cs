using Com.QuillMoor.Core.Engine.Module.Data;

namespace Com.QuillMoor.Core.Engine.Module.Api;

/// <summary>A self-contained library that is installed once and lives as long as the process.</summary>
public interface IModule
{
    /// <summary>A module without one is refused.</summary>
    ModuleVersion? Version { get; }

    /// <summary>The modules that this one needs; the module system installs those that are missing.</summary>
    List<Type> dependencyTypes { get; }

    void Install();

    /// <summary>Throws if something that the module needs is missing.</summary>
    void VerifyDependencies(IModuleGetter moduleList);

    void Uninstall();
}
