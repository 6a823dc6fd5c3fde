using System.Diagnostics;
using System.Reflection;
using Foundation.Logging;
using Foundation.Services;
using Foundation.Time;

namespace Engine.Display;

/// <summary>Passes on what the desktop does with the game, and brings the program to its end.</summary>
public sealed class Application(MainLoop loop) : IApplication
{
    // A save that never ends must not keep a window open that the player has closed.
    private const double Patience = 10;

    private bool _isQuitting;

    public event Action<bool>? OnFocusChanged;

    public event Func<Task>? OnQuitting;

    public bool HasFocus
    {
        get;
        set
        {
            if (field == value)
                return;

            field = value;
            OnFocusChanged?.Invoke(value);
        }
    } = true;

    /// <summary>Whether all is saved and the program may end.</summary>
    public bool HasEnded { get; private set; }

    public string Version { get; } =
        (Assembly.GetEntryAssembly() ?? typeof(Application).Assembly).GetName().Version?.ToString(3) ?? "";

    public void Quit()
    {
        if (_isQuitting)
            return;

        _isQuitting = true;
        End().Forget();
    }

    public void Open(string address)
    {
        // Anything else could start a program.
        if (!address.StartsWith("https://", StringComparison.Ordinal) && !Directory.Exists(address))
        {
            LoggingSystem.LogError($"'{address}' is neither a folder nor an https address, so it is not opened.");
            return;
        }

        try
        {
            Process.Start(new ProcessStartInfo(address) { UseShellExecute = true })?.Dispose();
        }
        catch (Exception failure) when (failure is System.ComponentModel.Win32Exception or InvalidOperationException)
        {
            LoggingSystem.LogWarning($"The desktop has no program to open '{address}': {failure.Message}");
        }
    }

    private async Task End()
    {
        try
        {
            var answers = (OnQuitting?.GetInvocationList() ?? []).Cast<Func<Task>>().Select(Ask).ToList();
            var late = loop.Clock.RealTime + Patience;
            await Frames.Until(() => answers.TrueForAll(answer => answer.IsCompleted) || loop.Clock.RealTime > late);
        }
        finally
        {
            HasEnded = true;
        }
    }

    private static async Task Ask(Func<Task> answer)
    {
        try
        {
            await answer();
        }
        catch (Exception failure)
        {
            LoggingSystem.LogException(failure);
        }
    }
}
