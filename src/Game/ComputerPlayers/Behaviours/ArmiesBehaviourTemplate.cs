using Foundation.Randoms;
using Game.Economy.Money;
using Game.Military.Armies;
using Game.World.Countries;
using Game.World.Records;

namespace Game.ComputerPlayers.Behaviours;

/// <summary>
/// Builds up the armies at home or in a colony. Whoever falls behind the player arms faster with every turn, and whoever is far ahead nearly
/// stops: so the world keeps pace with him.
/// </summary>
public sealed class ArmiesBehaviourTemplate : BaseBehaviourTemplate
{
    private const float AccelerationPerTurn = 0.3f;
    private const float MaxMomentum = 2.5f;
    private const float CoolDownFactor = 0.5f;
    private const float MinMomentum = 0.1f;

    /// <summary>As strong as the player times this is far ahead.</summary>
    private const float HardStop = 1.4f;

    /// <summary>
    /// How strong the laziest and the most active countries want to be, compared with the player. Small ones stay within his reach; great powers
    /// recover from each war, and let him grow for an hour or more before he is a danger to them.
    /// </summary>
    private static readonly (float Least, float Most) TargetRatio = (0.6f, 20);

    /// <summary>
    /// Whoever is rich could have an army tomorrow: so many seconds of his income count as soldiers. Else the world would sleep while a builder's
    /// income grows, and he could buy it with his small change.
    /// </summary>
    private const float SecondsToHire = 8;

    private static readonly (float Least, float Most) TierPoints = (1, 5);

    /// <summary>Of all that a country buys. Without soldiers at home, the largest empire would fall to anybody.</summary>
    private const float ChanceOfUnits = 0.8f;
    private const float ChanceOfWorldMapArmies = 0.2f;
    private const float ChanceOfUpgrades = 0.05f;

    private static readonly (int Min, int Max) Armies = (1, 3);
    private static readonly (int Min, int Max) Units = (1, 25);
    private static readonly (int Min, int Max) Missiles = (1, 3);
    private static readonly (int Min, int Max) Launchers = (0, 1);
    private static readonly (int Min, int Max) Upgrades = (1, 18);

    /// <summary>
    /// Recruits need soldiers who teach them: each turn adds at most this part of the army. So a beaten country stays weak for several minutes, and
    /// dwarfs don't become great powers overnight.
    /// </summary>
    private const float MostRecruits = 0.6f;

    /// <summary>The same for whoever is stronger than the player already: a war for which he saves shall not cost five times as much two minutes later.</summary>
    private const float MostRecruitsOfStrong = 0.2f;

    /// <summary>Where nobody is left to teach, somebody begins anew with so much power.</summary>
    private const float FirstRecruits = 100;

    private readonly Dictionary<string, float> _momentum = [];

    private ComputerPlayerGifts _gifts = null!;
    private Barracks _barracks = null!;
    private GreatPowers _greatPowers = null!;
    private IAIAttackDelayProvider _attacks = null!;
    private WatchedCountries _watched = null!;
    private IWorldArmyManager _armies = null!;
    private IGameplayEconomyManager _economy = null!;
    private IRandomSource _random = null!;

    public void Construct(
        ComputerPlayerGifts gifts,
        Barracks barracks,
        GreatPowers greatPowers,
        IAIAttackDelayProvider attacks,
        WatchedCountries watched,
        IWorldArmyManager armies,
        IGameplayEconomyManager economy,
        IRandomSource random)
    {
        _gifts = gifts;
        _barracks = barracks;
        _greatPowers = greatPowers;
        _attacks = attacks;
        _watched = watched;
        _armies = armies;
        _economy = economy;
        _random = random;
    }

    public override AIBehaviourTemplate GetAIBehaviourTemplateType() => AIBehaviourTemplate.Armies;

    public override Task MakeMove(string countryKey, float points)
    {
        // Nor does it gather momentum meanwhile, or it would be stronger in the end than those whom nobody has looked at.
        if (_watched.Contains(countryKey))
            return Task.CompletedTask;

        var momentum = UpdateAndGetMomentum(countryKey, points);
        if (Countries.GetCountryOwner(countryKey) is not { } owner || !Countries.IsCountryCapital(owner.BaseCountryKey) || _attacks.IsComingForPlayer(owner.BaseCountryKey))
            return Task.CompletedTask;

        var places = new List<string> { owner.BaseCountryKey };
        if (owner.ColonizedCountriesKeys.Count > 0)
            places.Add(_random.RandomItem(owner.ColonizedCountriesKeys));

        // The home of a great power is what the player will have to take.
        var (order, levy) = _greatPowers.Contains(owner) ? (places, GreatPowers.Levy) : (_random.Shuffle(places), 1);
        foreach (var place in order)
            if (!_watched.Contains(place) && Countries.GetCountryData(place) is { } country && TryBuyArmyInCountry(new Purchase(country, momentum, levy * ApplyScalingDivision(points))))
                break;

        return Task.CompletedTask;
    }

    /// <summary>How much faster or slower than usual the country arms now.</summary>
    public float UpdateAndGetMomentum(string countryKey, float points)
    {
        var wish = Math.Clamp((points - TierPoints.Least) / (TierPoints.Most - TierPoints.Least), 0, 1);
        var target = float.Lerp(TargetRatio.Least, TargetRatio.Most, wish);
        var me = Players.GetMyPlayerData();
        var feared = Math.Max(PowerOf(me.BaseCountryKey), SecondsToHire * (float)_economy.GetPlayerIncome(me));
        var ratio = PowerOf(countryKey) / Math.Max(1, feared);

        var momentum = _momentum.GetValueOrDefault(countryKey, 1);
        momentum = ratio < target ? momentum + AccelerationPerTurn : ratio > HardStop ? MinMomentum : momentum * CoolDownFactor;
        return _momentum[countryKey] = Math.Clamp(momentum, MinMomentum, MaxMomentum);
    }

    private float PowerOf(string countryKey) =>
        Countries.GetCountryGameData(countryKey)?.Armies.BaseArmies.Sum(army => (int)army.GetCurrentTotalPower()) ?? 0;

    private bool TryBuyArmyInCountry(Purchase purchase)
    {
        if (_barracks.IsTraining(purchase.Country.Key))
            return false;

        List<CandidateRandomObject<Func<Purchase, bool>>> actions = [new(TryBuyUnits, ChanceOfUnits), new(TryBuyWorldMapArmies, ChanceOfWorldMapArmies), new(TryUpgradeUnits, ChanceOfUpgrades)];
        while (_random.GetWinRandomsObject(actions) is { } action)
            if (action(purchase))
                return true;

        return false;
    }

    private bool TryBuyUnits(Purchase purchase)
    {
        var range = purchase.Scale(Units);
        var (armiesLeft, unitsLeft) = (Draw(purchase.Scale(Armies)), Draw(range));
        var strength = PowerOf(purchase.Country.Key);
        var powerLeft = Math.Max((strength > PowerOf(Players.GetMyPlayerData().BaseCountryKey) ? MostRecruitsOfStrong : MostRecruits) * strength, FirstRecruits);
        var hasBought = false;

        // Each country keeps its character. What lags behind comes first, or a dwarf could beat the arms that a great power has forgotten.
        var arms = _random.Shuffle(purchase.Country.Armies.GetAllAbstractArmies())
            .ConvertAll(army => (Army: army, Known: _armies.GetGameArmyData(purchase.Country, army)!));
        var wanted = arms.Sum(arm => arm.Known.GetCurrentTotalPower()) + powerLeft;
        foreach (var (army, known) in arms.OrderBy(arm => arm.Known.GetCurrentTotalPower() / ShareOf(arm.Known)))
        {
            var armLeft = Math.Min(wanted * ShareOf(known) - known.GetCurrentTotalPower(), powerLeft);
            foreach (var unit in _random.Shuffle(army.Units.ToList()))
            {
                var power = known.GetUnit(unit.Key)?.PowerPerUnit.Value ?? 1;
                var count = BuyUnits(purchase, army, unit, range, most: (int)(armLeft / power));
                armLeft -= count * power;
                powerLeft -= count * power;
                hasBought |= count > 0;
                if (--unitsLeft <= 0)
                    break;
            }

            if (--armiesLeft < 1 || unitsLeft < 1)
                break;
        }

        return hasBought;

        float ShareOf(IGameArmyData army) => ArmyCharacter.ShareOf(purchase.Country.Key, army.ArmyType);
    }

    /// <returns>How many.</returns>
    private int BuyUnits(Purchase purchase, PlayerArmyData army, PlayerArmyUnitData unit, (int Min, int Max) range, int most = int.MaxValue)
    {
        var room = _armies.GetGameArmyData(purchase.Country, army)?.GetFreePlaces() ?? 0;
        var count = Math.Min(Draw((range.Min, (int)(purchase.Points * range.Max))), Math.Min(room, most));
        if (count <= 0)
            return 0;

        _barracks.Train(purchase.Country, army, unit, count);
        return count;
    }

    /// <summary>Submarines stay with the player.</summary>
    private bool TryBuyWorldMapArmies(Purchase purchase)
    {
        var left = Draw(Armies);
        var hasBought = false;
        foreach (var army in _random.Shuffle(purchase.Country.Armies.Armies.OfType<PlayerWorldMapArmyData>()))
        {
            if (_armies.GetGameArmyData(purchase.Country, army) is not { } known || known.ArmyType == ArmyType.Submarine)
                continue;

            if (!(army.CurrentCount < 1 ? TryBuyLaunchers(purchase, army) : army.Units is [var missile, ..] && BuyUnits(purchase, army, missile, purchase.Scale(Missiles)) > 0))
                continue;

            hasBought = true;
            if (--left < 1)
                break;
        }

        return hasBought;
    }

    private bool TryBuyLaunchers(Purchase purchase, PlayerWorldMapArmyData army)
    {
        var count = Math.Min(Draw(purchase.Scale(Launchers)), army.MaxCount);
        if (count <= 0)
            return false;

        _gifts.AddWorldMapArmies(purchase.Country, army, count);
        return true;
    }

    private bool TryUpgradeUnits(Purchase purchase)
    {
        var left = Draw(Upgrades);
        var hasUpgraded = false;
        foreach (var army in _random.Shuffle(purchase.Country.Armies.Armies.ToList()))
        {
            foreach (var unit in _random.Shuffle(army.Units.ToList()))
            {
                if (_armies.GetArmyUnitUpgradeLevelData(unit.Key, unit.UpgradeLevel + 1) == null)
                    continue;

                _gifts.UpgradeUnit(purchase.Country, army, unit);
                hasUpgraded = true;
                if (--left <= 0)
                    return true;
            }
        }

        return hasUpgraded;
    }

    private int Draw((int Min, int Max) range) => _random.IntInclusive(range.Min, Math.Max(range.Min, range.Max));

    private sealed record Purchase(PlayerCountryData Country, float Momentum, float Points)
    {
        public (int Min, int Max) Scale((int Min, int Max) range)
        {
            var min = Math.Max((int)MathF.Round(Momentum * range.Min), 0);
            return (min, Math.Max((int)MathF.Round(Momentum * range.Max), min));
        }
    }
}
