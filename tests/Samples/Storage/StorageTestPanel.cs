using Engine.Objects;
using Engine.Widgets;
using Foundation.Time;
using Toolbox.Storage.Trees;

namespace Samples.Storage;

/// <summary>Reads and writes any key of any store by hand.</summary>
public sealed class StorageTestPanel : Component
{
    private IStorage? _storage;

    public required TextField KeyInput { get; set; }
    public required TextField ValueInput { get; set; }
    public required Button GetButton { get; set; }
    public required Button SetButton { get; set; }
    public required Button DebugButton { get; set; }
    public required Label Status { get; set; }
    public required Label Title { get; set; }
    public required Label Path { get; set; }
    public StorageAsset? TestAsset { get; set; }

    public void Init(IStorage storage)
    {
        _storage = storage;
        Status.Text = "Ready";
        Title.Text = $"{storage.Key} ({storage.GetType().Name})";
        Path.Text = storage.Path;
    }

    protected override void WhenStarted()
    {
        if (TestAsset != null)
            Init(TestAsset);

        GetButton.OnClick += () => GetAction().Forget();
        SetButton.OnClick += () => SetAction().Forget();
        DebugButton.OnClick += DebugAction;
    }

    private async Task SetAction()
    {
        if (_storage == null)
            return;

        Status.Text = "Set action...";
        await _storage.SetStringAsync(KeyInput.Text, ValueInput.Text);
        Status.Text = "Success!";
    }

    private async Task GetAction()
    {
        if (_storage == null)
            return;

        Status.Text = "Get action...";
        if (!await _storage.ExistsAsync(KeyInput.Text))
        {
            Status.Text = "No such key!";
            return;
        }

        ValueInput.Text = await _storage.GetStringAsync(KeyInput.Text) ?? "";
        Status.Text = "Success!";
    }

    private void DebugAction() => (_storage as BaseStorage)?.OpenStorageForDebug();
}
