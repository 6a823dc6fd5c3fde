using Foundation.Services;
using Game.Influence;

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

/// <inheritdoc cref="ICountryEffectData"/>
public sealed class CountryEffectData : EffectData, ICountryEffectData
{
    public string? CountryKey { get; set; }
    public bool IsTakeOutStrategicResources { get; set; }
    public bool IsTakeOutIncome { get; set; }
    public bool UnlockRevolt { get; set; }
}

/// <summary>Effects on a foreign country: they allow their owner to start a revolt there.</summary>
public sealed partial class CountryWorldEffectHandler : BaseWorldEffectHandler
{
    [Service] private IWorldRevoltManager _revolts;

    public override bool IsEffectCanBeProcessed(IEffectData effect) => effect is ICountryEffectData;

    public override void ActivateEffect(EffectSendData effect)
    {
        if (PermissionFrom(effect) is { } permission)
            _revolts.AddCountryRevoltData(permission);

        ReportActivated(effect);
    }

    public override void DeactivateEffect(EffectSendData effect)
    {
        if (PermissionFrom(effect) is { } permission)
            _revolts.RemoveCountryRevoltData(permission);

        ReportDeactivated(effect);
    }

    private static CountryRevoltData? PermissionFrom(EffectSendData effect) =>
        effect.Effect is ICountryEffectData { UnlockRevolt: true, CountryKey: { } country }
            ? new CountryRevoltData { CountryKey = country, RevoltOwnerKey = effect.Owner, RevoltSourceKey = effect.Source }
            : null;
}
