using Game.World.Countries;
using Game.World.Players;
using Game.World.Records;

namespace Game.Diplomacy;

/// <summary>How a war would change the number of the player's allies.</summary>
/// <param name="Lost">Those who would follow him no more, whether he wins or not.</param>
/// <param name="Taken">Those under a foreign ruler whose countries would become his own. They count for the world before and after.</param>
public sealed record AllyChange(int Lost, int Taken);

/// <summary>Knows before a war whom it would cost the player at this computer.</summary>
public sealed class AlliesAfterWar
{
    private IWorldPlayersManager _players = null!;
    private IWorldCountriesManager _countries = null!;
    private IDiplomaticRelationsService _relations = null!;
    private RulerMemory _memory = null!;
    private RulerLetters _letters = null!;
    private AllyWishes _wishes = null!;

    public void Construct(
        IWorldPlayersManager players,
        IWorldCountriesManager countries,
        IDiplomaticRelationsService relations,
        RulerMemory memory,
        RulerLetters letters,
        AllyWishes wishes) =>
        (_players, _countries, _relations, _memory, _letters, _wishes) = (players, countries, relations, memory, letters, wishes);

    private PlayerData Me => _players.GetMyPlayerData();

    public AllyChange Find(string countryKey)
    {
        if (_countries.GetCountryOwner(countryKey) is not { } defender || defender == Me)
            return new AllyChange(0, 0);

        var friends = _memory.FindDistrust(defender)?.Friends ?? [];
        var witnesses = _letters.FindWitnesses(defender);
        var plea = _wishes.FindPlea(countryKey);
        return new AllyChange(
            _players.GetAllPlayersData().Count(player => IsAlly(player) && WouldLeave(player)),
            _countries.GetColoniesTakenWith(countryKey).Prepend(countryKey)
                .Count(taken => _players.GetPlayerData(_countries.GetCountryData(taken)?.BaseOwnerPlayerKey) is { } people && people != defender && IsAlly(people)));

        bool WouldLeave(PlayerData ally)
        {
            var anger = (friends.Contains(ally) ? RulerMemory.PointsOfTrust : 0) + (witnesses.Contains(ally) ? RulerLetters.PointsOfBrokenWord : 0);
            return ally == defender
                || (plea?.HomeKey == ally.BaseCountryKey && ally.PlayerRelationshipsData is { IsDisappointed: true })
                || !_relations.CheckPointForAlly(_relations.GetRelationValueFromTo(ally.Key, Me.Key) - anger);
        }
    }

    private bool IsAlly(PlayerData player) => player != Me && _relations.IsPlayerAlly(player.Key, Me.Key);
}
