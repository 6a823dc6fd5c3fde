using System.Numerics;
using Client.Shell;
using Engine.Input;
using Engine.Widgets;
using Foundation.Texts;
using Foundation.Time;
using Game.Progress.Leaders;
using Game.Saving;
using Game.Texts;
using Game.World.Countries;

namespace Client.Screens.NewGame;

/// <summary>Shows all countries. The player takes one and who leads it, and begins.</summary>
public sealed class ChooseCountryScreen : GameScreen, IInputCanClosedUI
{
    private IGameLoader _loader = null!;
    private ICountriesDataManager _countries = null!;
    private ILeadersDataManager _leaders = null!;
    private ICountriesLocalization _texts = null!;
    private IMainMenuScreensManager _screens = null!;
    private Keyboard _keyboard = null!;
    private List<Choice> _all = [];
    private List<Choice> _shown = [];
    private Choice? _chosen;

    public ChooseCountryScreen() =>
        List = new VirtualList(() => new CountryRow(Choose), (row, index) => ShowRow((CountryRow)row, index)) { Grow = 1, RowHeight = 58 };

    public TextField Search { get; } = new() { HintTerm = Terms.FindCountry };
    public VirtualList List { get; }
    public Label NothingFoundText { get; } = new() { Term = Terms.NoCountryFound, Style = Text.Muted, Lines = 0, Anchors = Anchors.TopEdge, Margin = 12, Active = false };
    public Image Picture { get; } = new() { Width = 1088, Height = 612, Radius = Theme.Radius };
    public Flag Flag { get; } = new() { Width = 56, Height = 42 };
    public Label NameText { get; } = new() { Style = Text.Title };
    public Label DescriptionText { get; } = new() { Style = Text.Muted, Lines = 6 };
    public LeaderChoice Leaders { get; } = new();
    public Button BeginButton { get; } = new() { Term = Terms.Begin, Look = ButtonLook.Primary with { Height = 56 }, MinSize = new Vector2(220, 0) };
    public Button BackButton { get; } = new() { Term = Terms.Back, Icon = Icons.Left, Look = ButtonLook.Plain, Margin = new Edges(-8, 0, 0, 10) };

    public void Construct(
        IGameLoader loader,
        ICountriesDataManager countries,
        ILeadersDataManager leaders,
        ICountriesLocalization texts,
        IMainMenuScreensManager screens,
        Keyboard keyboard) =>
        (_loader, _countries, _leaders, _texts, _screens, _keyboard) = (loader, countries, leaders, texts, screens, keyboard);

    public override void Open()
    {
        if (_all.Count == 0)
        {
            _all = [.. _countries.GetAllCountriesSettingsData()
                .Select(country => new Choice(country, _texts.GetCountryNameLocalization(country.Key) ?? country.Name))
                .OrderBy(choice => choice.Name, ReadersOrder<string>.Default)];
        }

        Search.Text = "";
        Filter("");
        Choose(_chosen?.Country ?? _countries.GetCountrySettingsDataByName(GameLoader.DefaultCountryName) ?? _all[0].Country);
        base.Open();
        List.ShowRow(Math.Max(_shown.FindIndex(choice => choice == _chosen) + 3, 0));
    }

    protected override Widget Compose() => new()
    {
        Children =
        [
            new Column
            {
                Anchors = Anchors.LeftEdge,
                Margin = new Edges(130, 60, 0, 90),
                Width = 430,
                Children =
                [
                    new Row { Children = [BackButton] },
                    new Label { Term = Terms.ChooseCountry, Style = Text.Title, Margin = new Edges(0, 0, 0, 20) },
                    Search,
                    new Panel { Grow = 1, Margin = new Edges(0, 14, 0, 0), Padding = 8, Children = [List, NothingFoundText] },
                ],
            },
            new Panel
            {
                Anchors = Anchors.TopRight,
                Offset = new Vector2(-130, -60),
                Width = 1128,
                Padding = 20,
                Children =
                [
                    new Column
                    {
                        Gap = 20,
                        Children =
                        [
                            Picture,
                            new Row { Gap = 20, Children = [Flag, new Column { Grow = 1, Gap = 4, Children = [NameText, DescriptionText] }, BeginButton] },
                            Leaders,
                        ],
                    },
                ],
            },
        ],
    };

    protected override void WhenCreated()
    {
        Search.OnValueChanged += Filter;
        Search.OnEndEdit += _ => TakeFound();
        BackButton.OnClick += Close;
        OnClosed += (_, _) => _screens.ShowMainMenuScreen();
        BeginButton.OnClick += () => Begin().Forget();
        Leaders.OnChosen += leader => _loader.PrepareNewGame(_chosen!.Country, leader);
    }

    protected override void EachFrame()
    {
        if ((_keyboard.WentDown(Engine.Input.Key.Enter) || _keyboard.WentDown(Engine.Input.Key.PadEnter)) && BeginButton.Interactable)
            Begin().Forget();
    }

    /// <summary>Who has typed a name and pressed Enter means the first country that is left.</summary>
    private void TakeFound()
    {
        if (_shown.Count > 0 && _chosen is { } chosen && !_shown.Contains(chosen))
            Choose(_shown[0].Country);
    }

    private void Choose(ICountrySettingsData country)
    {
        _chosen = _all.Find(choice => choice.Country == country)!;
        Picture.Picture = country.CountryTitleFullImage;
        Flag.Picture = country.Flag;
        NameText.Text = _chosen.Name;
        DescriptionText.Text = _texts.GetCountryDescriptionLocalization(country.Key) ?? country.Description;
        List.Refresh();
        Leaders.Show([.. country.Leaders.Select(_leaders.GetLeaderInfo).OfType<ILeaderInfo>()]);
        _loader.PrepareNewGame(country);
    }

    private void Filter(string text)
    {
        // Whoever types "ger" means Germany, and Algeria after it.
        var typed = text.Trim();
        _shown =
        [
            .. _all.Where(choice => choice.Name.Contains(typed, StringComparison.InvariantCultureIgnoreCase))
                .OrderByDescending(choice => choice.Name.StartsWith(typed, StringComparison.InvariantCultureIgnoreCase)),
        ];
        List.Count = _shown.Count;
        NothingFoundText.Active = _shown.Count == 0;
        List.Refresh();
    }

    private void ShowRow(CountryRow row, int index) => row.Show(_shown[index].Country, _shown[index].Name, _shown[index] == _chosen);

    private async Task Begin()
    {
        BeginButton.Interactable = false;
        if (_chosen != null)
            await _loader.TryLoadNewGame(_chosen.Country);
    }

    private sealed record Choice(ICountrySettingsData Country, string Name);
}
