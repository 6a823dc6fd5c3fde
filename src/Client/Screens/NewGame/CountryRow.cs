using Engine.Widgets;
using Game.World.Countries;

namespace Client.Screens.NewGame;

/// <summary>A country in the list of those that can be played.</summary>
public sealed class CountryRow : Button
{
    private static readonly ControlLook RowLook = ButtonLook.Menu with { Height = 56, Padding = new Edges(14, 8) };

    private readonly Flag _flag = new();
    private readonly Label _name = new() { Style = Text.Strong, Grow = 1 };
    private readonly Image _star = new() { Picture = Icons.Star, Width = 18, Height = 18, Tint = Theme.Faint };
    private ICountrySettingsData? _country;

    public CountryRow(Action<ICountrySettingsData> choose)
    {
        Look = RowLook;
        Padding = new Edges(14, 8);
        Children = [new Row { Gap = 16, Children = [_flag, _name, _star] }];
        OnClick += () => choose(_country!);
    }

    public void Show(ICountrySettingsData country, string name, bool isStarred, bool isChosen)
    {
        _country = country;
        _flag.Picture = country.Flag;
        _name.Text = name;
        _name.Colour = isChosen ? Theme.Gold : null;
        _star.Active = isStarred;
        IsSelected = isChosen;
    }
}
