using System.Xml.Serialization;
using MemoryPack;
using ORV.Helper;
using ORV.Models.Embedded;

namespace ORV.Models;

public partial class BalancingModel
{
    /// <summary>Whom an action or an effect is aimed at.</summary>
    public enum CombatTarget { Self, Friend, Enemy, Default, Party, Enemies, Everybody, None }

    /// <summary>What an effect of a combat action does.</summary>
    public enum CombatEffectType
    {
        Stance, StanceRemove, Buff, BuffRemove, Initiative, AttackMultiplier, AttackAdditional, DamageMultiplier,
        DamageAdditional, Spawn, Speech,
    }

    /// <summary>The moments of a battle at which an enemy has an action of its own.</summary>
    public enum CombatStateActionType { Queued, Charged, Entry, Fiesta, Solo, Death }

    /// <summary>Whether a buff helps or harms; <see cref="All"/> serves only as a filter.</summary>
    public enum BuffCategory { Buff, Debuff, All }

    /// <summary>A move in battle.</summary>
    [MemoryPackable(GenerateType.CircularReference, SerializeLayout.Sequential)]
    public sealed partial class CombatActionDefinition : EntityDefinitionModel
    {
        public List<CombatEffectDefinition> CombatEffects { get; set; } = [];
        public int Initiative { get; set; }
        public CombatTarget CombatActionTarget { get; set; }
        public int Charges { get; set; }

        /// <summary>The action that the charges build up to. Such chains may run in a circle, which XML cannot hold.</summary>
        [XmlIgnore]
        public CombatActionDefinition? ChargeCombatAction { get; set; }
    }

    /// <summary>One consequence of a combat action.</summary>
    [MemoryPackable]
    public sealed partial class CombatEffectDefinition
    {
        public string Value { get; set; } = "";
        public CombatEffectType CombatEffectType { get; set; }
        public CombatTarget CombatEffectTarget { get; set; }
        public float Trigger { get; set; }
    }

    /// <summary>The states that a fighter can be put into, by their numbers in <see cref="StanceDefinition.Stance"/>.</summary>
    public enum StanceNumber { Invincible, Invisible, Taunt, Stunned, ExhaustedS, Confused, ExhaustedM, ExhaustedL, ExhaustedXL }

    /// <summary>A state that a fighter can be put into.</summary>
    [MemoryPackable]
    public sealed partial class StanceDefinition : EntityDefinitionModel
    {
        /// <summary>A <see cref="StanceNumber"/>.</summary>
        public int Stance { get; set; }
        public int Duration { get; set; }
        public BuffCategory Category { get; set; }
    }

    /// <summary>A passing change of attributes or health: a meal, a potion, an injury.</summary>
    [MemoryPackable]
    public sealed partial class BuffDefinition : EntityDefinitionModel
    {
        /// <summary>The item that cures it; may be empty.</summary>
        public string RemoveItem { get; set; } = "";

        /// <summary>The buff that takes its place when it expires; may be empty.</summary>
        public string FollowUp { get; set; } = "";
        public BuffCategory Category { get; set; }
        public bool IsFoodBuff { get; set; }

        /// <summary>Stages for a persistent buff, otherwise seconds.</summary>
        public int Duration { get; set; }
        public Modifier Modifier { get; set; } = new();

        /// <summary>The change of health, spread over the whole duration.</summary>
        public int HotValue { get; set; }
        public int PremiumCosts { get; set; }
        public bool Persistent { get; set; }

        public bool IsDebuff() => Category == BuffCategory.Debuff;
    }

    /// <summary>A kind of enemy.</summary>
    [MemoryPackable]
    public sealed partial class EnemyDefinition : EntityDefinitionModel
    {
        public enum CombatRoleType { Default, Leader, Tank, Damage, Buff }

        public int Attack { get; set; }
        public int AttackSpeed { get; set; }
        public int Defence { get; set; }
        public int HitPoints { get; set; }
        public int WalkingSpeed { get; set; }
        public int Experience { get; set; }
        public int RankingPoints { get; set; }
        public int InjuryChance { get; set; }
        public string InjuryBuff { get; set; } = "";
        public int CritChance { get; set; }
        public int DodgeChance { get; set; }
        public List<CombatActionDefinition> CombatActions { get; set; } = [];
        public SerializableDictionary<CombatStateActionType, CombatActionDefinition> CombatStateActions { get; set; } = [];
        public int Level { get; set; }
        public string CombatPattern { get; set; } = "";
        public string CombatGroupPattern { get; set; } = "";
        public CombatRoleType CombatRole { get; set; }
        public int RageCount { get; set; }
        public string RagePattern { get; set; } = "";
    }

    /// <summary>The part that a co-op partner plays in battle.</summary>
    [MemoryPackable]
    public sealed partial class RoleDefinition : EntityDefinitionModel
    {
        public List<string> CombatActions { get; set; } = [];
    }
}
