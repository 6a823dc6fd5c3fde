using System.Diagnostics;
using Foundation.Storage;
using SoundBuilder;
using SoundBuilder.Effects;
using SoundBuilder.Music;

// Writes every sound and piece of music of the game, then listens to the files. The same code gives the same files. An argument picks those
// whose name holds it.
var folder = ContentFolder.File("sounds");
Directory.CreateDirectory(folder);
var asked = args.FirstOrDefault() ?? "";
var recordings = InterfaceSounds.All.Concat(WorldSounds.All).Concat(Fanfares.All).Concat(Pieces.All)
    .Where(recording => recording.Name.Contains(asked, StringComparison.OrdinalIgnoreCase))
    .ToList();

var parallels = Theme.All.SelectMany(part => VoiceLeading.Parallels(part.Song).Select(place => $"{part.Name}: {place}")).ToList();
foreach (var place in parallels)
    Console.WriteLine($"WRONG: parallel fifths or octaves in the {place}");

var findings = parallels.Count;
Parallel.ForEach(recordings, new ParallelOptions { MaxDegreeOfParallelism = 4 }, recording =>
{
    var watch = Stopwatch.StartNew();
    var file = Path.Combine(folder, recording.Name + ".ogg");
    var track = recording.Master();
    OggFile.Write(file, track, recording.Quality, recording.IsEndless);
    var heard = new Listening(recording, OggFile.Read(file), track);
    Interlocked.Add(ref findings, heard.Faults.Count);
    Console.WriteLine($"{heard}, {new FileInfo(file).Length / 1024} KB, made in {watch.Elapsed.TotalSeconds:0.0} s");
});
return findings == 0 ? 0 : 1;
