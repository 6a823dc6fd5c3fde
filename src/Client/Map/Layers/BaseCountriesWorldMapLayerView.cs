using Client.Map.Ground;
using Foundation.Services;
using Foundation.Values;
using Game.World.Countries;
using Game.World.Players;
using Game.World.Records;

namespace Client.Map.Layers;

/// <summary>A layer that colours country by country.</summary>
public interface ICountriesWorldMapLayerView : IWorldMapLayerView
{
    void UpdateWorldMapCountry(PlayerCountryData? country);
}

/// <inheritdoc cref="ICountriesWorldMapLayerView"/>
public abstract partial class BaseCountriesWorldMapLayerView : BaseWorldMapLayerView, ICountriesWorldMapLayerView
{
    [Service] protected IWorldCountriesManager WorldCountriesManager { get; private set; }

    [Service] protected ICountriesDataManager CountriesDataManager { get; private set; }

    [Service] protected IWorldPlayersManager WorldPlayersManager { get; private set; }

    [Service] protected IGameColorsDataManager GameColorsDataManager { get; private set; }

    [Service] protected IPlayerSelectColorsDataManager PlayerSelectColorsDataManager { get; private set; }

    public abstract void UpdateWorldMapCountry(PlayerCountryData? country);

    protected abstract Colour GetDefaultCountryFillColor();

    /// <returns>The ruler's number on the ground; 0 for none.</returns>
    protected int NumberOf(PlayerData? ruler) =>
        ruler == WorldPlayersManager.GetMyPlayerData() ? MapGround.Player
        : WorldMap.World.FindByKey(ruler?.BaseCountryKey ?? "") is { Index: var home } ? home + 1
        : 0;

    /// <param name="player">Null has the colour of land without an owner.</param>
    protected Colour ColourOf(PlayerColorData? player) => player switch
    {
        null => GetDefaultCountryFillColor(),
        { Hex: var hex } when GameColorsDataManager.HasColor(hex) => GameColorsDataManager.GetPlayerColor(hex),
        { Hex: var hex } => PlayerSelectColorsDataManager.GetPlayerColor(hex),
    };
}
