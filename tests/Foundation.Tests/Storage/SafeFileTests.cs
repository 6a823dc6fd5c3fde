using Foundation.Storage;

namespace Foundation.Tests.Storage;

public sealed class SafeFileTests : IDisposable
{
    private readonly TestFolder _folder = new();

    private string File => _folder.PathOf("save");

    public void Dispose() => _folder.Dispose();

    [Fact]
    public void The_previous_version_stays_as_backup()
    {
        _folder.Data.WriteText("save", "one");
        Assert.Equal(["save"], _folder.Names);

        _folder.Data.WriteText("save", "two");

        Assert.Equal(["save", "save.bak"], _folder.Names);
        Assert.Equal(("two", "one"), (_folder.TextOf("save"), _folder.TextOf("save.bak")));
    }

    [Fact]
    public void A_full_disk_leaves_the_last_version_and_tells_the_caller()
    {
        Assert.SkipUnless(System.IO.File.Exists("/dev/full"), "This system has no disk that is always full.");
        _folder.Data.WriteText("save", "one");
        _folder.FillDiskFor("save");

        Assert.ThrowsAny<IOException>(() => _folder.Data.WriteText("save", new string('2', 100_000)));

        Assert.Equal("one", _folder.Data.ReadText("save"));
        _folder.Data.WriteText("save", "three");
        Assert.Equal("three", _folder.Data.ReadText("save"));
    }

    [Fact]
    public void A_failure_half_way_through_leaves_the_last_version()
    {
        _folder.Data.WriteText("save", "one");

        Assert.Throws<InvalidOperationException>(() => SafeFile.Write(File, stream =>
        {
            stream.Write("tw"u8);
            throw new InvalidOperationException();
        }));

        Assert.Equal(["save"], _folder.Names);
        Assert.Equal("one", _folder.TextOf("save"));
    }

    // What the folder holds after the power went at each step of a write.
    [Theory]
    [InlineData("old", null, "half")]
    [InlineData("old", "older", "new")]
    [InlineData(null, "old", "new")]
    [InlineData("", "old", null)]
    public void After_lost_power_the_last_complete_version_is_read(string? save, string? backup, string? temp)
    {
        foreach (var (name, text) in new[] { ("save", save), ("save.bak", backup), ("save.tmp", temp) })
        {
            if (text != null)
                _folder.Put(name, text);
        }

        Assert.Equal("old", _folder.Data.ReadText("save"));
        _folder.Data.WriteText("save", "next");
        Assert.Equal("next", _folder.Data.ReadText("save"));
        Assert.Equal("old", _folder.TextOf("save.bak"));
    }

    [Fact]
    public void A_broken_file_is_kept_aside_and_never_pushes_out_the_good_backup()
    {
        _folder.Put("save", "broken");
        _folder.Put("save.bak", "12");

        Assert.Equal("12", _folder.Data.Read("save", ReadNumber));
        Assert.Equal("broken", _folder.TextOf("save"));

        _folder.Data.WriteText("save", "13");

        Assert.Equal("13", _folder.Data.Read("save", ReadNumber));
        Assert.Equal(("12", "broken"), (_folder.TextOf("save.bak"), _folder.TextOf("save.broken")));
    }

    [Fact]
    public void Nothing_is_read_where_nothing_can_be_understood()
    {
        Assert.Null(_folder.Data.Read("save", ReadNumber));
        _folder.Put("save", "broken");
        Assert.Null(_folder.Data.Read("save", ReadNumber));
    }

    [Fact]
    public void A_disk_that_keeps_the_content_back_is_no_empty_disk()
    {
        Directory.CreateDirectory(File);

        Assert.ThrowsAny<IOException>(() => _folder.Data.ReadText("save"));
    }

    [Fact]
    public void The_new_version_counts_more_than_a_backup_that_cannot_be_kept()
    {
        _folder.Data.WriteText("save", "one");
        Directory.CreateDirectory(_folder.PathOf("save.bak/in the way"));

        _folder.Data.WriteText("save", "two");

        Assert.Equal("two", _folder.TextOf("save"));
    }

    [Fact]
    public async Task Two_writers_and_a_reader_never_see_half_a_file()
    {
        string[] versions = [new('a', 300_000), new('b', 200_000)];
        _folder.Data.WriteText("save", versions[0]);
        // Another store in the same folder.
        var other = new DataFolder(_folder.Path);

        await Task.WhenAll(
            Repeat(() => _folder.Data.WriteText("save", versions[0])),
            Repeat(() => other.WriteText("save", versions[1])),
            Repeat(() => Assert.Contains(_folder.Data.ReadText("save"), versions)));

        Assert.Contains(_folder.TextOf("save"), versions);
        Assert.Contains(_folder.TextOf("save.bak"), versions);
    }

    [Fact]
    public void Another_running_game_is_not_disturbed_in_its_write()
    {
        _folder.Data.WriteText("save", "one");
        using (var other = new FileStream(File + ".tmp", FileMode.Create, FileAccess.Write, FileShare.None))
            Assert.ThrowsAny<IOException>(() => _folder.Data.WriteText("save", "two"));

        Assert.Equal(["save", "save.tmp"], _folder.Names);
        Assert.Equal("one", _folder.Data.ReadText("save"));
    }

    [Theory]
    [InlineData("")]
    [InlineData("..")]
    [InlineData("../other")]
    [InlineData("/etc/passwd")]
    [InlineData("a/../../b")]
    [InlineData(@"a\..\..\b")]
    [InlineData("C:save")]
    [InlineData("a//b")]
    [InlineData(".. /b")]
    [InlineData("a\0")]
    public void No_name_leads_out_of_the_folder(string name)
    {
        Assert.Throws<ArgumentException>(() => _folder.Data.PathOf(name));
        Assert.Throws<ArgumentException>(() => _folder.Data.WriteText(name, ""));
    }

    [Fact]
    public void A_deleted_file_does_not_come_back_from_its_backup()
    {
        _folder.Data.WriteText("Configs/easy", "one");
        _folder.Data.WriteText("Configs/easy", "two");
        Assert.Equal(["easy", "easy.bak"], _folder.Data.Folder("Configs").Files());

        _folder.Data.Delete("Configs/easy");

        Assert.False(_folder.Data.Exists("Configs/easy"));
        Assert.Null(_folder.Data.ReadText("Configs/easy"));
    }

    private static Task Repeat(Action action) => Task.Run(
        () =>
        {
            for (var i = 0; i < 30; i++)
                action();
        },
        TestContext.Current.CancellationToken);

    private static string? ReadNumber(Stream stream) => int.Parse(new StreamReader(stream).ReadToEnd()).ToString();

    [Fact]
    public void Only_one_game_has_a_folder_at_a_time()
    {
        Assert.True(_folder.Data.TryClaim(out var first));
        Assert.False(_folder.Data.TryClaim(out _));

        first!.Dispose();
        Assert.True(_folder.Data.TryClaim(out var next));
        next!.Dispose();
    }

    [Fact]
    public void A_folder_that_can_only_be_read_belongs_to_no_other_game()
    {
        _folder.Put("in-use", "");
        using var reader = new FileStream(_folder.PathOf("in-use"), FileMode.Open, FileAccess.Read, FileShare.Read);

        Assert.True(_folder.Data.TryClaim(out _));
    }
}
