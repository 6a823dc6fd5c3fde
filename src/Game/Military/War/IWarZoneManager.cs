using Game.World.Countries;

namespace Game.Military.War;

/// <summary>Keeps the player out of countries that are being fought for.</summary>
public interface IWarZoneManager
{
    bool CanInteractWith(IGameCountryData country);
}
