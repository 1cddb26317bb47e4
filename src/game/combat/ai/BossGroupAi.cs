namespace ORV.Combat;

/// <summary>The AI for a group around a boss, which follows the same rules as any other group.</summary>
public sealed class BossGroupAi(
    ORVMessageBroker messageBroker, ModelCache modelCache, RandomService randomService, EnemyGroupModel? groupModel)
    : EncounterGroupAi(messageBroker, modelCache, randomService, groupModel);
