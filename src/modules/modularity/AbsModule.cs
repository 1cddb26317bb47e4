/*
 * Gives modules empty install, verify and uninstall steps to override, and loads their version
 * during construction, so a bad version resource throws before the module can be registered.
 */
using Com.QuillMoor.Core.Engine.Module.Data;
using Package.Engine;

namespace Com.QuillMoor.Core.Engine.Module.Api;

/// <summary>The base of modules that read their version from a text resource.</summary>
public abstract class AbsModule : IModule
{
    protected AbsModule()
    {
    }

    protected AbsModule(string? versionFileName)
    {
        if (versionFileName is null)
            throw new ModularityException(ModularityException.ModuleVersionNullFileName);
        var file = World.Current.Resources.Load<TextAsset>(versionFileName);
        if (!file.Exists())
            throw new ModularityException(ModularityException.ModuleVersionFileNotFound, versionFileName);
        Version = new ModuleVersion(file.Text, versionFileName);
    }

    /// <summary>
    /// Stays null after the parameterless constructor; such a class must override it, or
    /// ModuleStorage refuses the module.
    /// </summary>
    public virtual ModuleVersion? Version { get; }

    public virtual List<Type> dependencyTypes { get; protected set; } = [];

    public virtual void Install()
    {
    }

    public virtual void VerifyDependencies(IModuleGetter moduleList)
    {
    }

    public virtual void Uninstall()
    {
    }
}
