using ORV.Game.NPC;

namespace ORV.Samples;

/// <summary>Begins a battle against enemies of one's choice, of which the server knows nothing.</summary>
public static class Ambush
{
    private const int NoId = -1;

    /// <summary>They appear beside the player as one group, and the start screen opens.</summary>
    public static List<MonsterModel> Spring(Container container, params string[] enemyTypes)
    {
        var player = container.Resolve<GameObjectLookupService>().GetPlayer()!.Transform;
        var preparation = container.Resolve<CombatPreparationService>();
        var group = new EnemyGroupModel();
        foreach (string type in enemyTypes)
        {
            var definition = container.Resolve<BalancingService>().GetEnemyDefinition(type);
            var template = container.Resolve<ResourceLinkingService>().Get<ParticipantResourceLink>(type)!.SpawnedPrefab!;
            var holder = container.Resolve<InstantiationService>().InstantiatePrefab(template.GameObject, player.Position);
            holder.Transform.SetParent(player.Parent);
            var enemy = holder.GetComponentInChildren<EnemyNpcBehaviour>()!;
            group.Enemies.Add(enemy.EncounterDefinition = new(NoId, new(definition), definition, [], group, isLeader: false));
            preparation.AddParticipant(enemy);
        }

        preparation.PrepareAndShowBattleStartView();
        return group.Enemies;
    }

    /// <summary>Puts a partner at the player's side, who has joined already.</summary>
    public static void BringPartner(Container container, params string[] actions)
    {
        var balancing = container.Resolve<BalancingService>();
        var attributes = container.Resolve<ModelCache>().Get<CharacterModel>().AttributeCurrent;
        container.Resolve<ModelCache>().Get<StageModel>().CoopPartnerModel =
            new([.. actions.Select(balancing.GetCombatActionDefinition)], CoopPartnerModel.DefaultRole)
            {
                CharacterName = "Jonas",
                Level = 11,
                IsFemale = false,
                CoopPartnerStatus = CoopPartnerModel.CoopStatus.Discovered,
                AttributeBase = attributes,
                AttributeCurrent = attributes,
                Health = attributes.MaxHitpoints,
            };

        var player = container.Resolve<GameObjectLookupService>().GetPlayer()!.Transform;
        var partner = container.Resolve<InstantiationService>().InstantiatePrefab(
            World.Current.Resources.Load<GameObject>("templates/figures/partner")!, player.Position);
        partner.Transform.SetParent(player.Parent);
        partner.RequireComponent<Controller.CharacterCustomizationController>().SetSleepingState(false);
    }
}
