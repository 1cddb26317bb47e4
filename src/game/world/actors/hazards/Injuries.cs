namespace ORV.Hazards.Base;

/// <summary>What every kind of hazard may leave the player with.</summary>
public sealed class Injuries
{
    [Inject] private readonly ModelCache _modelCache = null!;
    [Inject] private readonly BuffService _buffService = null!;
    [Inject] private readonly BalancingService _balancingService = null!;

    /// <summary>A buff that the data does not know is logged, and does not keep the strike from ending.</summary>
    public void Inflict(HazardModel hazard)
    {
        string injury = hazard.Definition.InjuryBuff;
        if (string.IsNullOrEmpty(injury) || _modelCache.Get<CharacterModel>() is not { } character)
            return;

        if (_balancingService.GetModel().Buffs.ContainsKey(injury))
            _buffService.ObtainBuff(character, _balancingService.GetBuffDefinition(injury));
        else
            LoggingService.LogError($"The Buff was not found in the balancing data: {injury}");
    }
}
