namespace ORV.Models;

public sealed partial class CharacterModel
{
    /// <summary>A perk that the character has, and what decides whether it fires.</summary>
    public sealed class Perk : IModel
    {
        public required BalancingModel.PerkDefinition Definition { get; set; }

        /// <summary>In percent.</summary>
        public float Chance { get; set; }

        /// <summary>Outcomes that the server has rolled in advance; 1 fires.</summary>
        public List<int> TriggerQueue { get; set; } = [];

        public bool HasChance() => Chance > 0;

        /// <summary>Each call uses up a roll.</summary>
        public bool IsQueueTriggered()
        {
            if (!HasChance() || TriggerQueue.Count == 0)
                return false;

            int outcome = TriggerQueue[0];
            TriggerQueue.RemoveAt(0);
            return outcome == 1;
        }

        public float Apply(float value) => Definition.Apply(value);
    }
}
