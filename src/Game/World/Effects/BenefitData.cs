namespace Game.World.Effects;

/// <inheritdoc cref="IBenefitData"/>
public class BenefitData : IBenefitData
{
    public string Key { get; set; } = "";
    public string Name { get; set; } = "";
    public string Description { get; set; } = "";
    public List<EffectData> Effects { get; set; } = [];

    IReadOnlyList<IEffectData> IBenefitData.Effects => Effects;
}
