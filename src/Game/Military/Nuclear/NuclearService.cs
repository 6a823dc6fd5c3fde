using Foundation.Logging;
using Foundation.Services;
using Game.ComputerPlayers;
using Game.Diplomacy;
using Game.Economy.Money;
using Game.Economy.Resources;
using Game.Military.War;
using Game.Progress.SkillTree;
using Game.Session;
using Game.World;
using Game.World.Countries;
using Game.World.Players;
using Game.World.Records;
using Game.World.Statistics;

namespace Game.Military.Nuclear;

/// <summary>The last resort of the player at this computer: it can't be stopped, and the whole world remembers it.</summary>
public interface INuclearService
{
    /// <summary>Tells the seconds until the rocket crew is rested, after each of them.</summary>
    event Action<int>? OnTimerUpdated;

    /// <summary>A strike was seen by the player, and its report is due.</summary>
    event Action<WorldUnitAttackToCountryBattleResultData>? OnStrikeShown;

    int SecondsRemaining { get; }

    /// <summary>Whether the player has looked at what a strike takes since he began to play. Then he may be collecting it.</summary>
    bool IsPlanned { get; set; }

    void Init();

    /// <param name="seconds">Game time since the last call.</param>
    void Tick(float seconds);

    /// <summary>Whether the crew is rested and the player has all that a strike takes.</summary>
    bool CanLaunch();

    bool IsTimerReady();

    /// <summary>All resources that a strike takes, and whether the player has enough of each.</summary>
    IEnumerable<MissingResourcesArg> GetMissingResources();

    double GetPrice();

    /// <summary>How much army power a strike destroys, if there is as much.</summary>
    float GetPower();

    /// <summary>The part of the army as it was that still fights at most, as long as others are beside themselves who have lost a battle.</summary>
    float GetUndaunted();

    /// <summary>What a war against the country would cost the player after a strike on it, at most: those whom the rocket hits aren't counted.</summary>
    /// <returns>Endless where no money helps.</returns>
    double GetPriceOfWarAfter(string countryKey);

    /// <summary>By how much relations with the world get worse. The country that is struck never forgives.</summary>
    float GetWorldOutrage();

    /// <summary>How many follow the player no more after a strike, and don't forgive him soon.</summary>
    int CountAlliesToLose();

    /// <summary>Lets the crew rest no longer.</summary>
    void SkipTimer();

    /// <summary>Pays for a strike and carries it out in one step. What it destroys is settled before anything is seen.</summary>
    /// <returns>Done when it was shown. False, and nothing happens or is paid, where it isn't possible.</returns>
    Task<bool> Launch(string defenseCountryKey);
}

/// <inheritdoc cref="INuclearService"/>
public sealed class NuclearService : INuclearService
{
    private INuclearDataManager _settings = null!;
    private IWorldDataManager _worldData = null!;
    private IWorldCountriesManager _countries = null!;
    private IWorldPlayersManager _players = null!;
    private IWorldStrategicResourcesManager _resources = null!;
    private IGameplayEconomyManager _economy = null!;
    private IDiplomaticRelationsService _relations = null!;
    private IWorldWarManager _wars = null!;
    private IWorldMilitaryStatisticHandler _statistics = null!;
    private IMapAnimations _animations = null!;
    private IAIAttackDelayProvider _attacks = null!;
    private Routs _routs = null!;
    private float _passed;

    public event Action<int>? OnTimerUpdated;
    public event Action<WorldUnitAttackToCountryBattleResultData>? OnStrikeShown;

    public bool IsPlanned { get; set; }

    public int SecondsRemaining => World.NuclearBombTimer;

    private WorldData World => _worldData.GetCurrentWorldData()!;

    public void Construct(
        INuclearDataManager settings,
        IWorldDataManager worldData,
        IWorldCountriesManager countries,
        IWorldPlayersManager players,
        IWorldStrategicResourcesManager resources,
        IGameplayEconomyManager economy,
        IDiplomaticRelationsService relations,
        IWorldWarManager wars,
        IWorldMilitaryStatisticHandler statistics,
        IMapAnimations animations,
        IAIAttackDelayProvider attacks,
        Routs routs)
    {
        _settings = settings;
        _worldData = worldData;
        _countries = countries;
        _players = players;
        _resources = resources;
        _economy = economy;
        _relations = relations;
        _wars = wars;
        _statistics = statistics;
        _animations = animations;
        _attacks = attacks;
        _routs = routs;
    }

    // Begins with a full second, so that the time left is told with the first tick.
    public void Init() => _passed = 1;

    public void Tick(float seconds)
    {
        if (IsTimerReady())
            return;

        _passed += seconds;
        var whole = (int)_passed;
        _passed -= whole;
        if (whole > 0)
            SetTimer(Math.Max(SecondsRemaining - whole, 0));
    }

    public bool CanLaunch() =>
        IsTimerReady() && _economy.CanBuy(_players.GetMyPlayerData().Key, GetPrice()) && GetMissingResources().All(resource => resource.IsEnough);

    public bool IsTimerReady() => SecondsRemaining <= 0;

    public IEnumerable<MissingResourcesArg> GetMissingResources()
    {
        foreach (var price in _settings.GetRequiredResources())
            yield return new MissingResourcesArg(
                price.ResourceKey, price.ResourceCount, (_resources.GetResourceByKey(price.ResourceKey)?.Count ?? 0) >= price.ResourceCount);
    }

    public double GetPrice() => _settings.GetPrice();

    public float GetPower() => _settings.GetNuclearPower();

    public float GetUndaunted() => _settings.GetUndaunted();

    public double GetPriceOfWarAfter(string countryKey) => _routs.GetPriceIfShaken(countryKey, Math.Min(GetUndaunted(), PartOf(countryKey)));

    public float GetWorldOutrage() => _settings.GetWorldOutrage();

    public int CountAlliesToLose() => FindAlliesToLose().Count;

    public void SkipTimer() => SetTimer(0);

    public async Task<bool> Launch(string defenseCountryKey)
    {
        var me = _players.GetMyPlayerData();
        if (!CanLaunch() || me.IsPlayerCountry(defenseCountryKey) || _countries.GetCountryGameData(defenseCountryKey) is not { } target)
            return false;

        WorldUnitAttackToCountryBattleResultData? strike = null;
        _economy.Buy(me.Key, GetPrice(), () => strike = Strike(me, target));
        if (strike == null)
            return false;

        try
        {
            await _animations.PlayNuclearStrike(target.Key);
        }
        catch (Exception failure)
        {
            // The strike counts, even if it could not be shown.
            LoggingSystem.LogException(failure, LogChannel.GameService);
        }

        OnStrikeShown.Tell(strike);
        return true;
    }

    private WorldUnitAttackToCountryBattleResultData Strike(PlayerData me, IGameCountryData target)
    {
        var strike = _wars.NuclearAttackToCountry(target, GetPower());
        foreach (var price in _settings.GetRequiredResources())
            _resources.RemoveStrategicResourceFromCountry(me.BaseCountryKey, price.ResourceKey, price.ResourceCount);

        // From here on nobody can strike twice, whatever is still to be seen.
        _passed = 1;
        SetTimer(_settings.GetCooldownSeconds());
        _statistics.HandleNuclearAttack();
        _statistics.HandleMilitaryPurchase((float)GetPrice());
        World.ArchRival.IsBombed |= target.CurrentOwnerKey == World.ArchRival.PlayerKey;
        _routs.Shake(target.Key, Math.Min(GetUndaunted() / Math.Max(GetPartLeft(strike), GetUndaunted()), PartOf(target.Key)));

        // Nobody marches away from a burning home, and nobody else takes what the player has paid for.
        _attacks.LetRest(target.Key, (float)Routs.Duration);
        Outrage(me, target.CurrentOwnerKey);
        return strike;
    }

    /// <summary>Whoever has lost heart before doesn't find it now.</summary>
    private float PartOf(string countryKey) => World.FindShakenArmy(countryKey)?.Part ?? 1;

    private static float GetPartLeft(WorldUnitAttackToCountryBattleResultData strike) =>
        strike.DefenseCountryBattleResult.ArmiesBattlesResults is var armies && armies.Sum(army => army.GetTotalPower()) is > 0 and var all
            ? 1 - armies.Sum(army => army.GetTotalLossPower()) / all
            : 1;

    private void Outrage(PlayerData me, string? struckKey)
    {
        foreach (var ally in FindAlliesToLose())
            ally.PlayerRelationshipsData?.ForgivesAt = World.TotalTime + RulerMemory.TimeOfBetrayal;

        var all = _relations.GetMaxRelationValue() - _relations.GetMinRelationValue();
        foreach (var player in _players.GetAllPlayersData())
            _relations.RemoveRelationValueFromTo(me.Key, player.Key, player.Key == struckKey ? all : GetWorldOutrage(), isBothWays: true, RelationCause.Missiles);
    }

    private List<PlayerData> FindAlliesToLose()
    {
        var me = _players.GetMyPlayerData();
        return _players.GetAllPlayersData().FindAll(player =>
            player != me && _relations.IsPlayerAlly(player.Key, me.Key) && !_relations.CheckPointForAlly(_relations.GetRelationValueFromTo(player.Key, me.Key) - GetWorldOutrage()));
    }

    private void SetTimer(int seconds)
    {
        World.NuclearBombTimer = seconds;
        OnTimerUpdated.Tell(seconds);
    }
}
