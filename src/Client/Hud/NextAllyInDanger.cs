using Client.Map.Input;
using Client.Views;
using Client.Views.Facts;
using Client.Widgets;
using Engine.Objects;
using Engine.Widgets;
using Foundation.Time;
using Game.ComputerPlayers;
using Game.World.Countries;

namespace Client.Hud;

/// <summary>
/// Tells among the notices beside the map that somebody marches against the country that would be the player's next ally. For allies, there is a warning already.
/// </summary>
public sealed class NextAllyInDanger : Component
{
    private const double SecondsBetweenLooks = 2;

    private CountryGuide _guide = null!;
    private WorldSources _world = null!;
    private (string Attacker, string Friend) _told;

    public void Construct(CountryGuide guide, WorldSources world) => (_guide, _world) = (guide, world);

    protected override void WhenCreated() => Owner.Add(new Every(SecondsBetweenLooks, Look));

    private void Look()
    {
        if (PlayerFacts.FindNextAlly(_world, _world.Me) is not var (friend, _)
            || NewsFacts.AttackerOfFriend.Read(_world, friend) is not { } attacker
            || _world.Get<IAIAttackDelayProvider>().FindPlan(attacker.Key) is not { IsPlayerWarned: false } attack
            || _told == (attacker.Key, friend.Key))
            return;

        _told = (attacker.Key, friend.Key);
        Tell(friend, attacker).Visit(Owner, attack.SecondsLeft, () => _guide.LeadToFriend(attacker).Forget(), () => !_world.World!.PlannedAttacks.Contains(attack)).Forget();
    }

    private NoticeCard Tell(IGameCountryData friend, IGameCountryData attacker)
    {
        var card = new NoticeCard
        {
            Portrait = RulerFacts.PortraitOf(_world, friend),
            CaptionText = { Term = Terms.FriendInDanger, Active = true },
            TitleText = { Text = _world.Say(Terms.AttackAhead, CountryFacts.NameInText.Read(_world, attacker), CountryFacts.NameInText.Read(_world, friend)) },
            AboutText = { Lines = 0, Text = PlayerFacts.NextAlly.Read(_world, _world.Me) ?? "" },
            NextButton = { Term = Terms.HelpFriend, Active = true },
        };
        card.NextButton.OnClick += card.Click;
        return card;
    }
}
