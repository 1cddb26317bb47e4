namespace ORV.Server;

/// <summary>What there is to say, in each of the game's languages, where a hosted game would have its legal pages.</summary>
internal static class LegalPages
{
    /// <summary>The page at "/tavrin/market/name"; a market without a language of its own reads English.</summary>
    public static string? Find(string? path) => path?.Split('/') is ["", "tavrin", var market, var name] ? (name, market) switch
    {
        ("agb", "de") => "Dieser Server hat keine Nutzungsbedingungen, und nichts im Spiel kostet echtes Geld.\n",
        ("agb", "nl") => "Deze server heeft geen gebruiksvoorwaarden, en niets in het spel kost echt geld.\n",
        ("agb", _) => "This server has no terms of use, and nothing in the game costs real money.\n",
        ("imprint", "de") => "Es gibt kein Impressum: Diesen Server betreibt, wer ihn gestartet hat.\n",
        ("imprint", "nl") => "Er is geen colofon: deze server wordt beheerd door wie hem heeft gestart.\n",
        ("imprint", _) => "There is no legal notice: this server is run by whoever has started it.\n",
        ("privacy", "de") => "Dieser Server speichert Konto und Spielstand auf seinem Rechner und gibt sie nicht weiter.\n",
        ("privacy", "nl") => "Deze server bewaart je account en voortgang op zijn computer en geeft ze niet door.\n",
        ("privacy", _) => "This server keeps your account and progress in files on its computer, and passes them to nobody.\n",
        _ => null,
    } : null;
}
