using Foundation.Numbers;
using Game.Configuration.Keys;
using Game.World.Countries;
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
public sealed class AIArmyModifiersHandler : IAIArmyModifiersHandler
{
    private IWorldModificatorsManager _modificators = null!;
    private IWorldCountriesManager _countries = null!;
    private IWorldPlayersManager _players = null!;

    public void Construct(IWorldModificatorsManager modificators, IWorldCountriesManager countries, IWorldPlayersManager players)
    {
        _modificators = modificators;
        _countries = countries;
        _players = players;
    }

    public void Init()
    {
        var me = _players.GetMyPlayerData();
        foreach (var country in _countries.GetAllWorldCountriesData())
            if (country.BaseOwnerPlayerKey is { } owner && country.CurrentOwnerPlayerKey != me.Key)
                AddCapacityModifier(owner, ComputerPlayerGifts.RoomInEachArmy);
    }

    public void AddCapacityModifier(string ownerKey, float value) => _modificators.AddOrUpdateModifier(
        ownerKey, new TagsFloatModificator(FloatModificatorOperation.Add, value, 0, [.. TagSets.ArmyCapacity]), mergeModificatorValues: false);
}
