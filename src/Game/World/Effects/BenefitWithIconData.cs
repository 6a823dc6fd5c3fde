using Foundation.Values;
using Newtonsoft.Json;

namespace Game.World.Effects;

/// <summary>A benefit that is shown with a picture.</summary>
public sealed class BenefitWithIconData : BenefitData
{
    [JsonIgnore]
    public Picture? Icon { get; private set; }

    public void SetIcon(Picture? icon) => Icon = icon;
}
