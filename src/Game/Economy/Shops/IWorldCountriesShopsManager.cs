namespace Game.Economy.Shops;

/// <summary>The shops of the countries.</summary>
public interface IWorldCountriesShopsManager
{
    void Init();
}
