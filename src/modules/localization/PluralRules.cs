namespace Com.Quillmoor.Core.Localization.LocaTool;

/// <summary>The rules by which languages choose, for a count, one of the forms of a text.</summary>
internal static class PluralRules
{
    public static int NoPlural(int n) => 0;

    public static int SimplePlural(int n) => n == 1 ? 0 : 1;

    public static int PluralAboveOne(int n) => n > 1 ? 1 : 0;

    public static int Arabic(int n) => (n, n % 100) switch
    {
        ( >= 0 and <= 2, _) => n,
        (_, >= 3 and <= 10) => 3,
        (_, >= 11) => 4,
        _ => 5,
    };

    public static int Slavic(int n) => EndsIn(n, 1, 1) ? 0 : EndsIn(n, 2, 4) ? 1 : 2;

    public static int Czech(int n) => n == 1 ? 0 : n is >= 2 and <= 4 ? 1 : 2;

    public static int Lithuanian(int n) => EndsIn(n, 1, 1) ? 0 : EndsIn(n, 2, 9) ? 1 : 2;

    public static int Polish(int n) => n == 1 ? 0 : EndsIn(n, 2, 4) ? 1 : 2;

    public static int Romanian(int n) => n == 1 ? 0 : n == 0 || n % 100 is >= 1 and <= 19 ? 1 : 2;

    public static int Slovenian(int n) => (n % 100) switch
    {
        1 => 1,
        2 => 2,
        3 or 4 => 3,
        _ => 0,
    };

    /// <summary>Whether the last digit lies in the range; ten to nineteen are words of their own and never do.</summary>
    private static bool EndsIn(int n, int lowest, int highest) => n % 10 >= lowest && n % 10 <= highest && n % 100 / 10 != 1;
}
