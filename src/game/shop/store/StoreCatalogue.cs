using Com.Quillmoor.Core.Localization.LocaTool;

namespace ORV.Store;

/// <summary>What the store sells, by the codes that the server's shop uses, and at which make-believe prices.</summary>
public sealed class StoreCatalogue : Asset
{
    public const string Path = "settings/store_catalogue";

    public List<Ware> Wares = [];

    /// <summary>One line of the price list.</summary>
    [Inline]
    public sealed class Ware
    {
        public string Id = "";
        public int Doubloons;

        [TextKey(LocalizationService.KeyPrefix)]
        public string NameKey = "";
    }
}
