using Engine.Objects;
using Foundation.Values;
using Game.World;
using Game.World.Countries;
using Game.World.Players;
using Game.World.Records;

namespace Client.Map;

/// <summary>
/// Paints each country in the colour of its owner. Who owns only his home is left pale, and countries that the player hasn't explored stay
/// grey.
/// </summary>
public sealed class OwnersColours : Component
{
    private static readonly Colour Pale = Colour.Parse("#CFD6E0");
    private static readonly Colour Unexplored = Colour.Parse("#3B4454");

    private IWorldManager _world = null!;
    private IWorldPlayersManager _players = null!;
    private IWorldCountriesManager _countries = null!;
    private IWorldColorsManager _colors = null!;
    private IGameColorsDataManager _palette = null!;

    public required GameMap Map { get; init; }

    public void Construct(
        IWorldManager world, IWorldPlayersManager players, IWorldCountriesManager countries, IWorldColorsManager colors, IGameColorsDataManager palette)
    {
        _world = world;
        _players = players;
        _countries = countries;
        _colors = colors;
        _palette = palette;
    }

    public void PaintAll()
    {
        foreach (var country in _world.GetCurrentWorldData()?.AllCountries ?? [])
            Paint(country);
    }

    protected override void WhenCreated()
    {
        _countries.OnPlayerColonizedCountry += PaintBoth;
        _countries.OnPlayerExploredCountry += Paint;
        _countries.OnPlayerUnexploredCountry += Paint;
        _colors.OnUpdatedPlayerColor += Paint;
    }

    protected override void WhenDestroyed()
    {
        _countries.OnPlayerColonizedCountry -= PaintBoth;
        _countries.OnPlayerExploredCountry -= Paint;
        _countries.OnPlayerUnexploredCountry -= Paint;
        _colors.OnUpdatedPlayerColor -= Paint;
    }

    private void PaintBoth(PlayerCountryData country, PlayerData loser, PlayerData winner)
    {
        Paint(country);
        Paint(loser);
        Paint(winner);
    }

    private void Paint(PlayerData player, PlayerColorData colour) => Paint(player);

    private void Paint(PlayerData player, PlayerCountryData country) => Paint(country);

    private void Paint(PlayerData player)
    {
        foreach (var key in player.GetAllCountriesKeys())
            if (_countries.GetCountryData(key) is { } country)
                Paint(country);
    }

    private void Paint(PlayerCountryData country)
    {
        if (Map.World.FindByKey(country.Key) is { } place)
            Map.Ground.SetColour(place, ColourOf(country));
    }

    private Colour ColourOf(PlayerCountryData country)
    {
        var me = _players.GetMyPlayerData();
        var owner = _players.GetPlayerData(country.CurrentOwnerPlayerKey);
        if (owner != me && !me.IsCountryExplored(country.Key))
            return Unexplored;

        var hasColour = owner == me || owner?.ColonizedCountriesKeys.Count > 0;
        return hasColour && owner?.Color is { } colour ? _palette.GetPlayerColor(colour.Hex) : Pale;
    }
}
