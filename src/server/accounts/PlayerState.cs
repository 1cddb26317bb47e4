namespace ORV.Server;

/// <summary>What the server remembers of a player. Times are Unix seconds; local ones are shifted by the time zone.</summary>
internal sealed class PlayerState
{
    public string Name { get; set; } = "";
    public int Timezone { get; set; }
    public bool PushDisabled { get; set; }

    /// <summary>The last id given to an item, a pet, a message or a friend request.</summary>
    public int LastId { get; set; }

    public int Level { get; set; }
    public int Experience { get; set; }
    public int RankingPoints { get; set; }
    public int Health { get; set; }
    public Models.Embedded.Knowledge Knowledge { get; } = new();
    public List<string> Skills { get; } = [];
    public List<Recipe> Recipes { get; } = [];
    public List<Buff> Buffs { get; } = [];

    public int Water { get; set; }
    public long WaterCountedUntil { get; set; }
    public int Premium { get; set; }
    public int MysteryKeys { get; set; }
    public List<Currency> Currencies { get; } = [];

    public InventoryModel Backpack { get; } = new();
    public CampInventoryModel Storage { get; } = new();
    public List<InventoryItemModel> Equipment { get; } = [];

    /// <summary>The item that was crafted last, which is the one that a reroll replaces.</summary>
    public int LastCraftedId { get; set; }

    /// <summary>By type; level 0 is unlocked and not yet built.</summary>
    public Dictionary<string, int> Buildings { get; } = [];

    public List<Job> Jobs { get; } = [];

    public List<Pet> Pets { get; } = [];
    public string? EquippedPet { get; set; }

    /// <summary>By perk, whether it fires the next times; the client holds the same lists.</summary>
    public Dictionary<string, List<int>> PerkRolls { get; } = [];

    public Journey Journey { get; } = new();
    public int StoryProgress { get; set; }
    public List<string> Features { get; } = [];
    public List<string> DoneTutorials { get; } = [];
    public List<string> UsedUniquePois { get; } = [];

    /// <summary>The sources that have given their <see cref="FirstFind"/>.</summary>
    public List<string> FirstFinds { get; } = [];

    public ShownStages ShownStages { get; } = new();

    public StageRun? Run { get; set; }

    /// <summary>The challenge that the last start has paid back; a client that has lost the answer asks again.</summary>
    public Identifier? RefundedStage { get; set; }

    public List<Quest> Quests { get; } = [];
    public Questline? Questline { get; set; }

    /// <summary>What has been done towards steps of questlines that have not come up yet, by their text id.</summary>
    public Dictionary<string, int> HeadStarts { get; } = [];

    public DailyState Today { get; set; } = new();
    public int DailyLoginProgress { get; set; }
    public long DailyLoginClaimedAt { get; set; }
    public long FreeWaterClaimedAt { get; set; }

    /// <summary>Older files hold it on the player's clock, behind the time zone.</summary>
    public long FreeWaterClaimedAtLocal { set => FreeWaterClaimedAt = value - Timezone * TimeSpan.SecondsPerHour; }

    public Trader? Trader { get; set; }
    public ErrandTrader? Errands { get; set; }

    /// <summary>By friend, when they last worked or fought for the player; 0 for never.</summary>
    public Dictionary<int, long> Friends { get; } = [];

    /// <summary>By request id, the castaway who asks to be a friend.</summary>
    public Dictionary<int, int> FriendRequests { get; } = [];

    /// <summary>The player's own requests that are still open.</summary>
    public List<SentRequest> SentRequests { get; } = [];

    /// <summary>When the castaways next think of the player; 0 until they have met.</summary>
    public long NextVisitAt { get; set; }

    public List<Message> Inbox { get; } = [];

    // These name offers only to compare them, so one that the data has lost does no harm.
    public Dictionary<string, long> OffersBoughtAt { get; } = [];
    public Dictionary<int, long> OffersSeenAt { get; } = [];
    public List<Subscription> Subscriptions { get; } = [];

    public StoreOrder? StoreOrder { get; set; }
}

/// <summary>The last purchase that the store has confirmed.</summary>
internal sealed class StoreOrder
{
    public required string Code { get; init; }
    public bool IsSettled { get; set; }
}

/// <summary>A request to a castaway, and the time at which they will say yes.</summary>
internal sealed record SentRequest(int Id, int Castaway, long AnswerAt);

/// <summary>What starts anew at the player's midnight.</summary>
internal sealed class DailyState
{
    public DateOnly Date { get; set; }
    public int WaterRefills { get; set; }
    public Dictionary<string, int> FreeUses { get; } = [];
}

/// <summary>The stage that the player is in; what has been used, killed or opened is taken out of it.</summary>
internal sealed class StageRun
{
    public required Stage Stage { get; init; }
    public bool IsFarmed { get; init; }
    public bool IsLost { get; set; }
    public int ChestsOpened { get; set; }

    /// <summary>What a challenge has cost; none for a stage that is entered for water, which flows back by itself.</summary>
    public Currency? Coins { get; init; }

    /// <summary>The camp that the player is in all the while, if the stage is farmed from there.</summary>
    public StageRun? Camp { get; init; }
}
