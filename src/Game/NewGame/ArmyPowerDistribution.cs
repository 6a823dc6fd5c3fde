using Foundation.Randoms;
using Game.Military.Armies;
using Game.World.Countries;
using Game.World.Records;

namespace Game.NewGame;

/// <summary>Fills an army with units of a given total power: many weak ones in a weak army, some of every kind in a strong one.</summary>
internal sealed class ArmyPowerDistribution(IRandomSource random)
{
    /// <summary>Units of one kind that a new army has at most: all further power goes into stronger kinds.</summary>
    private const int MostUnitsOfOneKind = 600;

    /// <summary>For armies up to this power, the shares of it for the weakest kinds, the next, and so on.</summary>
    private static readonly (int Below, float[] Shares)[] TierShares =
    [
        (400, [0.7f, 0.3f, 0, 0, 0, 0]),
        (700, [0.7f, 0.25f, 0.05f, 0, 0, 0]),
        (2100, [0.5f, 0.3f, 0.15f, 0.05f, 0, 0]),
        (3200, [0.25f, 0.25f, 0.25f, 0.25f, 0, 0]),
        (6500, [0.3f, 0.3f, 0.15f, 0.15f, 0.1f, 0]),
        (int.MaxValue, [0.3f, 0.2f, 0.2f, 0.1f, 0.1f, 0.1f]),
    ];

    public void Distribute(int power, IArmyInfo info, PlayerArmyData army, ArmyDataPreset? preset)
    {
        // From the weakest kinds to the strongest.
        var tiers = info.Units
            .Zip(army.Units, (unitInfo, unit) => new Kind(
                unit, (int)unitInfo.PowerPerUnit, unitInfo.PowerPerUnit, MinCountOf(unit, preset)))
            .GroupBy(kind => kind.ExactPower)
            .OrderBy(tier => tier.Key)
            .Select(tier => tier.ToArray())
            .ToArray();

        if (power < 1 || tiers.Length == 0)
            return;

        var left = power - Deal(power, tiers);
        Trim(tiers, PowerOf(tiers) - power);
        Fill(tiers, power, left);
        Trim(tiers, PowerOf(tiers) - power);
    }

    /// <returns>The power of all units dealt.</returns>
    private int Deal(int power, Kind[][] tiers)
    {
        var shares = SharesOf(power, tiers.Length);
        for (var i = 0; i < tiers.Length; i++)
        {
            var tierPower = (int)(shares[i] * power);
            if (tierPower < 1)
                continue;

            foreach (var kind in tiers[i])
            {
                var count = (int)(Chance() * UnitsFor(tierPower / tiers[i].Length, kind.Power));
                kind.Unit.TotalCount = count < kind.MinCount ? kind.MinCount : Math.Min(count, MostUnitsOfOneKind);
            }
        }

        return PowerOf(tiers);
    }

    private float[] SharesOf(int power, int tiers)
    {
        var row = Array.Find(TierShares, row => power < row.Below).Shares ?? TierShares[^1].Shares;
        var shares = new float[tiers];
        for (var i = 0; i < Math.Min(tiers, row.Length); i++)
            if (row[i] > 0)
                shares[i] = Math.Max(row[i] * Chance(), 0.001f);

        var sum = shares.Sum();
        if (sum > 0 && Math.Abs(sum - 1) > 0.001f)
            for (var i = 0; i < tiers; i++)
                shares[i] /= sum;

        return shares;
    }

    /// <summary>Removes units, the strongest first, until the excess is gone.</summary>
    private static void Trim(Kind[][] tiers, int excess)
    {
        for (var i = tiers.Length - 1; i >= 0; i--)
        {
            foreach (var kind in tiers[i])
            {
                if (excess <= 0)
                    return;

                var cut = Math.Min(UnitsToCover(excess, kind.Power), kind.Unit.TotalCount - kind.MinCount);
                if (cut < 1)
                    continue;

                kind.Unit.TotalCount -= cut;
                excess -= cut * kind.Power;
            }
        }
    }

    /// <summary>Spends what is left on more units, the weakest first.</summary>
    private void Fill(Kind[][] tiers, int power, int left)
    {
        var dealt = PowerOf(tiers);
        if (dealt >= power)
            return;

        foreach (var kind in tiers.SelectMany(tier => tier))
        {
            if (left < 1 || tiers[0][0].ExactPower > left)
                return;

            if (kind.Power > left)
                continue;

            var room = MostUnitsOfOneKind - kind.Unit.TotalCount;
            var more = Math.Clamp((int)(Chance() * Math.Min(UnitsFor(left, kind.Power), room)), 0, Math.Max(room, 0));
            var tooMany = UnitsToCover(dealt + more * kind.Power - power, kind.Power);
            more -= Math.Clamp(tooMany, 0, more);

            kind.Unit.TotalCount += more;
            dealt += more * kind.Power;
            left -= more * kind.Power;
        }
    }

    /// <summary>A random factor, from a fifth less to a tenth more.</summary>
    private float Chance() => (float)(random.Double() * 0.3 - 0.2) + 1;

    private static int PowerOf(Kind[][] tiers) => tiers.Sum(tier => tier.Sum(kind => kind.Unit.TotalCount * kind.Power));

    private static int MinCountOf(PlayerArmyUnitData unit, ArmyDataPreset? preset) =>
        preset?.ArmyUnits.Find(unitPreset => unitPreset.Key == unit.Key)?.MinCount ?? 0;

    private static int UnitsFor(int power, int powerPerUnit) => powerPerUnit > 0 ? power / powerPerUnit : 0;

    private static int UnitsToCover(int power, int powerPerUnit) =>
        powerPerUnit > 0 && power > 0 ? (power + powerPerUnit - 1) / powerPerUnit : 0;

    /// <summary>Units are counted in whole power, but grouped by their exact one.</summary>
    private sealed record Kind(PlayerArmyUnitData Unit, int Power, float ExactPower, int MinCount);
}
