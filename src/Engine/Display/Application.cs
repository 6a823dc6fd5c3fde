using System.Diagnostics;
using System.Net.NetworkInformation;
using System.Reflection;
using System.Runtime.ExceptionServices;
using System.Runtime.InteropServices;
using Foundation.Logging;
using Foundation.Services;
using Foundation.Time;
using static SDL.SDL3;

namespace Engine.Display;

/// <summary>Connects the game with the desktop, and ends the program.</summary>
public sealed class Application(Lazy<Surface> surface) : IApplication
{
    // Real seconds after which the program ends anyway: a save that never completes must not keep a closed window open.
    private const double Patience = 10;

    private bool _isQuitting;
    private bool _isOrdered;

    public event Action<bool>? OnFocusChanged;

    public event Func<Task<bool>>? OnQuitting;

    public bool HasFocus { get; set { if (field != value) { field = value; OnFocusChanged.Tell(value); } } } = true;

    /// <summary>Whether all is saved and the program may end.</summary>
    public bool HasEnded { get; private set; }

    /// <summary>Whether a listener asked to stay although the system had ordered the program to end: something may be unsaved.</summary>
    public bool HasLostSomething { get; private set; }

    public string Version { get; } =
        (Assembly.GetEntryAssembly() ?? typeof(Application).Assembly).GetName().Version?.ToString(3) ?? "";

    /// <summary>Why the program can't go on. The next frame throws it.</summary>
    internal ExceptionDispatchInfo? Failure { get; private set; }

    /// <summary>How the desktop lets the player choose a picture. Without a window, nobody is asked.</summary>
    public Func<Task<string?>> AskForPicture { get; set; } = static () => Task.FromResult<string?>(null);

    public DeviceFacts Device => Machine.Describe(surface.Value);

    public bool HasNetwork => NetworkInterface.GetIsNetworkAvailable();

    public void Quit()
    {
        if (_isQuitting)
            return;

        _isQuitting = true;
        End().Forget();
    }

    // Of what several threads have met, the player reads the first.
    public void Fail(Exception reason) => Failure ??= ExceptionDispatchInfo.Capture(
        reason is AggregateException several ? several.Flatten().InnerExceptions[0] : reason);

    /// <summary>Ends the program without asking the player, for instance when his desktop session ends.</summary>
    public void QuitByOrder()
    {
        _isOrdered = true;
        Quit();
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

    public Task<string?> ChoosePicture() => AskForPicture();

    private async Task End()
    {
        var isRefused = false;
        try
        {
            await Frames.First(default, _ => OnQuitting.WaitForAll(Ask), token => Delay.Real(Patience, token).AsTask());
        }
        finally
        {
            _isQuitting = false;
            HasLostSomething = isRefused;
            HasEnded = !isRefused || _isOrdered;
        }

        async Task Ask(Func<Task<bool>> handler)
        {
            if (!await handler())
                isRefused = true;
        }
    }
}

/// <summary>Asks the system what kind of machine the game runs on.</summary>
internal static class Machine
{
    public static DeviceFacts Describe(Surface surface)
    {
        var (graphics, way) = surface.Renderer;
        return new DeviceFacts(RuntimeInformation.OSDescription, NameOfProcessor(), SDL_GetSystemRAM(), graphics, way, NameOfLanguage());
    }

    private static string NameOfProcessor()
    {
        // Linux and Windows each tell it in a place of their own.
        const string linux = "/proc/cpuinfo";
        var name = File.Exists(linux)
            ? File.ReadLines(linux).FirstOrDefault(static line => line.StartsWith("model name", StringComparison.Ordinal))?
                .Split(':')[^1].Trim()
            : Environment.GetEnvironmentVariable("PROCESSOR_IDENTIFIER");
        return $"{name ?? RuntimeInformation.ProcessArchitecture.ToString()}, {Environment.ProcessorCount} cores";
    }

    private static unsafe string NameOfLanguage()
    {
        const string unknown = "unknown";
        int count;
        var languages = SDL_GetPreferredLocales(&count);
        if (languages == null)
            return unknown;

        var first = count == 0 ? null : languages[0];
        var name = first == null ? unknown
            : first->country == null ? Marshal.PtrToStringUTF8((nint)first->language) ?? unknown
            : $"{Marshal.PtrToStringUTF8((nint)first->language)}-{Marshal.PtrToStringUTF8((nint)first->country)}";
        SDL_free(languages);
        return name;
    }
}
