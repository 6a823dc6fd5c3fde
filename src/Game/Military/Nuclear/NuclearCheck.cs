using Game.Configuration.Checks;

namespace Game.Military.Nuclear;

/// <summary>Checks the nuclear strike.</summary>
public sealed class NuclearCheck : ContentCheck
{
    /// <summary>The timer has no place for hours.</summary>
    private const float LongestCooldown = 3600;

    protected override string FileName => "JSON/NuclearSettings.json";

    protected override void Check()
    {
        var data = Content.Read<NuclearSettingsData>(FileName);
        Require(data.CooldownSeconds is > 0 and < LongestCooldown, nameof(data.CooldownSeconds), "has to be less than an hour, and more than nothing");
        foreach (var price in data.ResourcesPrice)
            RequireResource(nameof(data.ResourcesPrice), price.ResourceKey);
    }
}
