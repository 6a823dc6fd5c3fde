using Engine.Objects;
using Engine.Widgets;
using Engine.Widgets.Texts;
using Foundation.Services;
using Foundation.Values;
using Game.Saving;
using Game.Texts;
using Game.World.Countries;

namespace Client.Screens.MainMenu;

/// <summary>One saved game in the list of them. The list loads and deletes; the row only reports the clicks.</summary>
public sealed partial class SaveView : Component
{
    private static readonly ControlLook RowLook = ButtonLook.Card with { Padding = new Edges(18, 12) };

    [Service] private ICountriesDataManager _countries;
    [Service] private ICountriesLocalization _names;
    [Service] private ILocalizationService _texts;

    public event Action<SaveView>? OnClicked;
    public event Action<SaveView>? OnClickedDelete;
    public event Action<SaveView>? OnSelected;

    public Flag CountryImage { get; } = new() { Width = 56, Height = 42 };
    public Label CountryNameText { get; } = new() { Style = Text.Name };
    public Label DateText { get; } = new() { Style = Text.Muted };
    public Label GameTypeText { get; } = new() { Style = Text.Caption };
    public Label GameNameText { get; } = new() { Style = Text.Small };
    public Button SaveButton { get; } = new() { Look = RowLook, Padding = new Edges(18, 12), Grow = 1 };
    public Button DeleteButton { get; } = new() { Icon = Icons.Close, Look = ButtonLook.Plain };

    /// <summary>Its colour tells the kind of game.</summary>
    public Box Background { get; } = new() { Width = 6, Height = 48, Style = new BoxStyle { Radius = 3, EdgeWidth = 0 } };

    public Colour StandardColor { get; init; } = Theme.Info;
    public Colour ChallengeColor { get; init; } = Theme.Bad;
    public Colour CustomColor { get; init; } = Theme.Gold;
    public Colour QuickColor { get; init; } = Theme.Good;

    public SaveData? SaveData { get; private set; }

    public bool IsSelected { get; private set; }

    public static Widget Compose()
    {
        var view = new SaveView();
        view.SaveButton.Add(new Row
        {
            Gap = 18,
            Children =
            [
                view.Background,
                view.CountryImage,
                new Column { Grow = 1, Children = [view.CountryNameText, view.GameNameText] },
                new Column { Along = Alignment.Centre, Across = Alignment.End, Children = [view.DateText, view.GameTypeText] },
            ],
        });
        return new Row { Gap = Theme.SmallGap, Children = [view.SaveButton, view.DeleteButton], Components = [view] };
    }

    public void Initialize(SaveData save)
    {
        SaveData = save;
        var country = _countries.GetCountrySettingsDataByName(save.Country);
        CountryImage.Picture = country?.Flag;
        CountryNameText.Text = (country is null ? null : _names.GetCountryNameLocalization(country.Key)) ?? save.Country;
        DateText.Text = save.GetDate(_texts);
        GameTypeText.Text = save.GetKind(_texts);

        // Only custom games have a name that the player chose. It may be too long for the row, so it stands last.
        var date = save.GetGameDate(_texts);
        var name = save.ConfigType == ConfigType.Custom || date.Length == 0 ? save.Name.AsTyped() : "";
        var won = save.IsWon ? _texts.GetLocalization(Terms.GameIsWon) ?? "" : "";
        GameNameText.Text = save.IsBroken
            ? _texts.GetLocalization(Terms.SaveNotOpened) ?? ""
            : string.Join(" · ", ((string[])[date, won, name]).Where(static part => part.Length > 0));
        GameNameText.Colour = save.IsBroken ? Theme.Bad : null;
        CountryImage.Alpha = save.IsBroken ? 0.4f : 1;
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
