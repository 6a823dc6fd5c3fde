namespace Game.World.Effects;

/// <summary>Takes effects that only have to be there, and every one that nobody else takes.</summary>
public sealed class WorldEffectHandler : BaseWorldEffectHandler
{
    public override bool IsEffectCanBeProcessed(IEffectData effect) => true;

    public override void ActivateEffect(EffectSendData effect) => ReportActivated(effect);

    public override void DeactivateEffect(EffectSendData effect) => ReportDeactivated(effect);
}
