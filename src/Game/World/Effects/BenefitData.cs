using Foundation.Values;
using Newtonsoft.Json;

namespace Game.World.Effects;

/// <summary>Something good that a player reaches, made of effects.</summary>
public interface IBenefitData
{
    string Key { get; }
    string Name { get; }
    string Description { get; }
    IReadOnlyList<IEffectData> Effects { get; }
}

/// <inheritdoc cref="IBenefitData"/>
public class BenefitData : IBenefitData
{
    public string Key { get; set; } = "";
    public string Name { get; set; } = "";
    public string Description { get; set; } = "";
    public List<EffectData> Effects { get; set; } = [];

    IReadOnlyList<IEffectData> IBenefitData.Effects => Effects;
}

/// <summary>A benefit that is shown with a picture.</summary>
public sealed class BenefitWithIconData : BenefitData
{
    [JsonIgnore]
    public Picture? Icon { get; private set; }

    public void SetIcon(Picture? icon) => Icon = icon;
}
