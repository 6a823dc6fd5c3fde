using Foundation.Numbers;
using Game.Configuration.Keys;

namespace Game.Military.Armies;

/// <summary>Numbers that only armies on the map have, before any modifier.</summary>
public interface IWorldArmiesAdvencedParametersProvider
{
    /// <returns>None for an army that never strikes from the map.</returns>
    TaggetFloatField? GetArmyAttackRadiusParameter(string armyKey);

    TaggetFloatField? GetArmyMovementSpeedParameter(string armyKey);
}

/// <inheritdoc cref="IWorldArmiesAdvencedParametersProvider"/>
public sealed class WorldArmiesAdvencedParametersProvider : IWorldArmiesAdvencedParametersProvider
{
    private IArmiesDataManager _armiesData = null!;

    public void Construct(IArmiesDataManager armiesData) => _armiesData = armiesData;

    public TaggetFloatField? GetArmyAttackRadiusParameter(string armyKey) => Find(armyKey, TagSets.AttackRadiusParameter);

    public TaggetFloatField? GetArmyMovementSpeedParameter(string armyKey) => Find(armyKey, TagSets.MovementSpeedParameter);

    private TaggetFloatField? Find(string armyKey, IReadOnlyList<string> tags) =>
        (_armiesData.GetArmyInfo(armyKey) as IWorldMapArmyInfo)?.TaggetParameters.FirstOrDefault(parameter => parameter.EqualsTags(tags));
}
