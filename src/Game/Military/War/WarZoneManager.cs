using Foundation.Services;
using Game.World.Countries;

namespace Game.Military.War;

/// <summary>Keeps the player out of countries that are being fought for.</summary>
public interface IWarZoneManager
{
    /// <summary>The player wants to enter such a country.</summary>
    event Action? OnWarningAppear;

    /// <summary>Shows a warning if the answer is no.</summary>
    bool CanInteractWith(IGameCountryData country);
}

/// <inheritdoc cref="IWarZoneManager"/>
public sealed partial class WarZoneManager : IWarZoneManager
{
    [Service] private IWorldWarManager _wars;

    public event Action? OnWarningAppear;

    public bool CanInteractWith(IGameCountryData country)
    {
        if (!_wars.IsCountryInvolvedInBattle(country.Key))
            return true;

        OnWarningAppear.Tell();
        return false;
    }
}
