using Game.Configuration.Keys;
using Game.World.Records;

namespace Game.Influence;

/// <summary>Spreads the faiths.</summary>
public interface IWorldReligionsManager : IWorldSphereOfInfluenceManager;

/// <inheritdoc cref="IWorldReligionsManager"/>
public sealed class WorldReligionsManager : WorldSphereOfInfluenceManager, IWorldReligionsManager
{
    public override string Key => SphereKeys.Religion;

    protected override IReadOnlyList<string> SpeedTags => TagSets.ReligionSpeed;

    public override SphereOfInfluenceType GetSpheresOfInfluenceType() => SphereOfInfluenceType.Religion;

    protected override List<PlayerCountrySphereOfInfluenceData> SpheresIn(PlayerCountryData country) =>
        country.SpheresOfInfluence.Religions;
}
