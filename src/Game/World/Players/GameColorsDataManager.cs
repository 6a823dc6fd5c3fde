using Foundation.Logging;
using Foundation.Randoms;
using Foundation.Services;
using Foundation.Values;
using Game.Configuration;
using Game.Configuration.Checks;
using Newtonsoft.Json;

namespace Game.World.Players;

/// <summary>A list of player colours.</summary>
public sealed class GameColorsSettingsData : IRemoteConfigsData
{
    public int Version { get; set; }
    public List<ColorData> PlayerColors { get; set; } = [];

    [JsonIgnore]
    public bool IsValidate => PlayerColors is { Count: > 0 };
}

/// <summary>A colour that a player can have, known by its hex text.</summary>
public interface IColorData
{
    string Hex { get; }
    Colour? Color { get; }
}

/// <inheritdoc cref="IColorData"/>
public sealed class ColorData : IColorData
{
    public string Hex { get; set; } = "";
    public Colour? Color { get; set; }
}

/// <summary>The colours that players have in a world.</summary>
public interface IGameColorsDataManager : IRemoteDataManager
{
    Colour GetPlayerColor(string hex);

    /// <summary>Whether the text is a colour, listed or not.</summary>
    bool HasColor(string hex);

    IColorData? GetPlayerColorData(string hex);

    IColorData GetRandomPlayerColorData();

    List<IColorData> GetAllPlayerColorsData();

    List<IColorData> GetAllPlayersColorsDataSortedByRandom();
}

/// <summary>Finds colours by their hex text.</summary>
public abstract partial class BaseColorsDataManager : BaseRemoteDataManager<GameColorsSettingsData>, IGameColorsDataManager
{
    private readonly Dictionary<string, ColorData> _byHex = [];

    [Service] private IRandomSource _random;

    public abstract Colour GetPlayerColor(string hex);

    public virtual IColorData? GetPlayerColorData(string hex) => _byHex.GetValueOrDefault(hex);

    public bool HasColor(string hex)
    {
        if (string.IsNullOrEmpty(hex))
            return false;

        AddColor(hex);
        return _byHex.ContainsKey(hex);
    }

    /// <summary>Adds an unknown colour. Does nothing for a text that is no colour.</summary>
    public void AddColor(string hex)
    {
        if (!_byHex.ContainsKey(hex) && TryConvertHexToColor(hex, out var colour))
            _byHex.Add(hex, new ColorData { Hex = hex, Color = colour });
    }

    public IColorData GetRandomPlayerColorData() =>
        CurrentSettingsData.PlayerColors[_random.Int(0, CurrentSettingsData.PlayerColors.Count)];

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

/// <inheritdoc cref="IGameColorsDataManager"/>
public sealed partial class GameColorsDataManager : BaseColorsDataManager
{
    [Service] private IPlayerSelectColorsDataManager _playerSelectColors;

    public override string GetSaveFileName() => "GameColorsSettings.json";

    public override Colour GetPlayerColor(string hex) => base.GetPlayerColorData(hex)?.Color ?? _playerSelectColors.GetPlayerColor(hex);

    public override IColorData? GetPlayerColorData(string hex) =>
        base.GetPlayerColorData(hex) ?? _playerSelectColors.GetPlayerColorData(hex);
}

/// <summary>The colours that a player can choose from for a new game.</summary>
public interface IPlayerSelectColorsDataManager : IGameColorsDataManager;

/// <inheritdoc cref="IPlayerSelectColorsDataManager"/>
public sealed class PlayerSelectColorsDataManager : BaseColorsDataManager, IPlayerSelectColorsDataManager
{
    public override string GetSaveFileName() => "PlayerSelectColorsSettings.json";

    public override Colour GetPlayerColor(string hex)
    {
        if (GetPlayerColorData(hex) is { Color: { } known })
            return known;

        LoggingSystem.LogError($"[{GetType().Name}] Dont find player color: {hex} !", LogChannel.Data);
        return TryConvertHexToColor(hex, out var colour) ? colour : Colour.White;
    }
}

/// <summary>Checks the colours of players.</summary>
public sealed class ColorsCheck : ContentCheck
{
    protected override string FileName => "JSON/GameColorsSettings.json";

    protected override void Check()
    {
        var colours = Content.Read<GameColorsSettingsData>(FileName).PlayerColors.ConvertAll(colour => colour.Hex);
        var offered =
            Content.Read<GameColorsSettingsData>("JSON/PlayerSelectColorsSettings.json").PlayerColors.ConvertAll(colour => colour.Hex);

        RequireUnique(colours);
        RequireUnique(offered);
        Require(offered.Count >= 2, "PlayerColors", "of PlayerSelectColorsSettings.json need two colours at least");
        foreach (var hex in colours.Concat(offered))
            Require(
                Colour.TryParse(hex, out var colour) && colour.ToString() == hex,
                hex,
                "has to be written like #12AB9F, with capital letters");
    }
}
