using Foundation.Logging;
using Foundation.Randoms;
using Foundation.Values;
using Game.Configuration;

namespace Game.World.Players;

/// <summary>Finds colours by their hex text.</summary>
public abstract class BaseColorsDataManager : BaseRemoteDataManager<GameColorsSettingsData>, IGameColorsDataManager
{
    private readonly Dictionary<string, ColorData> _byHex = [];

    private IRandomSource _random = null!;

    public void Construct(IRandomSource random) => _random = random;

    public abstract Colour GetPlayerColor(string hex);

    public virtual IColorData? GetPlayerColorData(string hex) => _byHex.GetValueOrDefault(hex);

    public bool HasColor(string hex)
    {
        if (string.IsNullOrEmpty(hex))
            return false;

        AddColor(hex);
        return _byHex.ContainsKey(hex);
    }

    /// <summary>Gives a colour that isn't listed a place in the game. A text that is no colour gets none.</summary>
    public void AddColor(string hex)
    {
        if (!_byHex.ContainsKey(hex) && TryConvertHexToColor(hex, out var colour))
            _byHex.Add(hex, new ColorData { Hex = hex, Color = colour });
    }

    public IColorData GetRandomPlayerColorData() => CurrentSettingsData.PlayerColors[_random.Int(0, CurrentSettingsData.PlayerColors.Count)];

    public List<IColorData> GetAllPlayerColorsData() => [.. CurrentSettingsData.PlayerColors];

    public List<IColorData> GetAllPlayersColorsDataSortedByRandom() =>
        [.. _random.Draw(CurrentSettingsData.PlayerColors, CurrentSettingsData.PlayerColors.Count)];

    public override void CheckAndUpdatedSettingsData()
    {
        var colours = CurrentSettingsData.PlayerColors;
        foreach (var entry in colours)
            if (entry.Color == null && TryConvertHexToColor(entry.Hex, out var colour))
                entry.Color = colour;

        colours.RemoveAll(entry => entry.Color == null);

        _byHex.Clear();
        foreach (var entry in colours)
            _byHex.TryAdd(entry.Hex, entry);
    }

    protected bool TryConvertHexToColor(string hex, out Colour colour)
    {
        if (Colour.TryParse(hex, out colour))
            return true;

        LoggingSystem.LogError($"[{GetType().Name}] Convert hex: '{hex}' to color is error!", LogChannel.Data);
        return false;
    }
}
