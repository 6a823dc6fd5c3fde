using Client.Map.Input;
using Client.Map.Marks;
using Client.Views;
using Client.Views.Facts;
using Client.Widgets;
using Engine.Objects;
using Foundation.Time;
using Game.Diplomacy;
using Game.Military.War;
using Game.World.Countries;
using Game.World.Records;

namespace Client.Hud;

/// <summary>
/// Tells among the notices beside the map that friends of the player have lost their country, to whom, and what is left of the friendship; or that they have
/// held out with his soldiers. A click leads there.
/// </summary>
public sealed class FallenFriends : BaseManagerWithEvents
{
    /// <summary>Seconds for which a card is seen.</summary>
    private const double NoticeLifetime = 40;

    /// <summary>Seconds of game time after which it is no news any more, seen or not.</summary>
    private const double SecondsNew = 120;

    private CountryGuide _guide = null!;
    private WorldSources _world = null!;

    public void Construct(CountryGuide guide, WorldSources world) => (_guide, _world) = (guide, world);

    protected override void SubscribeToEvents()
    {
        _world.Countries.OnPlayerColonizedCountry += Tell;
        _world.Wars.OnCompletedCountryBattle += TellOfRescue;
    }

    protected override void UnsubscribeFromEvents()
    {
        _world.Countries.OnPlayerColonizedCountry -= Tell;
        _world.Wars.OnCompletedCountryBattle -= TellOfRescue;
    }

    private void TellOfRescue(CountriesBattleResultData battle)
    {
        var friend = battle.DefenceCountryBattleResult.MainCountry;
        if (!battle.DefenceCountryBattleResult.IsWin || battle.Plan is not { IsFriendHelped: true })
            return;

        var card = new NoticeCard
        {
            Portrait = RulerFacts.PortraitOf(_world, friend),
            TitleText = { Text = _world.Say(Terms.HeldOut, CountryFacts.Name.Read(_world, friend)) },
            AboutText = { Lines = 0, Text = _world.Say(_world.Repertoire.Draw(Terms.Thanks), CountryFacts.Name.Read(_world, friend)) },
            Weight = NoticeWeight.Heavy,
        };
        card.Visit(Owner, NoticeLifetime, () => _guide.LeadTo(friend).Forget()).Forget();
    }

    private void Tell(PlayerCountryData fallen, PlayerData loser, PlayerData winner)
    {
        if (winner != _world.Me && loser != _world.Me && fallen.Key == loser.BaseCountryKey && _world.Me.IsCountryExplored(fallen.Key)
            && _world.RelationBenefits.HasBenefit(loser.Key, _world.Me.Key, RelationBenefitType.NonAggression)
            && _world.Countries.GetCountryGameData(fallen.Key) is { } country && _world.Countries.GetCountryGameData(winner.BaseCountryKey) is { } home)
        {
            var (end, owner) = (_world.World!.TotalTime + SecondsNew, _world.OwnerOf(country));
            Compose(country, home)
                .Visit(Owner, NoticeLifetime, () => _guide.LeadTo(country).Forget(), () => _world.World!.TotalTime > end || _world.OwnerOf(country) != owner)
                .Forget();
        }
    }

    private NoticeCard Compose(IGameCountryData country, IGameCountryData winner) => new()
    {
        Portrait = RulerFacts.PortraitOf(_world, winner),
        TitleText = { Text = _world.Say(Terms.HasJustFallen, CountryFacts.Name.Read(_world, country), CountryFacts.NameInText.Read(_world, winner)) },
        AboutText =
        {
            Lines = 0,
            Text = CountryFacts.IsAlly.Read(_world, country)
                ? _world.Say(Terms.AlliesInSecret)
                : _world.Say(Terms.FriendsInSecret, CountryFacts.PeoplesRelation.Write(CountryFacts.PeoplesRelation.Read(_world, country) ?? 0)),
        },
    };
}
