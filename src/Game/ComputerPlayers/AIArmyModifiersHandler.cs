using Foundation.Numbers;
using Foundation.Services;
using Game.Configuration.Keys;
using Game.World.Effects;
using Game.World.Players;

namespace Game.ComputerPlayers;

/// <summary>Gives the computer players room for larger armies.</summary>
public interface IAIArmyModifiersHandler
{
    void Init();

    void AddCapacityModifier(string ownerKey, float value);
}

/// <inheritdoc cref="IAIArmyModifiersHandler"/>
public sealed partial class AIArmyModifiersHandler : IAIArmyModifiersHandler
{
    [Service] private IWorldModificatorsManager _modificators;
    [Service] private IWorldPlayersManager _players;

    public void Init()
    {
        var me = _players.GetMyPlayerData();
        foreach (var player in _players.GetAllPlayersData())
            if (player != me)
                AddCapacityModifier(player.Key, ComputerPlayerGifts.RoomInEachArmy);
    }

    public void AddCapacityModifier(string ownerKey, float value) => _modificators.AddOrUpdateModifier(
        ownerKey,
        new TagsFloatModificator(FloatModificatorOperation.Add, value, 0, [.. TagSets.ArmyCapacity]),
        mergeModificatorValues: false);
}
