using Foundation.Services;
using Game.Configuration.Keys;
using Game.World.Effects;

namespace Game.Economy.Money;

/// <summary>Applies skills, policies and benefits to incomes.</summary>
public interface IWorldMyPlayerIncomeModificatorManager
{
    /// <summary>The own income of one country, without its factories.</summary>
    float GetModifiedIncomePerSecondWithSkillModificators(string ownerKey, string countryKey, float income, bool isColony);

    /// <summary>An income that belongs to no single country.</summary>
    float GetModifiedIncomePerSecondWithSkillModificators(string ownerKey, float income);

    /// <summary>The whole income with the bonuses of missions, policies, leaders and boosts.</summary>
    float GetModifiedTotalIncome(string playerKey, float income);
}

/// <inheritdoc cref="IWorldMyPlayerIncomeModificatorManager"/>
public sealed partial class WorldMyPlayerIncomeModificatorManager : IWorldMyPlayerIncomeModificatorManager
{
    [Service] private IWorldModificatorsManager _store;

    public float GetModifiedIncomePerSecondWithSkillModificators(string ownerKey, string countryKey, float income, bool isColony) =>
        _store.Modify(ownerKey, income, TagSets.Income, countryKey, isColony ? TagSets.IncomeOfColonies : null);

    public float GetModifiedIncomePerSecondWithSkillModificators(string ownerKey, float income) =>
        _store.Modify(ownerKey, income, TagSets.Income);

    public float GetModifiedTotalIncome(string playerKey, float income) =>
        _store.Modify(playerKey, income, TagSets.TotalIncome);
}
