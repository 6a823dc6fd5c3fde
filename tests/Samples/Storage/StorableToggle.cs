using Engine.Objects;
using Engine.Widgets;
using Toolbox.Storage.Trees;

namespace Samples.Storage;

/// <summary>A toggle that stays as the player left it.</summary>
public sealed class StorableToggle : Component
{
    private const string ToggleKey = "Toggle";

    public required Toggle Toggle { get; set; }
    public required StorageAsset StorageAsset { get; set; }

    protected override void WhenCreated() => Toggle.OnValueChanged += ToggleChange;

    protected override void WhenStarted() =>
        Toggle.SetSilently(StorageAsset.Exists(ToggleKey) && StorageAsset.GetInt(ToggleKey) == 1);

    private void ToggleChange(bool isOn) => StorageAsset.SetInt(ToggleKey, isOn ? 1 : 0);
}
