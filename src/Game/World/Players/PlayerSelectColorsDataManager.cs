using Foundation.Logging;
using Foundation.Values;

namespace Game.World.Players;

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
