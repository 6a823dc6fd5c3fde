namespace Game.Military.Units;

/// <summary>The units on the map.</summary>
public interface IWorldMapUnitsManager
{
    void Init();

    void DestroyAllCountryWorldArmyUnits(string countryKey, string playerKey);
}
