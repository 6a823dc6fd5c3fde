using Foundation.Services;
using Game.World.Countries;
using Game.World.Players;
using Game.World.Records;

namespace Game.ComputerPlayers;

/// <summary>
/// The three computer players who have conquered the most. They act and arm faster than all others, who leave their homes alone. So there is
/// always an empire that grows beside the player's, and falls only to him.
/// </summary>
public sealed class GreatPowers : BaseDisposableEventSubscriber, IInitializable
{
    /// <summary>How much faster than usual they act.</summary>
    public const float Pace = 10;

    /// <summary>How many more soldiers than usual they hire.</summary>
    public const float Levy = 12;

    private const int Most = 3;

    /// <summary>Whoever owns so many colonies has enough, and somebody else's time begins.</summary>
    private const int ColoniesForAll = 16;

    private IWorldCountriesManager _countries = null!;
    private IWorldPlayersManager _players = null!;
    private List<PlayerData>? _known;

    public void Construct(IWorldCountriesManager countries, IWorldPlayersManager players) => (_countries, _players) = (countries, players);

    public void Initialize() => EnsureSubscribed();

    public bool Contains(PlayerData? player) => player != null && (_known ??= Find()).Contains(player);

    protected override void SubscribeToEvents() => _countries.OnPlayerColonizedCountry += Forget;

    protected override void UnsubscribeFromEvents() => _countries.OnPlayerColonizedCountry -= Forget;

    private void Forget(PlayerCountryData country, PlayerData loser, PlayerData owner) => _known = null;

    private List<PlayerData> Find() =>
    [
        .. _players.GetAllPlayersData()
            .Where(player => player != _players.GetMyPlayerData()
                && player.ColonizedCountriesKeys.Count is > 0 and < ColoniesForAll
                && _countries.IsCountryCapital(player.BaseCountryKey))
            .OrderByDescending(player => player.ColonizedCountriesKeys.Count)
            .Take(Most),
    ];
}
