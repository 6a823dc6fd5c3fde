using System.Diagnostics;
using System.Net.NetworkInformation;
using System.Reflection;
using Foundation.Logging;
using Foundation.Services;
using Foundation.Time;

namespace Engine.Display;

/// <summary>Passes on what the desktop does with the game, and brings the program to its end.</summary>
public sealed class Application(Surface surface) : IApplication
{
    // A save that never ends must not keep a window open that the player has closed.
    private const double Patience = 10;

    private bool _isQuitting;

    public event Action<bool>? OnFocusChanged;

    public event Func<Task>? OnQuitting;

    public bool HasFocus { get; set { if (field != value) { field = value; TellFocus(value); } } } = true;

    /// <summary>Whether all is saved and the program may end.</summary>
    public bool HasEnded { get; private set; }

    public string Version { get; } =
        (Assembly.GetEntryAssembly() ?? typeof(Application).Assembly).GetName().Version?.ToString(3) ?? "";

    public DeviceFacts Device => Machine.Describe(surface);

    public bool HasNetwork => NetworkInterface.GetIsNetworkAvailable();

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
            await Frames.First(default, _ => OnQuitting.WaitForAll(handler => handler()), token => Delay.Real(Patience, token).AsTask());
        }
        finally
        {
            HasEnded = true;
        }
    }

    // The game is saved when it loses the focus: no other listener may get in the way of that.
    private void TellFocus(bool hasFocus)
    {
        foreach (var listener in Delegate.EnumerateInvocationList(OnFocusChanged))
        {
            try
            {
                listener(hasFocus);
            }
            catch (Exception failure)
            {
                LoggingSystem.LogException(failure);
            }
        }
    }
}
