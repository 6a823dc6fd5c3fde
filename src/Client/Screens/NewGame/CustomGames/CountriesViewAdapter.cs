using Engine.Widgets;
using Foundation.Texts;
using Game.NewGame.CustomGames;
using Game.Texts;
using Game.World.Countries;

namespace Client.Screens.NewGame.CustomGames;

/// <summary>Who plays in the custom game: the player, then his opponents. A click on one of them opens his row.</summary>
public sealed class CountriesViewAdapter : Column
{
    private readonly List<CountrySwitcherView> _rows = [];
    private readonly Column _opponents = new();
    private readonly PlayersMap _map = new() { Height = 288 };
    private readonly ScrollArea _area;
    private CustomGamePlayers _players = null!;
    private ICountriesDataManager _countries = null!;
    private ICountriesLocalization _texts = null!;
    private List<CountryChoice> _choices = [];
    private PlayerCustomData? _open;

    public CountriesViewAdapter()
    {
        Children = [_map, new Divider { Height = 1 }, _area = new ScrollArea { Grow = 1 }];
        NumberCounter.OnValueChanged += ChangeOpponents;
    }

    public NumberCounterView NumberCounter { get; } = new() { MaxValue = CustomGamePlayers.MostOpponents };

    public IReadOnlyList<CountrySwitcherView> Rows => _rows;

    public void Construct(CustomGamePlayers players, ICountriesDataManager countries, ICountriesLocalization texts) =>
        (_players, _countries, _texts) = (players, countries, texts);

    public void Init()
    {
        if (_choices.Count > 0)
            return;

        _choices = [.. _countries.GetAllCountriesSettingsData()
            .Select(country => new CountryChoice(country, _texts.GetCountryNameLocalization(country.Key) ?? country.Name))
            .OrderBy(choice => choice.Name, ReadersOrder<string>.Default)];
        _area.Content = new Column
        {
            Children =
            [
                AddRow(),
                new Row
                {
                    Height = 60,
                    Padding = new Edges(24, 0),
                    Children = [new Label { Term = Terms.Opponents, Style = Text.Muted with { Weight = Engine.Widgets.Texts.FontWeight.SemiBold }, Grow = 1 }, NumberCounter],
                },
                new Divider { Height = 1 },
                _opponents,
            ],
        };
        _players.OnChanged += UpdateView;
        AtEnd(() => _players.OnChanged -= UpdateView);
        UpdateView();
    }

    private void UpdateView()
    {
        while (_rows.Count < _players.All.Count)
            _opponents.Add(AddRow());

        NumberCounter.SetValue(_players.Opponents);
        for (var i = 0; i < _rows.Count; i++)
        {
            _rows[i].Active = i < _players.All.Count;
            if (_rows[i].Active)
                _rows[i].Show(_players.All[i], isMe: i == 0, isOpen: _players.All[i] == _open, _choices);
        }

        _map.Redraw();
    }

    private CountrySwitcherView AddRow()
    {
        var row = new CountrySwitcherView();
        row.OnOpened += player =>
        {
            _open = player;
            UpdateView();
            _area.Show(row);

            // An opponent without a country needs one before anything else, so the choice opens at once.
            if (player != _players.Me && player.CountryKey.Length == 0)
                row.Dropdown.Open();
        };
        _rows.Add(row);
        return row;
    }

    /// <summary>Opens the first one who needs a country. The list stays where it is, or the next click would meet something else.</summary>
    private void ChangeOpponents(int count)
    {
        _players.Opponents = count;
        _open = _players.Homeless ?? _open;
        UpdateView();
    }
}

/// <summary>A country as it stands in the lists.</summary>
public sealed record CountryChoice(ICountrySettingsData Country, string Name);
