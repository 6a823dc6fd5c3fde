using Engine.Sound;
using Foundation.Storage;

namespace Benchmarks;

/// <summary>What a piece of music costs while it plays, alone and in a battle with a dozen sounds.</summary>
internal sealed class SoundBenchmark : IBenchmark
{
    public IReadOnlyList<string> Names => ["sound.music", "sound.battle"];

    public IEnumerable<Figure> Run()
    {
        var mixer = new SoundMixer();
        var library = new SoundLibrary(ContentFolder.File("sounds"));
        var second = new float[SoundMixer.Rate * 2];
        Play("MainMenu");
        yield return new Figure("sound.music", Share(), "% of a core");

        for (var i = 0; i < 12; i++)
            Play("EXPLOSIONS_SFX");

        yield return new Figure("sound.battle", Share(), "% of a core");

        double Share() => Timing.Milliseconds(() => mixer.Mix(second), times: 15, warmUp: 10) / 10;

        void Play(string name) =>
            new AudioSource(mixer, mixer.Group("SoundVolume")) { Clip = library.Find(name), Loop = true }.Play();
    }
}
