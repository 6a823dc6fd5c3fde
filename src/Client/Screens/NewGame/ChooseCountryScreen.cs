using System.Numerics;
using Engine.Screens;
using Engine.Widgets;
using Foundation.Time;
using Game.Saving;
using Game.Texts;
using Game.World.Countries;

namespace Client.Screens.NewGame;

/// <summary>Shows all countries. The player takes one and begins.</summary>
public sealed class ChooseCountryScreen : BaseScreen
{
    private IGameLoader _loader = null!;
    private ICountriesDataManager _countries = null!;
    private ICountriesLocalization _texts = null!;
    private List<Choice> _all = [];
    private List<Choice> _shown = [];
    private Choice? _chosen;

    public required TextField Search { get; init; }
    public required VirtualList List { get; init; }
    public required Image Picture { get; init; }
    public required Flag Flag { get; init; }
    public required Label NameText { get; init; }
    public required Label DescriptionText { get; init; }
    public required Button BeginButton { get; init; }
    public required Button BackButton { get; init; }

    public void Construct(IGameLoader loader, ICountriesDataManager countries, ICountriesLocalization texts) =>
        (_loader, _countries, _texts) = (loader, countries, texts);

    public static Widget Compose()
    {
        ChooseCountryScreen screen = null!;
        var back = new Button { Term = Terms.Back, Icon = Icons.Left, Look = ButtonLook.Plain, Margin = new Edges(-8, 0, 0, 10) };
        var search = new TextField { HintTerm = Terms.FindCountry };
        var list = new VirtualList(() => new CountryRow(country => screen.Choose(country)), (row, index) => screen.ShowRow((CountryRow)row, index))
        {
            Grow = 1,
            RowHeight = 58,
        };

        var picture = new Image { Width = 1088, Height = 612, Radius = Theme.Radius };
        var flag = new Flag { Width = 56, Height = 42 };
        var name = new Label { Style = Text.Title };
        var description = new Label { Style = Text.Muted, Lines = 6 };
        var begin = new Button { Term = Terms.Begin, Look = ButtonLook.Primary with { Height = 56 }, MinSize = new Vector2(220, 0) };

        screen = new ChooseCountryScreen
        {
            Search = search,
            List = list,
            Picture = picture,
            Flag = flag,
            NameText = name,
            DescriptionText = description,
            BeginButton = begin,
            BackButton = back,
        };
        return new Widget
        {
            Active = false,
            Children =
            [
                new Column
                {
                    Anchors = Anchors.LeftEdge,
                    Margin = new Edges(130, 110, 0, 90),
                    Width = 430,
                    Children =
                    [
                        new Row { Children = [back] },
                        new Label { Term = Terms.ChooseCountry, Style = Text.Title, Margin = new Edges(0, 0, 0, 20) },
                        search,
                        new Panel { Grow = 1, Margin = new Edges(0, 14, 0, 0), Padding = 8, Children = [list] },
                    ],
                },
                new Panel
                {
                    Anchors = Anchors.TopRight,
                    Offset = new Vector2(-130, -110),
                    Width = 1128,
                    Padding = 20,
                    Children =
                    [
                        new Column
                        {
                            Gap = 20,
                            Children =
                            [
                                picture,
                                new Row
                                {
                                    Gap = 20,
                                    Children = [flag, new Column { Grow = 1, Gap = 4, Children = [name, description] }, begin],
                                },
                            ],
                        },
                    ],
                },
            ],
            Components = [screen, new Appearing()],
        };
    }

    public override void Open()
    {
        if (_all.Count == 0)
        {
            _all = [.. _countries.GetAllCountriesSettingsData()
                .Select(country => new Choice(country, _texts.GetCountryNameLocalization(country.Key) ?? country.Name))
                .OrderBy(choice => choice.Name, StringComparer.InvariantCultureIgnoreCase)];
        }

        Search.Text = "";
        Filter("");
        Choose(_chosen?.Country ?? _countries.GetCountrySettingsDataByName(GameLoader.DefaultCountryName) ?? _all[0].Country);
        base.Open();
        List.ShowRow(Math.Max(_shown.FindIndex(choice => choice == _chosen) + 3, 0));
    }

    protected override void WhenCreated()
    {
        Search.OnValueChanged += Filter;
        BackButton.OnClick += Close;
        BeginButton.OnClick += () => Begin().Forget();
    }

    private void Choose(ICountrySettingsData country)
    {
        _chosen = _all.Find(choice => choice.Country == country)!;
        Picture.Picture = country.CountryTitleFullImage;
        Flag.Picture = country.Flag;
        NameText.Text = _chosen.Name;
        DescriptionText.Text = _texts.GetCountryDescriptionLocalization(country.Key) ?? country.Description;
        List.Refresh();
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
