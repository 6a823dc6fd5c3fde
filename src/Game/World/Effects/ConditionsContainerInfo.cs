namespace Game.World.Effects;

/// <summary>All conditions that must hold together.</summary>
public interface IConditionsContainerInfo
{
    IReadOnlyList<IConditionInfo> Conditions { get; }

    /// <summary>The terms of all conditions, each on a line of its own.</summary>
    string GetDescription();
}

/// <inheritdoc cref="IConditionsContainerInfo"/>
public sealed class ConditionsContainerInfo : IConditionsContainerInfo
{
    public List<BaseConditionInfo> Conditions { get; set; } = [];

    IReadOnlyList<IConditionInfo> IConditionsContainerInfo.Conditions => Conditions;

    public string GetDescription() => string.Concat(Conditions.Select(condition => condition.Description + "\n"));
}

/// <summary>What has to be reached before something may be bought.</summary>
public interface IConditionInfo
{
    /// <summary>The term of the text that tells the player.</summary>
    string Description { get; }
}

/// <inheritdoc cref="IConditionInfo"/>
public abstract class BaseConditionInfo : IConditionInfo
{
    public string Description { get; set; } = "";
}

/// <summary>Needs a level of a building. No content uses it yet.</summary>
public interface ITargetBuildingConditionInfo : IConditionInfo
{
    string TargetBuildingKey { get; }
    int TargetBuildingUpgradeLevel { get; }
}

/// <inheritdoc cref="ITargetBuildingConditionInfo"/>
public sealed class TargetBuildingConditionInfo : BaseConditionInfo, ITargetBuildingConditionInfo
{
    public string TargetBuildingKey { get; set; } = "";
    public int TargetBuildingUpgradeLevel { get; set; }
}

/// <summary>Asks for a military level in the owner's base country.</summary>
public interface ITargetMilitaryUpgradeLevelConditionInfo : IConditionInfo
{
    int TargetLevel { get; }
}

/// <inheritdoc cref="ITargetMilitaryUpgradeLevelConditionInfo"/>
public sealed class TargetMilitaryUpgradeLevelConditionInfo : BaseConditionInfo, ITargetMilitaryUpgradeLevelConditionInfo
{
    public int TargetLevel { get; set; }
}

/// <summary>Asks for a science level of the country itself.</summary>
public interface ITargetUpgradeLevelScienceConditionInfo : IConditionInfo
{
    int TargetLevel { get; }
}

/// <inheritdoc cref="ITargetUpgradeLevelScienceConditionInfo"/>
public sealed class TargetUpgradeLevelScienceConditionInfo : BaseConditionInfo, ITargetUpgradeLevelScienceConditionInfo
{
    public int TargetLevel { get; set; }
}
