using Foundation.Services;
using Game.Economy.Resources;
using Game.World.Countries;
using Game.World.Players;

namespace Game.Progress.SkillTree;

/// <summary>
/// The skills of the player's home. Each level is paid with resources from its stores, and stays for good: only the home learns, and a
/// player who loses it has lost the game.
/// </summary>
public interface ISkillTreeService
{
    void Init();

    /// <summary>Buys the next level whole, or does nothing.</summary>
    void BuySkill(string countryKey, string skillKey);

    event Action<SkillPurchaseEventArg>? OnSkillPurchased;

    /// <returns>None for a skill that the game no longer has.</returns>
    ISkillTreeElement? GetSkill(string key);

    /// <summary>Whether there is a next level, the skill before it is learned, and the resources are there.</summary>
    bool CanBuySkill(string countryKey, ISkillTreeElement skill);

    /// <summary>Whether a skill that leads to this one has been begun. The first ones are always open.</summary>
    bool IsOpen(string countryKey, string skillKey);

    int GetCountryCurrentSkillLevel(string countryKey, string skillKey);

    /// <summary>The price of the next level, and how much of it the player has.</summary>
    IEnumerable<MissingResourcesArg> HaveResourcesForSkill(string countryKey, string skillKey);

    /// <summary>For work on the game: until the world is left, the home learns everything for nothing, even past the last level.</summary>
    void SetFreeSkillsState(bool areFree);
}

/// <param name="NewLevel">The one that was bought.</param>
public sealed record SkillPurchaseEventArg(ISkillTreeElement SkillTreeElement, string Country, string Skill, int NewLevel);

/// <summary>A resource that something costs.</summary>
/// <param name="IsEnough">Whether the player has so much of it.</param>
public readonly record struct MissingResourcesArg(string Key, int Amount, bool IsEnough);

/// <inheritdoc cref="ISkillTreeService"/>
public sealed partial class SkillTreeService : ISkillTreeService
{
    [Service] private IWorldPlayersManager _players;
    [Service] private IWorldCountriesManager _countries;
    [Service] private IWorldStrategicResourcesManager _resources;
    [Service] private ISkillTreeDataManager _data;
    [Service] private SkillTreeLayoutAssets _layout;
    [Service] private ISkillTreeModificatorsHandler _modificators;
    private bool _areFree;

    public event Action<SkillPurchaseEventArg>? OnSkillPurchased;

    public void Init()
    {
        _areFree = false;
        _modificators.Init();
    }

    public void BuySkill(string countryKey, string skillKey)
    {
        if (GetSkill(skillKey) is not { } skill
            || !CanBuySkill(countryKey, skill)
            || _countries.GetCountryData(countryKey) is not { } country)
            return;

        var bought = country.SkillTree.Skills.Find(known => known.Key == skillKey);
        if (bought == null)
            country.SkillTree.AddSkill(bought = new SkillTreeElementSaveData { Key = skillKey });

        bought.Buy(1);
        foreach (var (resourceKey, amount) in _areFree ? [] : skill.GetRequiredResourcesToUpgrade(bought.UpgradeLevel))
            _resources.RemoveStrategicResourceFromCountry(countryKey, resourceKey, amount);

        OnSkillPurchased.Tell(new SkillPurchaseEventArg(skill, countryKey, skillKey, bought.UpgradeLevel));
    }

    public ISkillTreeElement? GetSkill(string key) => _data.GetSkill(key);

    public bool CanBuySkill(string countryKey, ISkillTreeElement skill)
    {
        // The stores of the home pay, so only its own skills are for sale.
        if (countryKey != _players.GetMyPlayerData().BaseCountryKey)
            return false;

        if (_areFree)
            return true;

        if (GetCountryCurrentSkillLevel(countryKey, skill.Key) >= skill.LevelsCount || !IsOpen(countryKey, skill.Key))
            return false;

        foreach (var resource in HaveResourcesForSkill(countryKey, skill.Key))
            if (!resource.IsEnough)
                return false;

        return true;
    }

    public bool IsOpen(string countryKey, string skillKey)
    {
        foreach (var node in _layout.Nodes)
            if (node.Key == skillKey)
                return node.Parents.Count == 0 || node.Parents.Exists(parent => GetCountryCurrentSkillLevel(countryKey, parent) > 0);

        return true;
    }

    public int GetCountryCurrentSkillLevel(string countryKey, string skillKey)
    {
        foreach (var skill in _countries.GetCountryData(countryKey)?.SkillTree.Skills ?? [])
            if (skill.Key == skillKey)
                return skill.UpgradeLevel;

        return 0;
    }

    public IEnumerable<MissingResourcesArg> HaveResourcesForSkill(string countryKey, string skillKey)
    {
        if (GetSkill(skillKey) is not { } skill || _countries.GetCountryData(countryKey) is not { } country)
            yield break;

        foreach (var (resourceKey, amount) in skill.GetRequiredResourcesToUpgrade(GetCountryCurrentSkillLevel(countryKey, skillKey) + 1))
            yield return new MissingResourcesArg(resourceKey, amount, country.GetStrategicResource(resourceKey)?.Count >= amount);
    }

    public void SetFreeSkillsState(bool areFree) => _areFree = areFree;
}
