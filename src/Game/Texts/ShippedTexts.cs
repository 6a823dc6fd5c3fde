using Foundation.Texts;
using Game.Configuration;

namespace Game.Texts;

/// <summary>Reads the texts of the game while the data sets load.</summary>
public sealed class ShippedTexts(TermTables terms) : IShippedAssets
{
    public string FilePath => "texts";

    public Task LoadAsync()
    {
        terms.Load();
        return Task.CompletedTask;
    }
}
