using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Engine.Display;

/// <summary>The window of the desktop in which the player chooses a picture.</summary>
internal static unsafe class PictureDialog
{
    /// <summary>SDL reads it as long as the window is open, so it is never freed.</summary>
    private static readonly SDL_DialogFileFilter* Pictures = MakeFilter();

    public static Task<string?> Ask(SDL_Window* window)
    {
        var answer = new TaskCompletionSource<string?>(TaskCreationOptions.RunContinuationsAsynchronously);
        SDL_ShowOpenFileDialog(&Answer, GCHandle.ToIntPtr(GCHandle.Alloc(answer)), window, Pictures, 1, (byte*)null, false);
        return answer.Task;
    }

    /// <param name="files">Null after a fault, empty when nothing was chosen.</param>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Answer(nint asked, byte** files, int filter)
    {
        var handle = GCHandle.FromIntPtr(asked);
        var answer = (TaskCompletionSource<string?>)handle.Target!;
        handle.Free();
        if (files == null)
            answer.SetException(new IOException($"The desktop has no window to choose a file: {SDL_GetError()}"));
        else
            answer.SetResult(Marshal.PtrToStringUTF8((nint)files[0]));
    }

    private static SDL_DialogFileFilter* MakeFilter()
    {
        var filter = (SDL_DialogFileFilter*)NativeMemory.Alloc((nuint)sizeof(SDL_DialogFileFilter));
        filter->name = (byte*)Marshal.StringToCoTaskMemUTF8("Pictures");
        filter->pattern = (byte*)Marshal.StringToCoTaskMemUTF8("png;jpg;jpeg");
        return filter;
    }
}
