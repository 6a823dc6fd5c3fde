using System.Globalization;
using Engine.Display;
using Engine.Objects;
using Engine.Widgets;
using Engine.Widgets.Texts;
using Engine.Widgets.Views;
using Foundation.Logging;
using Foundation.Services;
using Foundation.Time;

namespace Client.Screens.GameMenu;

/// <summary>A file that goes with a report.</summary>
public sealed record FileData(string Name, byte[] Data)
{
    public long Size => Data.Length;

    /// <returns>A name that every system allows. A file without one is called after the moment.</returns>
    public string GetNameOnDisk(TimeProvider time)
    {
        var name = string.IsNullOrWhiteSpace(Name) ? time.GetUtcNow().UtcDateTime.ToString(CultureInfo.InvariantCulture) : Name;
        var allowed = name.Select(static letter => char.IsLetterOrDigit(letter) || letter is '.' or '-' or '_' ? letter : '-');
        return string.Concat(allowed).TrimEnd('.');
    }
}

/// <summary>The files that the player has attached, one row for each.</summary>
public sealed class LoadedFilesDataContainerView : Column
{
    public LoadedFilesDataContainerView() => Gap = Theme.SmallGap;

    public void AddFile(FileData file)
    {
        var row = new LoadedFileDataItemView();
        row.OnClickedDeleteButton += DeleteFile;
        Add(row.Compose());
        row.Init(file);
        row.UpdateView();
    }

    public void Clear()
    {
        foreach (var row in Children.ToArray())
            row.Destroy();
    }

    public List<FileData> GetAllLoadedFiles() => [.. Children.Select(static row => row.Get<LoadedFileDataItemView>()!.Data!)];

    private static void DeleteFile(LoadedFileDataItemView row) => row.Owner.Destroy();
}

/// <summary>The name of an attached file, and the button that takes it away again.</summary>
public sealed class LoadedFileDataItemView : DataView<FileData>
{
    private static readonly ControlLook DeleteLook = ButtonLook.Plain with { IconSize = 12 };

    private readonly Label _name = new() { Style = Text.Body, Grow = 1 };

    public event Action<LoadedFileDataItemView>? OnClickedDeleteButton;

    public Widget Compose()
    {
        var delete = new Button { Name = "Take away", Icon = Icons.Close, Look = DeleteLook };
        delete.OnClick += () => OnClickedDeleteButton?.Invoke(this);
        return new Row { Gap = Theme.Gap, Children = [_name, delete], Components = [this] };
    }

    public override void UpdateView() => _name.Text = string.Create(
        CultureInfo.InvariantCulture, $"{Data?.Name.AsTyped()} · {Math.Max((Data?.Size ?? 0) / 1024, 1)} KB");
}

/// <summary>Lets the player choose a picture from his computer.</summary>
public sealed partial class LoadFileFromComputerButton : Component
{
    [Service] private IApplication _application;

    public event Action<FileData>? OnLoadedFile;

    public event Action? OnFailed;

    public required Button Button { get; init; }

    protected override void WhenCreated() => Button.OnClick += () => Load().Forget();

    private async Task Load()
    {
        if (await LoadFile() is { } file && IsAlive)
            OnLoadedFile?.Invoke(file);
    }

    /// <returns>None when the player has changed his mind, or when there is no way to his file.</returns>
    private async Task<FileData?> LoadFile()
    {
        try
        {
            return await _application.ChoosePicture() is { } path
                ? new FileData(Path.GetFileName(path), await File.ReadAllBytesAsync(path))
                : null;
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            LoggingSystem.LogWarning($"A picture can't be added to the report: {failure.Message}");
            OnFailed?.Invoke();
            return null;
        }
    }
}
