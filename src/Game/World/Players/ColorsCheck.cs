using Foundation.Values;
using Game.Configuration.Checks;

namespace Game.World.Players;

/// <summary>Checks the colours of players.</summary>
public sealed class ColorsCheck : ContentCheck
{
    protected override string FileName => "JSON/GameColorsSettings.json";

    protected override void Check()
    {
        var colours = Content.Read<GameColorsSettingsData>(FileName).PlayerColors.ConvertAll(colour => colour.Hex);
        var offered = Content.Read<GameColorsSettingsData>("JSON/PlayerSelectColorsSettings.json").PlayerColors.ConvertAll(colour => colour.Hex);

        RequireUnique(colours);
        RequireUnique(offered);
        Require(offered.Count >= 2, "PlayerColors", "of PlayerSelectColorsSettings.json need two colours at least");
        foreach (var hex in colours)
            Require(Colour.TryParse(hex, out var colour) && colour.ToString() == hex, hex, "has to be written like #12AB9F, with capital letters");
        foreach (var hex in offered)
            RequireKnown(hex, hex, colours, FileName);
    }
}
