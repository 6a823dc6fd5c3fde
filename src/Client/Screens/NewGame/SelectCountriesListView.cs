using System.Numerics;
using Engine.Widgets;
using Engine.Widgets.Tooltips;
using Foundation.Services;
using Foundation.Texts;
using Foundation.Time;
using Game.NewGame;
using Game.NewGame.CustomGames;
using Game.Texts;
using Game.World.Countries;

namespace Client.Screens.NewGame;

/// <summary>All countries: to be searched, leafed through by their letters, or left to chance.</summary>
public sealed partial class SelectCountriesListView : Column
{
    /// <summary>The random choice only draws countries with at least this income, since poorer ones are hard to begin with.</summary>
    private const float LeastIncomeForRandom = 2.5f;

    /// <summary>Units of the screen, about: the list makes them fit.</summary>
    private const float RowHeight = 58;

    private static readonly ControlLook StarLook = ButtonLook.Secondary with { IconInk = Theme.Muted, Padding = new Edges(12, 8) };

    private readonly List<Choice> _all = [];
    [Service] private ICountriesDataManager _countries;
    [Service] private ICountriesDataAssetCollection _assets;
    [Service] private IGameplaySettingsDataManager _settings;
    [Service] private ICountriesLocalization _texts;
    [Service] private ICustomDataService _customData;
    private List<Choice> _free = [];
    private List<Choice> _shown = [];
    private List<Choice> _forRandom = [];
    private Choice? _selected;

    /// <summary>What was selected before the player typed. It comes back when he finds nothing, or empties the field again.</summary>
    private Choice? _beforeSearch;

    /// <param name="around">Widgets that fade together with the list during a random choice.</param>
    public SelectCountriesListView(IReadOnlyList<Widget> around)
    {
        (Grow, Gap) = (1, 14);
        var tools = new Row { Gap = 10, Children = [Search, StarredToggle] };
        List = new VirtualList(() => new CountryRow(Select), (row, index) => ShowRow((CountryRow)row, index))
        {
            Grow = 1,
            RowHeight = RowHeight,
        };
        Children =
        [
            tools,
            new Panel
            {
                Grow = 1,
                Padding = new Edges(8, 8, 4, 8),
                Children = [new Row { Gap = 4, Across = Alignment.Fill, Children = [List, Letters] }, NothingFoundText],
            },
            RandomCountryButton,
        ];
        Components = [RandomEffect = new RandomSelectEffect { Groups = [.. around, tools, Letters, RandomCountryButton] }];
        Search.OnValueChanged += _ => Filter();
        StarredToggle.OnValueChanged += _ => Filter();
        Letters.OnLetterClicked += ScrollToLetter;
        List.OnScrolled += ShowLetter;
        RandomCountryButton.OnClick += () => SelectRandom().Forget();
    }

    public event Action<ICountrySettingsData>? OnSelectedCountry;

    public TextField Search { get; } = new() { HintTerm = Terms.FindCountry, Grow = 1 };

    /// <summary>Shows only countries that are good to begin with.</summary>
    public Toggle StarredToggle { get; } = new()
    {
        Icon = Icons.Star,
        Look = StarLook,
        Components = [new TextTooltip { Term = Terms.GoodToBegin }],
    };

    public VirtualList List { get; }
    public LettersBar Letters { get; } = new();
    public Label NothingFoundText { get; } = new()
    {
        Term = Terms.NoCountryFound,
        Style = Text.Muted,
        Lines = 0,
        Anchors = Anchors.TopEdge,
        Margin = 12,
        Active = false,
    };
    public Button RandomCountryButton { get; } = new() { Term = Terms.SurpriseMe, Icon = Icons.Dice };

    public RandomSelectEffect RandomEffect { get; }

    /// <summary>None before the list is shown for the first time.</summary>
    public ICountrySettingsData? Selected => _selected?.Country;

    /// <summary>Shows all countries, with one of them selected.</summary>
    public void Init(ICountryInfo selected)
    {
        if (_all.Count == 0)
        {
            _all.AddRange(_countries.GetAllCountriesSettingsData()
                .Select(country => new Choice(
                    country,
                    _texts.GetCountryNameLocalization(country.Key) ?? country.Name,
                    _texts.GetCountryOtherNamesLocalization(country.Key)?.Split(", ") ?? [],
                    _assets.StarredCountries.Contains(country.Name)))
                .OrderBy(choice => choice.Name, ReadersOrder<string>.Default));
        }

        // In a custom game, opponents may have some already.
        _free = _customData.IsCustomMode() ? _all.FindAll(choice => !_customData.GetCustomData().IsTaken(choice.Country.Key)) : _all;
        _beforeSearch = null;
        _forRandom = _free.FindAll(choice => _settings.GetBaseIncomePerCountry(choice.Country.Key) >= LeastIncomeForRandom);
        ShowAll();
        if ((_free.Find(choice => choice.Country.Key == selected.Key) ?? _free.FirstOrDefault()) is { } choice)
            Select(choice);
    }

    /// <summary>Brings the selected country into the middle of the list.</summary>
    public void ShowSelected()
    {
        List.FitRows(RowHeight);
        var above = MathF.Floor(List.Size.Y / List.RowHeight / 2);
        List.Scrolled = new Vector2(0, (_shown.IndexOf(_selected!) - above) * List.RowHeight);
    }

    private void ShowAll()
    {
        StarredToggle.SetSilently(false);
        Search.Text = "";
        Filter();
    }

    private void Select(ICountrySettingsData country)
    {
        _beforeSearch = null;
        Select(_all.Find(choice => choice.Country == country)!);
    }

    private void Select(Choice choice)
    {
        _selected = choice;
        List.Refresh();
        ShowLetter();
        OnSelectedCountry?.Invoke(choice.Country);
    }

    private void Filter()
    {
        // The search looks through all countries, with a star or without.
        var typed = Search.Text.Trim();
        if (typed.Length > 0)
            StarredToggle.SetSilently(false);

        // "ger" finds Germany first, and Algeria after it.
        _shown =
        [
            .. _free.Where(choice => (choice.IsStarred || !StarredToggle.IsOn) && choice.FitTo(typed) >= 0)
                .OrderByDescending(choice => choice.FitTo(typed)),
        ];
        List.Count = _shown.Count;
        List.Scrolled = Vector2.Zero;
        List.Refresh();
        NothingFoundText.Active = _shown.Count == 0;
        ShowLetter();

        // The first result is chosen at once, so that the player can go on without a click.
        if (typed.Length > 0 && _shown.Count > 0 && _shown[0] != _selected)
        {
            _beforeSearch ??= _selected;
            Select(_shown[0]);
        }
        else if ((typed.Length == 0 || _shown.Count == 0) && _beforeSearch is { } before)
        {
            _beforeSearch = null;
            Select(before);
        }
    }

    private void ScrollToLetter(char letter)
    {
        var first = _shown.FindIndex(choice => LettersBar.LetterOf(choice.Name) == letter);
        if (first >= 0)
            List.Scrolled = new Vector2(0, first * List.RowHeight);

        Letters.Selected = letter;
    }

    /// <summary>The letter of the selected country while it is in view, else of the first row.</summary>
    private void ShowLetter()
    {
        // A row that is half hidden no longer counts.
        var first = (int)MathF.Round(List.Scrolled.Y / List.RowHeight);
        var (rows, selected) = ((int)MathF.Round(List.Size.Y / List.RowHeight), _selected is null ? -1 : _shown.IndexOf(_selected));
        var place = selected >= first && selected < first + rows ? selected : first;
        if (place < _shown.Count)
            Letters.Selected = LettersBar.LetterOf(_shown[place].Name);
    }

    private Task SelectRandom()
    {
        ShowAll();
        return RandomEffect.StartSelectRandom(_forRandom.Count, _forRandom.IndexOf(_selected!), index =>
        {
            Select(_forRandom[index]);
            ShowSelected();
        });
    }

    private void ShowRow(CountryRow row, int index) =>
        row.Show(_shown[index].Country, _shown[index].Name, _shown[index].IsStarred, _shown[index] == _selected);

    private sealed record Choice(ICountrySettingsData Country, string Name, string[] OtherNames, bool IsStarred)
    {
        /// <returns>
        /// How well one of its names fits the typed text; below 0 when none does. The name in the list comes before others: "p" finds
        /// Pakistan, and Iran, once Persia, after all that begin with it.
        /// </returns>
        public int FitTo(string typed) => OtherNames.Select(name => Fit(name, typed) * 2).Append(Fit(Name, typed) * 2 + 1).Max();

        private static int Fit(string name, string typed) => name.IndexOf(typed, StringComparison.InvariantCultureIgnoreCase) switch
        {
            0 => name.Length == typed.Length ? 2 : 1,
            > 0 => 0,
            _ => -1,
        };
    }
}
