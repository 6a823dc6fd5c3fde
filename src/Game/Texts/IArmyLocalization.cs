namespace Game.Texts;

/// <summary>The texts of armies, their units and hospitals.</summary>
public interface IArmyLocalization
{
    string? GetArmyUnitName(string unitKey);

    string? GetResult(string key);

    string? GetArmyName(string armyKey);

    string? GetArmyUnitDescription(string unitKey);
}
