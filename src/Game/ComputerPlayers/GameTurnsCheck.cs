/*
 * Reads the turn settings of computer countries once, compares their keys with the known
 * countries, then tests each entry's points and weighted kinds of move.
 */
using Game.Configuration.Checks;

namespace Game.ComputerPlayers;

/// <summary>Checks the temper of computer countries.</summary>
public sealed class GameTurnsCheck : ContentCheck
{
    protected override string FileName => "JSON/AiCountriesTurnsSettings.json";

    protected override void Check()
    {
        var countries = Content.Read<GameTurnsSettingsData>(FileName).CountryAIData;
        RequireUnique(countries.Select(country => country.CountryKey));
        // Except finds only known countries without an entry; the opposite case, an entry for an
        // unknown country, is left to RequireCountry below.
        foreach (var key in Content.CountryKeys.Except(countries.Select(country => country.CountryKey)))
            Report(key, "needs an entry, or it never does anything");

        foreach (var country in countries)
        {
            RequireCountry(country.CountryKey, country.CountryKey);
            Require(country.ActionPointsPerTurn is >= 1 and <= 5, country.CountryKey, "needs 1 to 5 points per turn");
            // An empty list sums to 0 and is reported, just like one whose weights are all 0.
            Require(country.AIBehaviorData.Sum(behaviour => behaviour.AIBehaviorTemplateChance) > 0, country.CountryKey, "needs something that it likes to do");
            // The weight doesn't matter here: a Defensive entry with chance 0 is reported, too.
            Require(
                country.AIBehaviorData.TrueForAll(behaviour => behaviour.AIBehaviorTemplate is not AIBehaviourTemplate.Defensive and not AIBehaviourTemplate.Buildings),
                country.CountryKey,
                "would lose a turn: nobody has taught countries to defend or to build yet");
        }
    }
}
