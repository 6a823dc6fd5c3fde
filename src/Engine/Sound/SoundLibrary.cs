using System.Collections.Concurrent;
using Foundation.Logging;

namespace Engine.Sound;

/// <summary>The sounds and pieces of music that ship with the game, by the names of their files.</summary>
public sealed class SoundLibrary(string folder)
{
    private readonly ConcurrentDictionary<string, AudioClip?> _clips = [];

    /// <returns>Null, with a line in the log, when the game ships no such sound.</returns>
    public AudioClip? Find(string name) => _clips.GetOrAdd(name, Locate);

    /// <inheritdoc cref="Find(string)"/>
    public AudioClip? Find(SoundId sound) => Find(sound.ToString());

    private AudioClip? Locate(string name)
    {
        foreach (var ending in (string[])[".ogg", ".wav"])
        {
            var path = Path.Combine(folder, name + ending);
            if (File.Exists(path))
                return new AudioClip(path);
        }

        LoggingSystem.LogError($"There is no sound '{name}' in {folder}.", LogChannel.Audio);
        return null;
    }
}
