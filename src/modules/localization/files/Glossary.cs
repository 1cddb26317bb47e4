namespace Com.Quillmoor.Core.Localization.LocaTool;

/// <summary>What things are called in each language, and what they are never called.</summary>
public sealed class Glossary : Asset
{
    public List<Term> Terms = [];

    /// <summary>
    /// One thing. Where others share a word with it, only texts whose keys begin with <see cref="Keys"/> count.
    /// </summary>
    [Inline]
    public sealed class Term
    {
        public string Keys = "";
        public List<Word> Words = [];
    }

    /// <summary>The thing's word in one language.</summary>
    [Inline]
    public sealed class Word
    {
        public Locale Locale;
        public string Use = "";
        public List<string> Never = [];
    }
}
