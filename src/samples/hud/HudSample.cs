/*
 * Puts the HUD of a stage into four states. Each state is an iterator that first waits for Arrive,
 * then changes the models or calls services, and waits for the screen through Shown. InTrouble,
 * Looting and Camp end in FreezeAfter, which stops the clock, while Exploring only waits a second.
 * The order matters, because the character, its buffs and the stage are read after the stage has
 * been entered.
 */
using ORV.Msgs.Ui;
using ORV.Objectives.Events;
using ORV.Rules;
using static ORV.Objectives.StageObjective;

namespace ORV.Samples;

/// <summary>The HUD of a stage: on a good day, on a bad one, with loot in the air, and in the camp.</summary>
public sealed class HudSample() : StageSample(ScreenType.Hud)
{
    private CharacterModel Character => Models.Get<CharacterModel>();

    private BalancingModel Balancing => Models.Get<BalancingModel>();

    public IEnumerator<Wait> Exploring()
    {
        yield return Wait.For(Arrive());
        AddBuffs("buff_injury_Cut");
        Decide(0, ObjectiveStatus.Successful);
        yield return Shown();
        yield return Wait.Seconds(1);
    }

    public IEnumerator<Wait> InTrouble()
    {
        yield return Wait.For(Arrive());
        // Single throws unless the character arrives with exactly one stage buff, so the sample
        // player has to bring just one.
        Get<BuffService>().RemoveBuffAndPublish(Character, Character.StageBuffs.Values.Single());
        AddBuffs("buff_injury_Cut", "buff_injury_Burn", "buff_injury_Fever", "buff_injury_Sprain");
        Get<BuffService>().DeactivateNonPersistentBuffs();
        Character.Hunger.Current = 88;
        Character.Water = 3;
        // Index 0 and ^1 are the first and the last worn item, so the equipment must not be empty.
        Character.Equipment[0].Durability = Character.Equipment[^1].Durability = 0;
        Character.EquippedPet!.Alive = false;
        Character.EquippedPet.ReviveTimestamp = Get<TimeManager>().GetCurrentServerTime().AddSeconds(1500);
        var backpack = Models.Get<InventoryModel>();
        // Repeat yields one and the same stack Size times, so a change to one entry shows in all
        // of them. They come on top of what is carried already.
        backpack.Items.AddRange(Enumerable.Repeat(Stack("item_HANDS_Club", 1), backpack.Size));
        Decide(0, ObjectiveStatus.Failed);
        Decide(1, ObjectiveStatus.Successful);
        yield return Shown();
        yield return Wait.Seconds(1);
        // Health drops only after the HUD has been up for a second, so the HUD meets it as a
        // change. The freeze follows 0.2 seconds later.
        Character.Health /= 4;
        Broker.Pub(Character);
        yield return Wait.For(FreezeAfter(0.2f));
    }

    public IEnumerator<Wait> Looting()
    {
        yield return Wait.For(Arrive());
        Ui.Show(ScreenType.SpriteLayer);
        yield return Shown();

        var blueprint = Stack("item_CONSUMABLE_BlueprintObsidianBlade", 1);
        Broker.Pub(new MiniGameFinishedMessage(new() { ["chest"] = blueprint }));
        Broker.Pub(new ExpGainedMessage(36));
        Broker.Pub(new KnowledgePointUsedEvent(Get<StageService>().GetCurrentStage()!.KnowledgePoint!));
        Get<LootFeedbackService>().SpawnLootFeedback([Stack("item_MATERIAL_Branch", 3), Stack("item_CONSUMABLE_GemPouch", 1)]);
        Get<LootFeedbackService>().SpawnExp(36);
        yield return Wait.For(FreezeAfter(0.6f));
    }

    public IEnumerator<Wait> Camp()
    {
        yield return Wait.For(Arrive(IslandMapService.CampStageId));
        yield return Shown();
        yield return Wait.For(FreezeAfter(2.5f));
    }

    /// <summary>With all experience counted already, as after a visit to the map.</summary>
    private IEnumerator<Wait> Arrive(int stageId = SampleStageId)
    {
        // Arrive is no iterator itself, so this is set as soon as it is called, before the first
        // step of Enter runs.
        Models.Get<LevelUpModel>().CurrentShownExp = Character.CurrentExperience;
        return Enter(stageId);
    }

    /// <summary>Keeps on the screen what would be gone in a moment.</summary>
    private static IEnumerator<Wait> FreezeAfter(float seconds)
    {
        yield return Wait.Seconds(seconds);
        World.Current.Clock.SetFactor(nameof(HudSample), 0);
    }

    private void Decide(int objective, ObjectiveStatus status) =>
        Get<ObjectiveService>().ObjectiveCompleteWithStatus(objective, status);

    private void AddBuffs(params string[] types)
    {
        foreach (var buff in types.Select(Balancing.GetBuff))
            Get<BuffService>().AddOrReplaceBuff(Character, buff);
    }

    private InventoryItemModel Stack(string item, int count) => new() { ItemDefinition = Balancing.GetItem(item), Count = count };
}
