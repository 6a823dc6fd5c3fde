using Client.Map.Input;
using Client.Views;
using Client.Views.Facts;
using Client.Widgets;
using Engine.Objects;
using Foundation.Time;
using Foundation.Values;
using Game.ComputerPlayers;
using Game.World.Countries;

namespace Client.Hud;

/// <summary>
/// Tells beside the map that the armies of others grow because of the player's conquests, and what helps. A click leads to the next country of a mission,
/// whose army waits for him.
/// </summary>
public sealed class AlarmNotices : BaseManagerWithEvents
{
    /// <summary>Seconds for which the card is seen.</summary>
    private const double Lifetime = 40;

    private IAIArmyModifiersHandler _drills = null!;
    private CountryGuide _guide = null!;
    private WatchedCountries _watched = null!;
    private WorldSources _world = null!;

    public void Construct(IAIArmyModifiersHandler drills, CountryGuide guide, WatchedCountries watched, WorldSources world) =>
        (_drills, _guide, _watched, _world) = (drills, guide, watched, world);

    protected override void SubscribeToEvents() => _drills.OnAlarmed += Tell;

    protected override void UnsubscribeFromEvents() => _drills.OnAlarmed -= Tell;

    private void Tell()
    {
        var card = new NoticeCard
        {
            IconImage = { Picture = new Picture("icons/target-dummy") },
            TitleText = { Text = _world.Say(Terms.OthersArm, CountryFacts.SayHowOthersDrill(_world)) },
            AboutText = { Text = _world.Say(Terms.OthersArmAbout, Figures.Whole(WatchedCountries.SecondsToPrepare / 60)), Lines = 0 },
        };
        var next = (QuestFacts.InSight.Read(_world, _world.Me) ?? []).Select(mission => QuestFacts.NextCountry.Read(_world, mission)).OfType<IGameCountryData>().FirstOrDefault(IsWithinReach);
        if (next is not null)
        {
            (card.NextButton.Caption, card.NextButton.Active) = (_world.Say(Terms.MissionGoTo, CountryFacts.NameInText.Read(_world, next)), true);
            card.NextButton.OnClick += card.Click;

            // Where the missions are folded up, they haven't said so yet.
            _watched.Propose(next.Key);
        }

        card.Visit(
            Owner,
            Lifetime,
            () =>
            {
                if (next is not null)
                    _guide.LeadTo(next).Forget();
            },
            isOver: () => next is not null && CountryFacts.IsMine.Read(_world, next)).Forget();
    }

    /// <summary>Whether the player would have enough soldiers while its army waits. Nobody is sent to a giant's colony to be told that he is too weak.</summary>
    private bool IsWithinReach(IGameCountryData country) =>
        _world.Get<Bargains>().GetPriceNow(country.Key) <= _world.Purse + WatchedCountries.SecondsToPrepare * _world.Me.Income;
}
