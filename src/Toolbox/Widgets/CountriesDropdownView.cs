using Engine.Widgets;
using Engine.Widgets.Views;
using Foundation.Services;
using Game.Texts;
using Game.World.Countries;

namespace Toolbox.Widgets;

/// <summary>Lets the player choose one of many countries.</summary>
public sealed partial class CountriesDropdownView : DataView<IReadOnlyList<ICountryInfo>>
{
    [Service] private ICountriesLocalization _texts;

    public event Action<CountriesDropdownView>? OnValueChanged;

    public required DropDown DropDown { get; init; }

    /// <returns>None before there is something to choose from.</returns>
    public ICountryInfo? GetCurrentSelectedCountry() => Data?.ElementAtOrDefault(DropDown.Value);

    public void SelectCountry(int index) => DropDown.Value = index;

    public override void UpdateView() =>
        DropDown.Options = [.. (Data ?? []).Select(country => new DropDownOption(NameOf(country), country.Flag))];

    protected override void WhenCreated() => DropDown.OnValueChanged += _ => OnValueChanged?.Invoke(this);

    private string NameOf(ICountryInfo country) => _texts.GetCountryNameLocalization(country.Key) ?? country.Name;
}
