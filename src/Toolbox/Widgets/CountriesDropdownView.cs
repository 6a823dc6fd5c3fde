using Engine.Widgets;
using Engine.Widgets.Views;
using Game.Texts;
using Game.World.Countries;

namespace Toolbox.Widgets;

/// <summary>Lets the player choose one of many countries.</summary>
public sealed class CountriesDropdownView : DataView<IReadOnlyList<ICountryInfo>>
{
    private ICountriesLocalization _texts = null!;

    public event Action<CountriesDropdownView>? OnValueChanged;

    public required DropDown DropDown { get; init; }

    public void Construct(ICountriesLocalization texts) => _texts = texts;

    /// <returns>None before there is something to choose from.</returns>
    public ICountryInfo? GetCurrentSelectedCountry() => Data?.ElementAtOrDefault(DropDown.Value);

    public void SelectCountry(int index) => DropDown.Value = index;

    public override void UpdateView() =>
        DropDown.Options = [.. (Data ?? []).Select(country => new DropDownOption(NameOf(country), country.Flag))];

    protected override void WhenCreated() => DropDown.OnValueChanged += _ => OnValueChanged?.Invoke(this);

    private string NameOf(ICountryInfo country) => _texts.GetCountryNameLocalization(country.Key) ?? country.Name;
}
