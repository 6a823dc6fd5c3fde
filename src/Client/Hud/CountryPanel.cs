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

    public required Flag Flag { get; init; }
    public required Label NameText { get; init; }
    public required Label LeaderText { get; init; }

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
        var flag = new Flag { Width = 56, Height = 42 };
        var name = new Label { Style = Text.Heading };
        var leader = new Label { Style = Text.Small };
        return new Panel
        {
            Anchors = Anchors.TopLeft,
            Offset = new Vector2(24, -20),
            Padding = new Edges(22, 16),
            Children = [new Row { Gap = 16, Children = [flag, new Column { Children = [name, leader] }] }],
            Components = [new CountryPanel { Flag = flag, NameText = name, LeaderText = leader }],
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
