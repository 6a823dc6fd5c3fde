using Client.Map.Ground;
using Engine.Widgets;
using Foundation.Services;
using Foundation.Values;
using Game.World.Players;
using Game.World.Records;

namespace Client.Map.Layers;

/// <summary>The political map: each country in the colour of its owner.</summary>
public interface IWorldMapDefaultLayerView : ICountriesWorldMapLayerView
{
    /// <summary>How strongly the colours cover the land, from 0 to 1.</summary>
    float TargetAlpha { get; }

    Colour NoExploredFillCountryColor { get; }

    /// <summary>Of countries whose owner has no other.</summary>
    Colour DefaultFillCountryColor { get; }

    void UpdateWorldMap(WorldData? worldData);

    Task UpdateWorldMapAsync(WorldData? worldData);

    void UpdateWorldMapCountry(PlayerCountryData country, PlayerData owner, PlayerData me);

    /// <summary>Gives all countries of a player his colour.</summary>
    void SetPlayersCountriesColor(PlayerData player);

    /// <param name="playerColor">Null is the colour of owners with a single country.</param>
    void SetCountryColor(string countryName, PlayerColorData? playerColor);

    void SetCountryColor(string countryName, Colour targetColor);
}

/// <inheritdoc cref="IWorldMapDefaultLayerView"/>
public sealed partial class WorldMapDefaultLayerView : BaseCountriesWorldMapLayerView, IWorldMapDefaultLayerView
{
    private const int ColoniesOfGreatPower = 7;

    /// <summary>Even the greatest power is paler than the player's own land.</summary>
    private const float MostPower = 0.95f;
    private const float LeastPower = 0.8f;

    /// <summary>How much deeper the colour of the player's home is than that of what he has won.</summary>
    private const float DepthOfHome = 0.31f;

    /// <summary>The same for huge ones, which fill the window with it, and the sizes of both in units of the map.</summary>
    private const float DepthOfHugeHome = 0.12f;
    private const float LargeHome = 8;
    private const float HugeHome = 20;

    /// <summary>Units of the screen. Only a home between these sizes needs a line to be found amid the player's empire.</summary>
    private const float SmallestHome = 45;
    private const float LargestHome = 220;

    private static readonly OutlineStyle HomeLine = new() { Colour = Theme.Border.WithOpacity(0.8f), Width = 0.025f, IsOnLand = true };

    private CountryOutline? _home;
    [Service] private IWorldMapCountriesSurfacesView _surfaces;
    [Service] private IWorldCountriesProvinciesView _provinces;

    public float TargetAlpha { get; init; } = 0.94f;

    public Colour NoExploredFillCountryColor { get; init; } = Theme.UnknownLand;

    public Colour DefaultFillCountryColor { get; init; } = Theme.KnownLand;

    public override WorldMapLayer GetWorldMapLayer() => WorldMapLayer.Default;

    public override void UpdateView()
    {
    }

    protected override void EachFrame()
    {
        if (!IsShowed)
            return;

        var me = WorldPlayersManager.GetMyPlayerData();
        if (_home is null && WorldMap.World.FindByKey(me.BaseCountryKey) is { } home)
            _home = WorldMap.Ground.AddOutline(home, HomeLine);

        _home?.IsShown = WorldMap.Room.HasTraffic
            && me.ColonizedCountriesKeys.Count > 0
            && MathF.Sqrt(_home.Country.MainRegion.Area) / WorldMap.Camera.UnitsPerPoint is > SmallestHome and < LargestHome;
    }

    public override void Show()
    {
        base.Show();
        _surfaces.ShowCountriesSurfaces();
        _provinces.HideCountriesProvinciesSurfaces();
    }

    public override void Hide()
    {
        base.Hide();
        _home?.IsShown = false;
        _surfaces.HideCountriesSurfaces();
    }

    /// <summary>Draws a country that has changed, and all others of its owner: their colour depends on their number.</summary>
    public override void UpdateWorldMapCountry(PlayerCountryData? country)
    {
        if (country is null || WorldPlayersManager.GetPlayerData(country.CurrentOwnerPlayerKey) is not { } owner)
            return;

        var me = WorldPlayersManager.GetMyPlayerData();
        foreach (var own in WorldCountriesManager.GetAllPlayerCountriesData(owner.Key))
            UpdateWorldMapCountry(own, owner, me);
    }

    public void UpdateWorldMapCountry(PlayerCountryData country, PlayerData owner, PlayerData me)
    {
        if (CountriesDataManager.GetCountrySettingsDataByKey(country.Key) is not { Name: var name })
            return;

        // Foreign countries without colonies have no colour of their own on the map, allies neither: a sign stands beside their name.
        var isKnown = me.Knows(country.Key);
        var ruler = isKnown && (owner == me || owner.ColonizedCountriesKeys.Count > 0) ? owner : null;
        SetRuler(name, ruler);
        if (!isKnown)
            SetCountryColor(name, NoExploredFillCountryColor);
        else if (ruler == me)
            SetMyCountryColor(name, country, me);
        else if (ruler is null)
            SetCountryColor(name, playerColor: null);
        else
            SetCountryColor(name, DefaultFillCountryColor.Towards(ColourOf(ruler.Color), PowerOf(ruler)).WithOpacity(TargetAlpha));
    }

    public void UpdateWorldMap(WorldData? worldData)
    {
        if (worldData is not { Player: { } me, AIPlayers: { } others })
            return;

        foreach (var player in others)
        {
            foreach (var country in WorldCountriesManager.GetAllPlayerCountriesData(player.Key))
                UpdateWorldMapCountry(country, player, me);
        }

        SetPlayersCountriesColor(me);
    }

    public Task UpdateWorldMapAsync(WorldData? worldData)
    {
        UpdateWorldMap(worldData);
        return Task.CompletedTask;
    }

    public void SetPlayersCountriesColor(PlayerData player)
    {
        foreach (var country in WorldCountriesManager.GetAllPlayerCountriesData(player.Key))
        {
            if (CountriesDataManager.GetCountrySettingsDataByKey(country.Key) is not { Name: var name })
                continue;

            SetRuler(name, player);
            SetMyCountryColor(name, country, player);
        }
    }

    public void SetCountryColor(string countryName, PlayerColorData? playerColor) =>
        SetCountryColor(countryName, ColourOf(playerColor).WithOpacity(TargetAlpha));

    public void SetCountryColor(string countryName, Colour targetColor) => _surfaces.SetCountrySurface(countryName, targetColor);

    protected override Colour GetDefaultCountryFillColor() => DefaultFillCountryColor;

    /// <summary>His home stands out from his empire.</summary>
    private void SetMyCountryColor(string name, PlayerCountryData country, PlayerData me)
    {
        var colour = ColourOf(me.Color);
        if (country.Key == me.BaseCountryKey && me.ColonizedCountriesKeys.Count > 0 && WorldMap.World.FindByKey(country.Key) is { } home)
        {
            var size = Math.Clamp((MathF.Sqrt(home.MainRegion.Area) - LargeHome) / (HugeHome - LargeHome), 0, 1);
            var depth = float.Lerp(DepthOfHome, DepthOfHugeHome, size);
            colour = new Colour(Deepen(colour.Red, depth), Deepen(colour.Green, depth), Deepen(colour.Blue, depth));
        }

        SetCountryColor(name, colour.WithOpacity(TargetAlpha));

        static byte Deepen(byte light, float depth) => (byte)Math.Max(light - (byte.MaxValue - light) * depth, 0);
    }

    /// <summary>How strong the colour of an empire is: great powers lead, and small ones recede.</summary>
    private static float PowerOf(PlayerData ruler) =>
        LeastPower + (MostPower - LeastPower) * Math.Clamp(ruler.ColonizedCountriesKeys.Count / (float)ColoniesOfGreatPower, 0, 1);

    /// <param name="ruler">Null where he rules nothing else, or isn't known.</param>
    private void SetRuler(string countryName, PlayerData? ruler)
    {
        if (WorldMap.World.Find(countryName) is { } country)
            WorldMap.Ground.SetRuler(country, NumberOf(ruler));
    }
}
