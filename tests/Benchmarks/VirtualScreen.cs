using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Benchmarks;

/// <summary>A screen that exists only in memory, and tells when something is shown on it. Needs Xvfb, libX11 and libXtst.</summary>
internal sealed partial class VirtualScreen : IDisposable
{
    private const string X11 = "libX11.so.6";
    private const string XTest = "libXtst.so.6";
    private const int ZPixmap = 2;

    private readonly Process _server;
    private readonly nint _display;

    public VirtualScreen(string size = "1280x720")
    {
        // The server picks a free number and prints it once it is ready.
        _server = Process.Start(new ProcessStartInfo("Xvfb", ["-displayfd", "1", "-screen", "0", size + "x24", "-noreset"])
        {
            RedirectStandardOutput = true,
            RedirectStandardError = true,
        })!;
        Name = ":" + _server.StandardOutput.ReadLine();
        _display = XOpenDisplay(Name);
        if (_display == 0)
            throw new InvalidOperationException($"Xvfb doesn't start: {_server.StandardError.ReadToEnd()}");
    }

    public string Name { get; }

    public void Clear()
    {
        while (ShowsSomething())
            XSync(_display, 0);
    }

    /// <returns>Whether the middle of the screen is no longer black.</returns>
    public bool ShowsSomething()
    {
        var picture = XGetImage(_display, XDefaultRootWindow(_display), 440, 160, 400, 400, uint.MaxValue, ZPixmap);
        if (picture == 0)
            return false;

        var isLit = false;
        for (var i = 0; i < 400 && !isLit; i++)
            isLit = (XGetPixel(picture, i, i) & 0xFFFFFF) != 0;

        XDestroyImage(picture);
        return isLit;
    }

    /// <returns>Whether something as bright as letters stands in a part of the screen.</returns>
    public bool IsBright(int x, int y, uint width, uint height)
    {
        var picture = XGetImage(_display, XDefaultRootWindow(_display), x, y, width, height, uint.MaxValue, ZPixmap);
        if (picture == 0)
            return false;

        var isBright = false;
        for (var i = 0; i < width * height && !isBright; i++)
            isBright = (XGetPixel(picture, i % (int)width, i / (int)width) & 0xFF) > 0xC0;

        XDestroyImage(picture);
        return isBright;
    }

    public void Click(int x, int y)
    {
        XTestFakeMotionEvent(_display, -1, x, y, 0);
        XSync(_display, 0);
        RunningGame.Pause(0.05);
        XTestFakeButtonEvent(_display, 1, 1, 0);
        XTestFakeButtonEvent(_display, 1, 0, 0);
        XSync(_display, 0);
    }

    public void Dispose()
    {
        XCloseDisplay(_display);
        _server.Kill();
        _server.Dispose();
    }

    [LibraryImport(X11, StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint XOpenDisplay(string name);

    [LibraryImport(X11)]
    private static partial int XCloseDisplay(nint display);

    [LibraryImport(X11)]
    private static partial nuint XDefaultRootWindow(nint display);

    [LibraryImport(X11)]
    private static partial nint XGetImage(nint display, nuint window, int x, int y, uint width, uint height, nuint planes, int format);

    [LibraryImport(X11)]
    private static partial nuint XGetPixel(nint image, int x, int y);

    [LibraryImport(X11)]
    private static partial int XDestroyImage(nint image);

    [LibraryImport(XTest)]
    private static partial int XTestFakeMotionEvent(nint display, int screen, int x, int y, nuint delay);

    [LibraryImport(XTest)]
    private static partial int XTestFakeButtonEvent(nint display, uint button, int isPress, nuint delay);

    [LibraryImport(X11)]
    private static partial int XSync(nint display, int discard);
}
