using System.Runtime.InteropServices;
using Desktop;
using Engine.Display;
using SkiaSharp;

if (CommandLine.Parse(args) is not { } asked)
{
    Console.Error.WriteLine(CommandLine.Help);
    return 2;
}

try
{
    using var window = new GameWindow("Meridian", asked.Renderer);

    // Whoever ends the session or presses Ctrl+C wants the same clean end as from the window.
    using var ended = PosixSignalRegistration.Create(PosixSignal.SIGTERM, Close);
    using var interrupted = PosixSignalRegistration.Create(PosixSignal.SIGINT, Close);
    while (!window.IsClosing)
    {
        if (!window.Surface.Prepare())
        {
            Globe.Draw(window.Surface.Canvas, window.Surface.Size);
            window.Surface.Show([SKRectI.Create(window.Surface.Size)]);
        }

        window.Listen(16);
    }

    return 0;

    void Close(PosixSignalContext signal)
    {
        signal.Cancel = true;
        window.IsClosing = true;
    }
}
catch (DisplayException failure)
{
    Console.Error.WriteLine(failure.Message);
    return 1;
}
