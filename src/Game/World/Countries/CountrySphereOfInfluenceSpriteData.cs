using Foundation.Values;
using Game.Influence;

namespace Game.World.Countries;

/// <summary>How a country looks under one kind of influence.</summary>
public sealed class CountrySphereOfInfluenceSpriteData
{
    public SphereOfInfluenceType SphereOfInfluenceType { get; set; }
    public Picture? Sprite { get; set; }
}
