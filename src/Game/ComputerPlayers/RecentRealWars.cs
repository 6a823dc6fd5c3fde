namespace Game.ComputerPlayers;

/// <summary>
/// Pairs of countries with real and painful wars. Computer players never fight these, and no lesson sends the player into one.
/// </summary>
public static class RecentRealWars
{
    private static readonly ILookup<string, string> Pairs = (from pair in ((string, string)[])
    [
        ("afghanistan", "pakistan"),
        ("albania", "kosovo"),
        ("armenia", "azerbaijan"),
        ("armenia", "turkey"),
        ("bosnia_and_herzegovina", "croatia"),
        ("bosnia_and_herzegovina", "republic_of_serbia"), ("cambodia", "thailand"), ("china", "taiwan"), ("croatia", "republic_of_serbia"),
        ("cyprus", "turkey"), ("democratic_republic_of_the_congo", "rwanda"),
        ("eritrea", "ethiopia"),
        ("georgia", "russia"),
        ("germany", "israel"),
        ("germany", "poland"),
        ("india", "pakistan"),
        ("iran", "iraq"),
        ("iran", "israel"),
        ("iraq", "kuwait"),
        ("israel", "lebanon"),
        ("israel", "palestine"),
        ("israel", "syria"),
        ("kosovo", "republic_of_serbia"),
        ("morocco", "western_sahara"),
        ("north_korea", "south_korea"),
        ("russia", "ukraine"),
        ("saudi_arabia", "yemen"),
        ("south_sudan", "sudan"),
    ]
    from side in (IEnumerable<(string One, string Other)>)[pair, (pair.Item2, pair.Item1)]
    select side).ToLookup(side => side.One + "_country", side => side.Other + "_country");

    public static bool LieBetween(string countryKey, string otherKey) => Pairs[countryKey].Contains(otherKey);
}
