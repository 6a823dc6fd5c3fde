using Game.Influence;

namespace Game.World.Effects;

/// <summary>Effects on a foreign country: lets their owner start a revolt there.</summary>
public sealed class CountryWorldEffectHandler : BaseWorldEffectHandler
{
    private IWorldRevoltManager _revolts = null!;

    public void Construct(IWorldRevoltManager revolts) => _revolts = revolts;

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
