/*
 * Gathers facts about the system, processor, memory, graphics and language into one DeviceFacts.
 * Graphics come from the surface in use, the rest from .NET, the system and SDL.
 */
using System.Runtime.InteropServices;
using Foundation.Services;
using SDL;
using static SDL.SDL3;

namespace Engine.Display;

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
        // Takes what follows the last colon: "model name : Abc 5" gives "Abc 5". Without such a
        // line or variable the name is null, and the architecture stands in below.
        var name = File.Exists(linux)
            ? File.ReadLines(linux).FirstOrDefault(static line => line.StartsWith("model name", StringComparison.Ordinal))?.Split(':')[^1].Trim()
            : Environment.GetEnvironmentVariable("PROCESSOR_IDENTIFIER");
        return $"{name ?? RuntimeInformation.ProcessArchitecture.ToString()}, {Environment.ProcessorCount} cores";
    }

    private static unsafe string NameOfLanguage()
    {
        int count;
        var languages = SDL_GetPreferredLocales(&count);
        if (languages == null)
            return "";

        var first = count == 0 ? null : languages[0];
        // Language "de" with country "AT" gives "de-AT", without a country just "de".
        var name = first == null ? ""
            : first->country == null ? Marshal.PtrToStringUTF8((nint)first->language) ?? ""
            : $"{Marshal.PtrToStringUTF8((nint)first->language)}-{Marshal.PtrToStringUTF8((nint)first->country)}";
        // The entries belong to this list, so the name is put together before it is freed.
        SDL_free(languages);
        return name;
    }
}
