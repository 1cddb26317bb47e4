/*
 * Converts a design data set from the server, completes and checks it, and then copies it into the
 * existing BalancingModel. A SearchList message replaces only the search entries.
 */
using System.Reflection;
using ORV.Rules;

namespace ORV.Builder;

/// <summary>Puts a new game-design data set into the one model that everybody holds.</summary>
public sealed class BalancingModelBuilder : BaseModelBuilder<BalancingModel>
{
    /// <summary>
    /// Only properties with a setter are copied; one without would be left out of every update.
    /// </summary>
    private static readonly PropertyInfo[] Contents =
        [.. typeof(BalancingModel).GetProperties().Where(member => member.CanWrite)];

    private EngineApplicationWrapper _application = null!;

    [Inject]
    public void AfterInject(EngineApplicationWrapper application) => _application = application;

    protected override void RegisterConverters()
    {
        RegisterConverter<Proto.BalancingProfile>(CreateOrUpdateBalancingModel);
        RegisterConverter<Proto.SearchList>(UpdateSearchEntries);
    }

    private BalancingModel CreateOrUpdateBalancingModel(Proto.BalancingProfile profile)
    {
        var model = Balancing;
        var converted = BalancingConverter.Convert(profile);
        converted.ClientVersion = _application.AppVersion;
        converted.Server = GetOrInit<NetworkConfigurationModel>().GameHost;

        // What a profile does not bring outlives it.
        converted.ItemSearchs = model.ItemSearchs;
        // TryAdd lets the new profile win: with levels 1 and 2 held and 2 and 3 arriving, 1 is
        // kept and 2 and 3 are the new ones.
        foreach (var (number, level) in model.Levels)
            converted.Levels.TryAdd(number, level);
        if (DataSetRules.FindFault(converted) is { } fault)
            throw new InvalidDataException(fault);

        // Copied only after the check, so a faulty set leaves the old data whole. The model object
        // stays the same, so those who hold it see the new values.
        foreach (var property in Contents)
            property.SetValue(model, property.GetValue(converted));
        return model;
    }

    private BalancingModel UpdateSearchEntries(Proto.SearchList list)
    {
        Balancing.ItemSearchs = BalancingConverter.Convert(list);
        return Balancing;
    }
}
