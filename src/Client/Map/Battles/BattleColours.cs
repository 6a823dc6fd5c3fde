using Client.Views.Facts;
using Engine.Widgets;
using Foundation.Services;
using Foundation.Values;
using Game.Military.War;
using Geography;

namespace Client.Map.Battles;

/// <summary>The colours in which the two sides of a battle fight, on the map and on all sheets about it.</summary>
public sealed partial class BattleColours
{
    private static readonly Colour Rose = Colour.Parse("#B5477F");
    private static readonly Colour Blue = Colour.Parse("#5D74C9");

    /// <summary>For players without a colour, or with one that is too close to the enemy's.</summary>
    private static readonly Colour[] Spare = [Rose, Blue, Colour.Parse("#3F8F5B"), Colour.Parse("#B98A3A")];

    /// <summary>How different both sides look at least: drones and bars are small.</summary>
    private const float LeastContrast = 0.15f;

    /// <summary>How strong the colour of an attacker is on land that is grey like his own.</summary>
    private const float ShareOfColour = 0.6f;

    [Service] private WorldSources _world;
    [Service] private GameMap _map;

    public (Colour Attacker, Colour Defender) ColoursOf(CountriesBattleResultData battle)
    {
        // In a battle between others, neither side gets a colour like the player's.
        var (attack, defence) = (battle.AttackCountryBattleResult, battle.DefenceCountryBattleResult);
        var me = PlayerFacts.Colour.Read(_world, _world.Me) ?? Blue;
        var attacker = ColourOf(attack.OwnerPlayerKey) ?? Apart(ColourOf(defence.OwnerPlayerKey) ?? me);
        var defender = ColourOf(defence.OwnerPlayerKey) ?? Apart(attacker);

        if (attacker.SeenDistanceTo(defender) >= LeastContrast)
            return (attacker, defender);

        // Similar colours can't be told apart on the same land, so one of the two gets another. The player keeps his, else the winner,
        // whose colour the land will have.
        var isAttackerKeeping = attack.OwnerPlayerKey == _world.Me.Key || (attack.IsWin && defence.OwnerPlayerKey != _world.Me.Key);
        return isAttackerKeeping ? (attacker, Apart(attacker)) : (Apart(defender), defender);

        Colour Apart(Colour other) => Spare.MaxBy(colour => Math.Min(colour.SeenDistanceTo(other), colour.SeenDistanceTo(me)));
    }

    /// <summary>Those of a strike from the map. Nobody fights on the land, so both keep their own.</summary>
    public (Colour Attacker, Colour Defender) ColoursOf(WorldUnitAttackToCountryBattleResultData strike) =>
        (ColourOf(strike.WorldArmyUnit.PlayerOwner) ?? Blue, ColourOf(strike.DefenseCountryBattleResult.OwnerPlayerKey) ?? Rose);

    /// <summary>
    /// In which the land that the attacker has taken is seen from afar: that of his other countries, unless both sides look alike on the
    /// map, or he isn't known.
    /// </summary>
    /// <param name="colour">In which he fights.</param>
    public Colour FromAfar(MapCountry attacker, MapCountry defender, Colour colour)
    {
        var (his, theirs) = (_map.Ground.ColourOf(attacker), _map.Ground.ColourOf(defender));
        return _world.Me.Knows(attacker.Key) && his.SeenDistanceTo(theirs) >= LeastContrast
            ? his
            : Theme.KnownLand.Towards(colour, ShareOfColour);
    }

    private Colour? ColourOf(string? player) =>
        _world.Players.GetPlayerData(player ?? "") is { } owner ? PlayerFacts.Colour.Read(_world, owner) : null;
}
