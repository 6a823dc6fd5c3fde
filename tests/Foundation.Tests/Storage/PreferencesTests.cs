using Foundation.Logging;
using Foundation.Storage;
using Microsoft.Extensions.Time.Testing;

namespace Foundation.Tests.Storage;

public sealed class PreferencesTests : IDisposable
{
    private readonly TestFolder _folder = new();
    private readonly FakeTimeProvider _time = new();

    public void Dispose() => _folder.Dispose();

    [Fact]
    public void Missing_preferences_read_as_nothing()
    {
        using var preferences = new Preferences(_folder.Data, _time);

        Assert.Equal((0, 0f, "", false),
            (preferences.GetInt("a"), preferences.GetFloat("a"), preferences.GetString("a"), preferences.Has("a")));
    }

    [Fact]
    public void Preferences_outlast_the_program()
    {
        using (var preferences = new Preferences(_folder.Data, _time))
        {
            preferences.SetInt("Samples/Count", -3);
            preferences.SetFloat("SoundData", 0.1f);
            preferences.SetFloat("MusicData", 1);
            preferences.SetString("last_session", "2025-03-07T18:04:59");
            preferences.SetInt("gone", 1);
            preferences.Delete("gone");
        }

        using var next = new Preferences(_folder.Data, _time);

        Assert.Equal((-3, 0.1f, 1f), (next.GetInt("Samples/Count"), next.GetFloat("SoundData"), next.GetFloat("MusicData")));
        Assert.Equal("2025-03-07T18:04:59", next.GetString("last_session"));
        Assert.False(next.Has("gone"));
    }

    [Fact]
    public void Changes_are_written_within_a_second_and_together()
    {
        using var preferences = new Preferences(_folder.Data, _time);
        preferences.SetInt("a", 1);
        preferences.SetInt("b", 2);
        Assert.Empty(_folder.Names);

        _time.Advance(TimeSpan.FromSeconds(1));

        Assert.Equal("""{"a":1,"b":2}""", _folder.TextOf("Preferences"));
        preferences.SetInt("b", 2);
        _time.Advance(TimeSpan.FromSeconds(1));
        Assert.Equal(["Preferences"], _folder.Names);
    }

    [Fact]
    public void A_full_disk_is_reported_and_tried_again()
    {
        Assert.SkipUnless(File.Exists("/dev/full"), "This system has no disk that is always full.");
        var log = LoggingSystem.Listen();
        using var preferences = new Preferences(_folder.Data, _time);
        _folder.FillDiskFor("Preferences");
        preferences.SetInt("a", 1);

        Assert.False(preferences.Save());
        Assert.Contains(log.Entries, entry => entry.IsError);

        _time.Advance(TimeSpan.FromSeconds(10));
        Assert.Equal("""{"a":1}""", _folder.TextOf("Preferences"));
    }

    [Theory]
    [InlineData("""{"a":1""")]
    [InlineData("\0\0\0")]
    public void Broken_preferences_fall_back_to_the_backup(string broken)
    {
        _folder.Put("Preferences", broken);
        _folder.Put("Preferences.bak", """{"a":5}""");

        using var preferences = new Preferences(_folder.Data, _time);

        Assert.Equal(5, preferences.GetInt("a"));
    }
}
