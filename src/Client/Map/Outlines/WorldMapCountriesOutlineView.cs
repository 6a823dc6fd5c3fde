using Game.Progress.Tutorial;
using Geography;

namespace Client.Map.Outlines;

/// <inheritdoc cref="IWorldMapCountriesOutlineView"/>
public sealed class WorldMapCountriesOutlineView : BaseWorldMapView, IWorldMapCountriesOutlineView
{
    private readonly List<WorldCountryOutlinesData> _allWorldCountriesOutlines = [];
    private ITutorialService _tutorial = null!;
    private bool _canChangeOutline = true;

    public required WorldMapCountryOutlineSettingsData MouseEnteredCountryOutlineSettings { get; init; }

    public required WorldMapCountryOutlineSettingsData TutorialCountryOutlineSettings { get; init; }

    public void Construct(ITutorialService tutorial) => _tutorial = tutorial;

    public override void Init()
    {
        foreach (var country in WorldMap.World.Countries)
        {
            var outlines = new WorldCountryOutlinesData(country);
            foreach (var settings in (ReadOnlySpan<WorldMapCountryOutlineSettingsData>)[MouseEnteredCountryOutlineSettings, TutorialCountryOutlineSettings])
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
            // The country under the pointer would keep its light as long as the lesson lasts.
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

    protected override void WhenDestroyed()
    {
        WorldMap.Pointer.OnCountryEnter -= Enter;
        WorldMap.Pointer.OnCountryExit -= Exit;
    }

    private void Enter(MapRegion region)
    {
        if (!_tutorial.IsAnyTutorialActive)
            SetCountryOutlineColor(region.Country.Name, MouseEnteredCountryOutlineSettings);
    }

    private void Exit(MapRegion region) => DisableOutline(region.Country.Index);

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
        WorldMap.World.IndexOf(countryName) is >= 0 and var index && index < _allWorldCountriesOutlines.Count ? _allWorldCountriesOutlines[index] : null;
}
