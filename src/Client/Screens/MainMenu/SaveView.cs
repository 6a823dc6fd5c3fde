using Engine.Objects;
using Engine.Widgets;
using Foundation.Values;
using Game.Saving;
using Game.World.Countries;

namespace Client.Screens.MainMenu;

/// <summary>One saved game in the list of them. The list loads and deletes; the row only tells what the player wants.</summary>
public sealed class SaveView : Component
{
    private static readonly ControlLook RowLook = ButtonLook.Card with { Padding = new Edges(18, 12) };

    private ICountriesDataManager _countries = null!;

    public event Action<SaveView>? OnClicked;
    public event Action<SaveView>? OnClickedDelete;
    public event Action<SaveView>? OnSelected;

    public required Flag CountryImage { get; init; }
    public required Label CountryNameText { get; init; }
    public required Label DateText { get; init; }
    public required Label GameTypeText { get; init; }
    public required Label GameNameText { get; init; }
    public required Button SaveButton { get; init; }
    public required Button DeleteButton { get; init; }

    /// <summary>Its colour tells the kind of game.</summary>
    public required Box Background { get; init; }

    public Colour StandardColor { get; init; } = Theme.Info;
    public Colour ChallengeColor { get; init; } = Theme.Bad;
    public Colour CustomColor { get; init; } = Theme.Gold;
    public Colour QuickColor { get; init; } = Theme.Good;

    public SaveData? SaveData { get; private set; }

    public bool IsSelected { get; private set; }

    public void Construct(ICountriesDataManager countries) => _countries = countries;

    public static Widget Compose()
    {
        var flag = new Flag { Width = 56, Height = 42 };
        var country = new Label { Style = Text.Strong };
        var name = new Label { Style = Text.Small };
        var date = new Label { Style = Text.Muted };
        var type = new Label { Style = Text.Caption };
        var kind = new Box { Width = 6, Height = 48, Style = new BoxStyle { Radius = 3, EdgeWidth = 0 } };
        var delete = new Button { Icon = Icons.Close, Look = ButtonLook.Plain };
        var save = new Button
        {
            Look = RowLook,
            Padding = new Edges(18, 12),
            Grow = 1,
            Children =
            [
                new Row
                {
                    Gap = 18,
                    Children =
                    [
                        kind,
                        flag,
                        new Column { Grow = 1, Children = [country, name] },
                        new Column { Along = Alignment.Centre, Across = Alignment.End, Children = [date, type] },
                    ],
                },
            ],
        };
        return new Row
        {
            Gap = Theme.SmallGap,
            Children = [save, delete],
            Components =
            [
                new SaveView
                {
                    CountryImage = flag,
                    CountryNameText = country,
                    DateText = date,
                    GameTypeText = type,
                    GameNameText = name,
                    SaveButton = save,
                    DeleteButton = delete,
                    Background = kind,
                },
            ],
        };
    }

    public void Initialize(SaveData save)
    {
        SaveData = save;
        CountryImage.Picture = _countries.GetCountrySettingsDataByName(save.Country)?.Flag;
        CountryNameText.Text = save.Country;
        DateText.Text = save.Date;
        GameTypeText.Text = save.SaveType.ToString();
        GameNameText.Text = save.Name;
        SetBackgroundColor(save.ConfigType);
    }

    public void Show() => Owner.Active = true;

    public void Hide() => Owner.Active = false;

    public void Destroy() => Owner.Destroy();

    public void SetSelectState(bool isSelected)
    {
        IsSelected = isSelected;
        SaveButton.IsSelected = isSelected;
    }

    public void Select()
    {
        if (!IsSelected)
            OnSelected?.Invoke(this);
    }

    protected override void WhenCreated()
    {
        SaveButton.OnClick += () => OnClicked?.Invoke(this);
        DeleteButton.OnClick += () => OnClickedDelete?.Invoke(this);
    }

    private void SetBackgroundColor(ConfigType type) => Background.Style = Background.Style with
    {
        Fill = type switch
        {
            ConfigType.Standard => StandardColor,
            ConfigType.Challenge => ChallengeColor,
            ConfigType.Custom => CustomColor,
            ConfigType.Quick => QuickColor,
            _ => Colour.White,
        },
    };
}
