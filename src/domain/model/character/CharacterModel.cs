using System.Xml.Serialization;
using ORV.Helper;
using ORV.Models.Embedded;
using static ORV.Models.BalancingModel;

namespace ORV.Models;

/// <summary>The player's character with all that it owns, the backpack aside. Times are Unix seconds of the server.</summary>
public sealed partial class CharacterModel : BaseCharacterModel
{
    public CharacterModel() => Level = 1;

    /// <summary>Until the login an empty one stands in, without a name or a time zone.</summary>
    public bool IsStandIn => CharacterName.Length == 0;

    public int CurrentExperience { get; set; }
    public int RankingPoints { get; set; }
    public HungerData Hunger { get; set; } = new();

    /// <summary>Set while a death has been handled, so that it is handled once.</summary>
    public bool DeathTriggered { get; set; }
    public List<string> SkillIds { get; set; } = [];
    public List<Currency> Currencies { get; set; } = [];
    public List<Freemium> Freemiums { get; set; } = [];

    /// <summary>A feature is unlocked when its status is above 0.</summary>
    public SerializableDictionary<string, int> UnlockedFeatures { get; set; } = [];
    public Knowledge Knowledge { get; set; } = new();
    public int Water { get; set; }
    public long WaterLastUpdate { get; set; }
    public int Premium { get; set; }
    public int PremiumWaterRefills { get; set; }
    public int MysteryKeys { get; set; }
    public int StoryProgress { get; set; }

    /// <summary>The story progress when the island map last loaded, so that an advance since then can be noticed.</summary>
    public int StoryProgessBeforeStage { get; set; }
    public long LastSentDailyRewardTrigger { get; set; }
    public long LastDailyRewardClaim { get; set; }
    public int DailyLoginProgress { get; set; }
    public long LastFreeDailyWaterClaim { get; set; }
    public SerializableDictionary<PerkType, Perk> Perks { get; set; } = [];

    /// <summary>Hours ahead of UTC.</summary>
    public int Timezone { get; set; }

    [XmlIgnore]
    public override List<CombatActionDefinition> CombatActions => [.. Equipment.SelectMany(item => item.GetCombatActions())];

    /// <summary>The player's balance of one currency.</summary>
    public sealed class Currency : IModel
    {
        public required CurrencyDefinition Definition { get; set; }
        public int Amount { get; set; }

        /// <summary>All that was ever gained, spent or not.</summary>
        public int Collected { get; set; }
    }

    /// <summary>How many free uses of a premium service the player has taken.</summary>
    public sealed class Freemium : IModel
    {
        public enum FreemiumType
        {
            ITEM_REPAIR, PET_FEED, CRAFTING_REROLL, SHELLTRADER_REFRESH, ERRANDTRADER_REFRESH, SEND_TO_INBOX,
        }

        public FreemiumDefinition? Definition { get; set; }
        public int Usages { get; set; }
    }
}
