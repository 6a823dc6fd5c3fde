namespace Game.World.Effects;

/// <summary>An effect on a foreign country.</summary>
public interface ICountryEffectData : IEffectData
{
    string? CountryKey { get; }
    bool IsTakeOutStrategicResources { get; }

    /// <summary>The owner earns what the country earns.</summary>
    bool IsTakeOutIncome { get; }

    /// <summary>The owner may start a revolt there.</summary>
    bool UnlockRevolt { get; }
}
