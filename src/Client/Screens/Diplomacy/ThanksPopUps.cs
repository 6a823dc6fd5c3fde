using Client.Views;
using Client.Views.Facts;
using Client.Widgets;
using Game.Diplomacy;

namespace Client.Screens.Diplomacy;

/// <summary>A friend has sent something.</summary>
public sealed class GiftPopUp : ArrivalsPopUp
{
    private WorldSources _world = null!;

    public void Construct(WorldSources world) => _world = world;

    public void Init(RelationGift gift)
    {
        var giver = _world.Players.GetPlayerData(gift.GiverKey)?.BaseCountryKey ?? "";
        var about = _world.Say(_world.Me.IsPlayerCountry(giver) ? Terms.GiftFromOwnPeople : Terms.GiftFrom);
        if (gift.ResourceKey is { } resource)
            Tell(about, giver, goods: (resource, gift.Count));
        else
            Tell(about, giver, gift.Count);
    }
}

/// <summary>A ruler says a word in passing.</summary>
public sealed class RulerWordPopUp : ArrivalsPopUp
{
    private WorldSources _world = null!;

    public void Construct(WorldSources world) => _world = world;

    public void Init(RulerWord word)
    {
        var words = $"“{RulerFacts.Say(_world, word.Line, word.CountryKey)}”";
        Tell(
            word.Relation == 0 ? words
            : HasLeft(word) ? $"{words} {_world.Say(Terms.NoAllyAnyMore)}"
            : $"{words} {_world.Say(Terms.Relation)} {Figures.Signed(word.Relation)}",
            word.Ruler.BaseCountryKey,
            word.Money);
    }

    private bool HasLeft(RulerWord word) =>
        _world.Relations.GetRelationValueFromTo(word.Ruler.Key, _world.Me.Key) is var relation
        && !_world.Relations.CheckPointForAlly(relation) && _world.Relations.CheckPointForAlly(relation - word.Relation);
}
