using System.Numerics;
using Engine.Objects;
using Engine.Widgets;
using Game.Texts;
using Game.World.Countries;
using Game.World.Players;

namespace Client.Hud;

/// <summary>Who the player is.</summary>
public sealed class CountryPanel : Component
{
    private IWorldPlayersManager _players = null!;
    private ICountriesDataManager _countries = null!;
    private ICountriesLocalization _countryTexts = null!;
    private ILeadersLocalization _leaderTexts = null!;

    public Flag Flag { get; } = new() { Width = 56, Height = 42 };
    public Label NameText { get; } = new() { Style = Text.Heading };
    public Label LeaderText { get; } = new() { Style = Text.Small };

    public void Construct(
        IWorldPlayersManager players, ICountriesDataManager countries, ICountriesLocalization countryTexts, ILeadersLocalization leaderTexts)
    {
        _players = players;
        _countries = countries;
        _countryTexts = countryTexts;
        _leaderTexts = leaderTexts;
    }

    public static Widget Compose()
    {
        var panel = new CountryPanel();
        return new Panel
        {
            Anchors = Anchors.TopLeft,
            Offset = new Vector2(24, -20),
            Padding = new Edges(22, 16),
            Children = [new Row { Gap = 16, Children = [panel.Flag, new Column { Children = [panel.NameText, panel.LeaderText] }] }],
            Components = [panel],
        };
    }

    protected override void WhenEnabled()
    {
        var me = _players.GetMyPlayerData();
        Flag.Picture = _countries.GetCountrySettingsDataByKey(me.BaseCountryKey)?.Flag;
        NameText.Text = _countryTexts.GetCountryNameLocalization(me.BaseCountryKey) ?? me.Nickname;
        LeaderText.Text = me.Leader is { } leader ? _leaderTexts.GetLeaderNameLocalization(leader.Key) ?? "" : "";
    }
}
