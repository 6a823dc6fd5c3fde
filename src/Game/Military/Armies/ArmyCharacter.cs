namespace Game.Military.Armies;

/// <summary>
/// What each country's army lives by: tanks, drones, or a great many soldiers. It lasts, whoever rules there, so who has looked at a country once
/// knows where it is weak.
/// </summary>
public static class ArmyCharacter
{
    private const int Arms = 3;

    /// <summary>Of the whole army's power: what the country lives by, what stands beside it, and what it neglects.</summary>
    private static readonly float[] Shares = [0.49f, 0.28f, 0.23f];

    /// <summary>One country in three lives by two arms. Two of three fights decide, so whoever marches there has to beat one of them.</summary>
    private static readonly float[] SharesOfTwo = [0.41f, 0.37f, 0.22f];
    private const int CountriesForTwo = 3;

    /// <summary>
    /// Where everybody would expect it, and where neighbours would all live by the same: whoever takes one after the other shall need more than one plan. All
    /// others are as their names want it, so each game finds them the same.
    /// </summary>
    private static readonly Dictionary<string, ArmyType> Known = new()
    {
        // High valleys, and the many.
        ["bhutan_country"] = ArmyType.Soldiers,
        ["china_country"] = ArmyType.Soldiers,
        ["ethiopia_country"] = ArmyType.Soldiers,
        ["india_country"] = ArmyType.Soldiers,
        ["switzerland_country"] = ArmyType.Soldiers,
        ["vatican_country"] = ArmyType.Soldiers,

        // Engineers, and islands without a road for tanks.
        ["estonia_country"] = ArmyType.Drones,
        ["iceland_country"] = ArmyType.Drones,
        ["japan_country"] = ArmyType.Drones,
        ["solomon_islands_country"] = ArmyType.Drones,
        ["south_korea_country"] = ArmyType.Drones,
        ["the_bahamas_country"] = ArmyType.Drones,
        ["united_states_of_america_country"] = ArmyType.Drones,

        // Heavy cars, steppes and deserts.
        ["egypt_country"] = ArmyType.Tanks,
        ["germany_country"] = ArmyType.Tanks,
        ["kazakhstan_country"] = ArmyType.Tanks,
        ["libya_country"] = ArmyType.Tanks,
        ["mongolia_country"] = ArmyType.Tanks,
        ["russia_country"] = ArmyType.Tanks,
        ["saudi_arabia_country"] = ArmyType.Tanks,

        // Other than those around them.
        ["belize_country"] = ArmyType.Soldiers,
        ["bosnia_and_herzegovina_country"] = ArmyType.Soldiers,
        ["federated_states_of_micronesia_country"] = ArmyType.Soldiers,
        ["georgia_country"] = ArmyType.Soldiers,
        ["senegal_country"] = ArmyType.Soldiers,
        ["uzbekistan_country"] = ArmyType.Soldiers,
        ["vanuatu_country"] = ArmyType.Soldiers,
        ["croatia_country"] = ArmyType.Drones,
        ["eritrea_country"] = ArmyType.Drones,
        ["guyana_country"] = ArmyType.Drones,
        ["kenya_country"] = ArmyType.Drones,
        ["kosovo_country"] = ArmyType.Drones,
        ["mozambique_country"] = ArmyType.Drones,
        ["namibia_country"] = ArmyType.Drones,
        ["nepal_country"] = ArmyType.Drones,
        ["niger_country"] = ArmyType.Drones,
        ["republic_of_the_congo_country"] = ArmyType.Drones,
        ["tajikistan_country"] = ArmyType.Drones,
        ["afghanistan_country"] = ArmyType.Tanks,
        ["cambodia_country"] = ArmyType.Tanks,
        ["chile_country"] = ArmyType.Tanks,
        ["djibouti_country"] = ArmyType.Tanks,
        ["ireland_country"] = ArmyType.Tanks,
        ["liberia_country"] = ArmyType.Tanks,
        ["montenegro_country"] = ArmyType.Tanks,
        ["myanmar_country"] = ArmyType.Tanks,
        ["new_zealand_country"] = ArmyType.Tanks,
        ["slovenia_country"] = ArmyType.Tanks,
        ["zimbabwe_country"] = ArmyType.Tanks,
    };

    /// <summary>The arm that the country lives by.</summary>
    public static ArmyType MainOf(string countryKey) => Known.TryGetValue(countryKey, out var known) ? known : (ArmyType)(NumberOf(countryKey) % Arms);

    /// <returns>The part of the country's whole army power that it wants to have in these soldiers, drones or tanks.</returns>
    public static float ShareOf(string countryKey, ArmyType arm)
    {
        var after = ((int)arm - (int)MainOf(countryKey) + Arms) % Arms;
        var (kind, shares) = (NumberOf(countryKey) / Arms, Shares);
        if (kind / 2 % CountriesForTwo == 0)
            shares = SharesOfTwo;

        return shares[after == 0 || kind % 2 == 0 ? after : Arms - after];
    }

    /// <summary>The same in each game, unlike the hash of a text.</summary>
    private static int NumberOf(string countryKey) => countryKey.Aggregate(0, (number, letter) => (31 * number + letter) % 9973);
}
