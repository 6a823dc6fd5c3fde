namespace Game.World.Effects;

/// <inheritdoc cref="ICountryEffectData"/>
public sealed class CountryEffectData : EffectData, ICountryEffectData
{
    public string? CountryKey { get; set; }
    public bool IsTakeOutStrategicResources { get; set; }
    public bool IsTakeOutIncome { get; set; }
    public bool UnlockRevolt { get; set; }
}
