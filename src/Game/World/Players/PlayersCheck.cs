using Game.Configuration.Checks;
using Game.Configuration.Keys;

namespace Game.World.Players;

/// <summary>Checks the computer players that are made by hand.</summary>
public sealed class PlayersCheck : ContentCheck
{
    protected override string FileName => "Assets/Players.json";

    protected override void Check()
    {
        var players = Content.Read<PlayersSettingsData>(FileName).Players;
        RequireUnique(players.Select(player => player.BaseCountry));

        foreach (var player in players)
        {
            RequireCountry(player.Key, player.BaseCountry);
            Require(player.Key == CountryKeys.AIPlayerOf(player.BaseCountry), player.Key, $"has to be '{CountryKeys.AIPlayerOf(player.BaseCountry)}'");
            foreach (var colony in player.ColonizedCountries)
                RequireCountry(player.Key, colony);
        }
    }
}
