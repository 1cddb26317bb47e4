namespace ORV.Messaging;

/// <summary>A quest is about to be claimed.</summary>
public sealed record WillClaimQuestMessage(BalancingModel.QuestDefinition QuestDefinition);
