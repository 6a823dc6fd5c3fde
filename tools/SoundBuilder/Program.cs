using System.Diagnostics;
using Foundation.Storage;
using SoundBuilder;
using SoundBuilder.Effects;
using SoundBuilder.Music;

// Writes every sound and piece of music of the game. The same code gives the same files. An argument picks those whose name holds it.
var folder = ContentFolder.File("sounds");
Directory.CreateDirectory(folder);
var asked = args.FirstOrDefault() ?? "";
var recordings = InterfaceSounds.All.Concat(WorldSounds.All).Concat(Pieces.All)
    .Where(recording => recording.Name.Contains(asked, StringComparison.OrdinalIgnoreCase))
    .ToList();

Parallel.ForEach(recordings, new ParallelOptions { MaxDegreeOfParallelism = 4 }, recording =>
{
    var watch = Stopwatch.StartNew();
    var track = recording.Play();
    var file = Path.Combine(folder, recording.Name + ".ogg");
    OggFile.Write(file, track, recording.Quality);
    Console.WriteLine($"{recording.Name}: {track.Seconds:0.0} s, {new FileInfo(file).Length / 1024} KB, made in {watch.Elapsed.TotalSeconds:0.0} s");
});
return 0;
