using Game.Influence;

namespace Game.Events.News;

/// <summary>By what the player filters the news.</summary>
public enum BreakingNewsType
{
    None = 0,
    Military = 1,
    Economy = 2,
    Culture = 3,
    Business = 4,
    Religion = 5,
}

/// <summary>Something that the world talks about.</summary>
public interface IBreakingNewsData
{
    /// <summary>The day in the world's own calendar.</summary>
    DateTime Date { get; }

    /// <summary>Whether it concerns the player at this computer.</summary>
    bool IsPlayer { get; }

    BreakingNewsType GetNewsType();
}

/// <summary>A country has done something, to another one or at home.</summary>
public interface ICountryBrakingNewsData : IBreakingNewsData
{
    string OwnerNewsCountryKey { get; }

    string TargetNewsCountryKey { get; }
}

/// <summary>A country has taken another one.</summary>
public interface IColonizedCountryBreakingNewsData : ICountryBrakingNewsData;

/// <summary>A country prepares an attack on another one.</summary>
public interface IWarningCountryBreakingNewsData : ICountryBrakingNewsData;

/// <summary>A country spreads its influence faster in another one, or at home.</summary>
public interface ICountryUpgradeSpheresOfInfluenceBreakingNewsData : ICountryBrakingNewsData
{
    SphereOfInfluenceType SpheresOfInfluenceType { get; }
}

/// <inheritdoc cref="ICountryBrakingNewsData"/>
public abstract class BreakingNewsData : ICountryBrakingNewsData
{
    /// <summary>The country that acts.</summary>
    public string OwnerNewsCountryKey { get; set; } = "";

    /// <summary>The country it acts on.</summary>
    public string TargetNewsCountryKey { get; set; } = "";

    public DateTime Date { get; set; }

    public bool IsPlayer { get; set; }

    public abstract BreakingNewsType GetNewsType();
}

/// <inheritdoc cref="IColonizedCountryBreakingNewsData"/>
public sealed class ColonizedCountryBreakingNewsData : BreakingNewsData, IColonizedCountryBreakingNewsData
{
    public override BreakingNewsType GetNewsType() => BreakingNewsType.Military;
}

/// <inheritdoc cref="IWarningCountryBreakingNewsData"/>
public sealed class WarningBreakingNewsData : BreakingNewsData, IWarningCountryBreakingNewsData
{
    public override BreakingNewsType GetNewsType() => BreakingNewsType.Military;
}

/// <inheritdoc cref="ICountryUpgradeSpheresOfInfluenceBreakingNewsData"/>
public sealed class CountryUpgradeSpheresOfInfluenceBreakingNewsData : BreakingNewsData, ICountryUpgradeSpheresOfInfluenceBreakingNewsData
{
    public SphereOfInfluenceType SpheresOfInfluenceType { get; set; }

    public override BreakingNewsType GetNewsType() => SpheresOfInfluenceType switch
    {
        SphereOfInfluenceType.Religion => BreakingNewsType.Religion,
        SphereOfInfluenceType.Culture => BreakingNewsType.Culture,
        SphereOfInfluenceType.Business => BreakingNewsType.Business,
        _ => BreakingNewsType.None,
    };
}
