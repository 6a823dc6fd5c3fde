namespace Game.Texts;

/// <summary>The texts of industries.</summary>
public interface IProductionLocalization
{
    string? GetProductionName(string productionKey);

    string? GetTitleName(string term);

    string? GetProductionDescription(string productionKey);
}
