using Client.Screens.Country;
using Client.Shell;
using Client.Views.Facts;
using Client.Widgets;
using Engine.Objects;
using Engine.Widgets;
using Foundation.Services;
using Foundation.Time;
using Game.Diplomacy;
using Game.World.Players;

namespace Client.Hud;

/// <summary>Tells with a card at the right edge of the map of each people that becomes an ally, since it counts for the victory.</summary>
public sealed partial class AllyNotices : Component
{
    private const double SecondsToSee = 20;

    /// <summary>Real seconds in view after which a notice has been read, even if a danger takes its place.</summary>
    private const double SecondsToRead = 4;

    /// <summary>Seconds of game time after which a notice that still has no room becomes a line in passing.</summary>
    private const double LongestWait = 10;

    private readonly HashSet<string> _allies = [];
    [Service] private IDiplomaticRelationsService _relations;
    [Service] private IWorldPlayersManager _players;
    [Service] private IGameplayScreensManager _screens;
    [Service] private NotificationManager _notifications;
    [Service] private WorldSources _world;
    [Service] private Clock _clock;

    protected override void WhenCreated() => _allies.UnionWith(
        from player in _players.GetAllPlayersData() where _relations.IsPlayerAlly(player.Key, _world.Me.Key) select player.Key);

    protected override void WhenEnabled()
    {
        _relations.OnRelationChanged += Look;

        // The notices are off during a battle, so it reads now who was won meanwhile.
        foreach (var player in _players.GetAllPlayersData())
            Look(player.Key, _world.Me.Key);
    }

    protected override void WhenDisabled() => _relations.OnRelationChanged -= Look;

    /// <summary>Friendship that goes on growing at its end is no news.</summary>
    private void Look(string fromKey, string toKey)
    {
        if (toKey != _world.Me.Key || _players.GetPlayerData(fromKey) is not { } people)
            return;

        if (!_relations.IsPlayerAlly(fromKey, toKey))
            _allies.Remove(fromKey);
        else if (_allies.Add(fromKey) && !_world.Me.IsPlayerCountry(people.BaseCountryKey))
            Tell(people.BaseCountryKey).Forget();
    }

    private async Task Tell(string countryKey)
    {
        var late = _clock.Time + LongestWait;
        var card = new NoticeCard { IsBrief = true, AboutText = { Term = Terms.AllyCounts, Lines = 2 } };
        card.TitleText.Text = WorldSources.Capitalise(_world.Say(Terms.NewAlly, _world.Texts.GetCountryNameInText(countryKey)));
        (card.IconImage.Picture, card.IconImage.Tint) = (CountrySigns.Friendship, Theme.Gold);
        await card.Visit(Owner, SecondsToSee, Lead, () => card.IsWaiting && _clock.Time >= late);
        if (card.IsWaiting && card.SecondsSeen < SecondsToRead)
            _notifications.ShowNotification(card.TitleText.Text, isHiddenAfterwards: true);

        void Lead()
        {
            if (_world.Countries.GetCountryGameData(countryKey) is { } country)
                _screens.ShowCountryDiplomacyScreen(country);
        }
    }
}
