using Client.Map.Ground;
using Engine.Widgets;
using Foundation.Services;
using Game.Progress.Tutorial;
using Geography;

namespace Client.Map;

/// <summary>
/// Draws a line around the country under the pointer, around the one that the player has chosen, or around the one that a lesson is about.
/// </summary>
public interface IWorldMapCountriesOutlineView
{
    /// <summary>Until the country is unmarked, no other gets a line.</summary>
    void MarkTutorialCountryOutlineView(string countryName);

    void UnmarkTutorialCountryOutlineView(string countryName);

    /// <summary>Lights a country wherever the pointer is. Null switches the light off.</summary>
    void SelectCountry(string? countryName);

    /// <summary>Lights several countries, in place of the last ones. The chosen country keeps its own light.</summary>
    void LightUp(IEnumerable<string> countryKeys);
}

/// <inheritdoc cref="IWorldMapCountriesOutlineView"/>
public sealed partial class WorldMapCountriesOutlineView : BaseWorldMapView, IWorldMapCountriesOutlineView
{
    private readonly List<WorldCountryOutlinesData> _allWorldCountriesOutlines = [];
    [Service] private ITutorialService _tutorial;
    private bool _canChangeOutline = true;
    private string? _selected;
    private IReadOnlyList<MapCountry> _lit = [];

    public WorldMapCountryOutlineSettingsData MouseEnteredCountryOutlineSettings { get; init; } = new("MouseEntered", new OutlineStyle
    {
        Colour = Theme.CountryLight,
        Glow = 14,
    });

    public WorldMapCountryOutlineSettingsData TutorialCountryOutlineSettings { get; init; } = new("Tutorial", new OutlineStyle
    {
        Colour = Theme.LessonLight,
        Width = 0.2f,
        Glow = 22,
        Dash = 26,
        Speed = 1.2f,
    });

    public WorldMapCountryOutlineSettingsData SelectedCountryOutlineSettings { get; init; } = new("Selected", new OutlineStyle
    {
        Colour = Theme.SelectedLight,
        Width = 0.14f,
        Glow = 26,
    });

    public override void Init()
    {
        foreach (var country in WorldMap.World.Countries)
        {
            var outlines = new WorldCountryOutlinesData(country);
            foreach (var settings in (ReadOnlySpan<WorldMapCountryOutlineSettingsData>)[
                MouseEnteredCountryOutlineSettings,
                TutorialCountryOutlineSettings,
                SelectedCountryOutlineSettings,
            ])
                outlines.AllOutlines[settings.Name] = WorldMap.Ground.AddOutline(country, settings.Style);

            _allWorldCountriesOutlines.Add(outlines);
        }

        WorldMap.Pointer.OnCountryEnter += Enter;
        WorldMap.Pointer.OnCountryExit += Exit;
    }

    public void MarkTutorialCountryOutlineView(string countryName)
    {
        if (_canChangeOutline)
        {
            SelectCountry(null);

            // The country under the pointer would keep its light during the lesson.
            if (WorldMap.Pointer.Country is { } hovered)
                DisableOutline(hovered.Index);

            SetCountryOutlineColor(countryName, TutorialCountryOutlineSettings);
        }

        _canChangeOutline = false;
    }

    public void UnmarkTutorialCountryOutlineView(string countryName)
    {
        _canChangeOutline = true;
        Find(countryName)?.DisableAll();
    }

    public void SelectCountry(string? countryName)
    {
        if (_selected is { } before && before != countryName)
        {
            _selected = null;
            if (WorldMap.Pointer.Region is { } hovered && hovered.Country.Name == before)
                Enter(hovered);
            else
                DisableOutline(WorldMap.World.IndexOf(before));
        }

        _selected = countryName;
        if (countryName != null)
            SetCountryOutlineColor(countryName, SelectedCountryOutlineSettings);
    }

    public void LightUp(IEnumerable<string> countryKeys)
    {
        foreach (var country in _lit)
            if (country.Name != _selected)
                DisableOutline(country.Index);

        _lit = [.. countryKeys.Select(WorldMap.World.FindByKey).OfType<MapCountry>()];
        foreach (var country in _lit)
            if (country.Name != _selected)
                SetCountryOutlineColor(country.Name, SelectedCountryOutlineSettings);
    }

    protected override void WhenDestroyed()
    {
        WorldMap.Pointer.OnCountryEnter -= Enter;
        WorldMap.Pointer.OnCountryExit -= Exit;
    }

    private void Enter(MapRegion region)
    {
        if (!_tutorial.IsAnyTutorialActive && region.Country.Name != _selected)
            SetCountryOutlineColor(region.Country.Name, MouseEnteredCountryOutlineSettings);
    }

    private void Exit(MapRegion region)
    {
        if (region.Country.Name != _selected)
            DisableOutline(region.Country.Index);
    }

    private void SetCountryOutlineColor(string countryName, WorldMapCountryOutlineSettingsData settings)
    {
        if (_canChangeOutline)
            Find(countryName)?.ActiveOutline(settings.Name);
    }

    private void DisableOutline(int countryIndex)
    {
        if (_canChangeOutline && countryIndex < _allWorldCountriesOutlines.Count)
            _allWorldCountriesOutlines[countryIndex].DisableAll();
    }

    private WorldCountryOutlinesData? Find(string countryName) =>
        WorldMap.World.IndexOf(countryName) is >= 0 and var index && index < _allWorldCountriesOutlines.Count
            ? _allWorldCountriesOutlines[index]
            : null;
}

/// <summary>A kind of line around countries.</summary>
public sealed record WorldMapCountryOutlineSettingsData(string Name, OutlineStyle Style);

/// <summary>The lines around one country, of which at most one is shown.</summary>
public sealed class WorldCountryOutlinesData(MapCountry country)
{
    public int CountryIndex => country.Index;

    public string CountryName => country.Name;

    /// <summary>The name of the style that is shown; empty when there is none.</summary>
    public string CurrentActiveOutline { get; private set; } = "";

    public Dictionary<string, CountryOutline> AllOutlines { get; } = [];

    public void ActiveOutline(string name)
    {
        // The outline may have been hidden in the meantime, so its state is compared, too.
        if (name == CurrentActiveOutline && AllOutlines.GetValueOrDefault(name)?.IsShown != false)
            return;

        DisableAll();
        if (AllOutlines.TryGetValue(name, out var outline))
            outline.IsShown = true;

        CurrentActiveOutline = name;
    }

    public void DisableAll()
    {
        if (AllOutlines.TryGetValue(CurrentActiveOutline, out var outline))
            outline.IsShown = false;

        CurrentActiveOutline = "";
    }
}
