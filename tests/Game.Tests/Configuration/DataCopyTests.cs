/*
 * Checks which of two JSON files a data manager ends up with: the one that ships under content or
 * the player's copy under player/Configs. Each test writes one or both into its own temporary
 * folder, loads a small manager made for the purpose, and compares the loaded size and what is
 * left on disk. Size 5 stands for the shipped file and 7 for the copy, so the number alone tells
 * which one counted. xUnit makes a new instance for each test case, so neither the folder nor the
 * log is shared.
 */
using Foundation.Logging;
using Game.Configuration;
using Game.World.Buildings;

namespace Game.Tests.Configuration;

public sealed class DataCopyTests : IDisposable
{
    private const string FileName = "Sizes.json";

    private readonly DirectoryInfo _folder = Directory.CreateTempSubdirectory("meridian-test-");
    /// <summary>
    /// Listening begins before any load, so that errors logged while loading are there to be
    /// asserted.
    /// </summary>
    private readonly LogRecorder _log = LoggingSystem.Listen();

    private string Shipped => Path.Combine(_folder.FullName, "content", "JSON", FileName);
    private GameFolders Folders => new(Path.Combine(_folder.FullName, "content"), Path.Combine(_folder.FullName, "player"));
    private string Copy => Path.Combine(_folder.FullName, "player", "Configs", FileName);

    public sealed class Sizes : IRemoteConfigsData
    {
        public int Version { get; set; }
        public int Size { get; set; }
        public List<string> Names { get; set; } = [];
        /// <summary>
        /// Names without entries is the only valid state, so a list holding one null has Count 1
        /// and fails. A null list would throw here, so the case with "Names":null counts only if
        /// the reader leaves the empty list in place.
        /// </summary>
        public bool IsValidate => Size > 0 && Names.Count == 0;
    }

    private sealed class SizesDataManager : BaseRemoteDataManager<Sizes>
    {
        public int Size => CurrentSettingsData.Size;
        public override string GetSaveFileName() => FileName;
        /// <summary>
        /// Refuses 13, a size that IsValidate accepts, so a copy can be read as valid and still
        /// fail in this later check.
        /// </summary>
        public override void CheckAndUpdatedSettingsData() => ArgumentOutOfRangeException.ThrowIfEqual(Size, 13);
    }

    public void Dispose() => _folder.Delete(recursive: true);

    /// <summary>
    /// A copy of version 2 matches the shipped one and may win; version 1 is older and loses. Size
    /// 0, cut-off text, a null entry and a bare null are the broken cases, and each falls back to
    /// 5.
    /// </summary>
    [Theory]
    [InlineData("""{"Version":2,"Size":7}""", 7)]
    [InlineData("""{"Version":1,"Size":7}""", 5)]
    [InlineData("""{"Version":2,"Size":0}""", 5)]
    [InlineData("""{"Version":2,"Size":7,"Names":null}""", 7)]
    [InlineData("""{"Version":2,"Si""", 5)]
    [InlineData("""{"Version":2,"Size":7,"Names":[null]}""", 5)]
    [InlineData("null", 5)]
    public async Task The_player_s_copy_counts_unless_it_is_older_or_broken(string copy, int size)
    {
        Write(Shipped, """{"Version":2,"Size":5}""");
        Write(Copy, copy);

        Assert.Equal(size, (await LoadAsync()).Size);
        // The second load starts from whatever the first one left on disk and must come to the
        // same result.
        Assert.Equal(size, (await LoadAsync()).Size);
        // A copy that wins stays as it was, character for character; one that loses is replaced by
        // the shipped text.
        Assert.Equal(size == 7 ? copy : File.ReadAllText(Shipped), File.ReadAllText(Copy));
    }

    [Fact]
    public async Task A_copy_that_fails_in_its_check_gives_way_to_what_ships()
    {
        Write(Shipped, """{"Version":2,"Size":5}""");
        Write(Copy, """{"Version":2,"Size":13}""");
        var sizes = new SizesDataManager();
        var data = new GameDataManager(Folders);
        data.Construct([sizes], [], null, null);
        sizes.Construct(data, new GamePictures());

        // The whole start is run here, because InitLocalConfigsAsync alone isn't what this test
        // expects to call the check.
        await data.InitAsync();

        Assert.Equal(5, sizes.Size);
        // The copy still holds 13: the shipped data takes over for this run while the file stays.
        Assert.Contains("13", File.ReadAllText(Copy));
    }

    [Fact]
    public async Task A_developer_can_leave_out_the_copy_of_one_data_set()
    {
        const string copy = """{"Version":2,"Size":7}""";
        Write(Shipped, """{"Version":2,"Size":5}""");
        Write(Copy, copy);
        // With the flag set, the manager loads 5 and leaves the copy alone, so a later manager
        // without the flag still finds 7.
        var sizes = new SizesDataManager { IsIgnoreSavedConfig = true };
        sizes.Construct(new GameDataManager(Folders), new GamePictures());

        await sizes.InitLocalConfigsAsync();

        Assert.Equal((5, copy), (sizes.Size, File.ReadAllText(Copy)));
        Assert.Equal(7, (await LoadAsync()).Size);
    }

    [Fact]
    public async Task The_game_starts_on_a_disk_without_room_for_copies()
    {
        Write(Shipped, """{"Version":2,"Size":5}""");
        // A file named player makes it impossible to create player/Configs, so the copy can't be
        // written. The load must log that and go on with the shipped data.
        Write(Path.Combine(_folder.FullName, "player"), "a file where the folder should be");

        Assert.Equal(5, (await LoadAsync()).Size);
        Assert.NotEmpty(_log.Errors);
    }

    /// <summary>
    /// Null means that no file is written at all. The text "large" can't be read as a number, so
    /// the message must name the property; a missing Size stays 0 and fails IsValidate.
    /// </summary>
    [Theory]
    [InlineData(null, FileName)]
    [InlineData("""{"Version":2,"Size":"large"}""", "'Size'")]
    [InlineData("""{"Version":2}""", FileName)]
    public async Task A_start_without_good_data_says_what_is_wrong(string? shipped, string named)
    {
        if (shipped != null)
            Write(Shipped, shipped);

        var failure = await Assert.ThrowsAnyAsync<SystemException>(LoadAsync);

        Assert.Contains(named, failure.Message);
        Assert.Contains(FileName, failure.Message);
    }

    [Fact]
    public async Task Industries_can_be_raised_where_the_usual_limit_is_missing()
    {
        Write(Path.Combine(_folder.FullName, "content", "JSON", "UpgradeBuildingsLimit.json"), """
            {"DefaultUpgradeLimit":0,"BuildingsLimitDatas":[
                {"CountryKey":"peru_country","Limits":[{"BuildingKey":"mine","MaxLevelCapacity":3}]}]}
            """);

        var limits = await LoadAsync<UpgradeBuildingsDataManager, UpgradeBuildingsLimitData>();
        limits.CheckAndUpdatedSettingsData();

        // The mine in Peru has a capacity limit of 3 but none for speed, and Chile has no entry.
        // Both gaps give 5, although the file's own default is 0.
        Assert.Equal((3, 5), (limits.GetCapacityUpgradeLimit("peru_country", "mine"), limits.GetSpeedUpgradeLimit("peru_country", "mine")));
        Assert.Equal(5, limits.GetCapacityUpgradeLimit("chile_country", "mine"));
    }

    private Task<SizesDataManager> LoadAsync() => LoadAsync<SizesDataManager, Sizes>();

    private async Task<TManager> LoadAsync<TManager, TData>()
        where TManager : BaseRemoteDataManager<TData>, new()
        where TData : class, IRemoteConfigsData
    {
        var manager = new TManager();
        // Each load gets a new manager and new services, so only the files carry anything from one
        // load to the next.
        manager.Construct(new GameDataManager(Folders), new GamePictures());
        await manager.InitLocalConfigsAsync();
        return manager;
    }

    private static void Write(string path, string text)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllText(path, text);
    }
}
