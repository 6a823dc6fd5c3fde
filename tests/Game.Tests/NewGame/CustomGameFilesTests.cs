using Game.Configuration;
using Game.NewGame.CustomGames;

namespace Game.Tests.NewGame;

public sealed class CustomGameFilesTests : IDisposable
{
    private readonly DirectoryInfo _folder = Directory.CreateTempSubdirectory("meridian-test-");
    private readonly CustomDataSaveHandler _files;

    public CustomGameFilesTests() => _files = new CustomDataSaveHandler(new GameFolders("", _folder.FullName));

    public void Dispose() => _folder.Delete(recursive: true);

    [Theory]
    [InlineData("Tea time")]
    [InlineData("win/lose: 50%?")]
    [InlineData("../../escape")]
    [InlineData("nul")]
    public void A_custom_game_is_found_again_under_its_name(string name)
    {
        _files.SaveCustomData(new CustomData { StartMoney = 77, NumberOfOpponents = 9 }, name);

        var loaded = _files.LoadCustomData(name);

        Assert.Equal(77, loaded.Data?.StartMoney);
        Assert.Equal(0, loaded.Data?.NumberOfOpponents);
        Assert.Single(_files.GetAllCustomModeNames());
        Assert.Single(_folder.GetFiles("*", SearchOption.AllDirectories));
        Assert.True(_files.DeleteCustomData(name));
        Assert.False(_files.DeleteCustomData(name));
        Assert.Equal("File not found: " + name, _files.LoadCustomData(name).ErrorMessage);
    }

    [Theory]
    [InlineData("Tea", "Coffee")]
    [InlineData("Tea", "tea")]
    [InlineData("win/lose", "win:lose")]
    public void A_custom_game_gets_another_name_and_keeps_its_rules(string name, string next)
    {
        _files.SaveCustomData(new CustomData { Name = name, StartMoney = 77 }, name);

        Assert.False(_files.IsTakenByAnother(next, name));
        Assert.True(_files.RenameCustomData(name, next));

        var known = Assert.Single(_files.GetAllCustomModeNames());
        Assert.Equal((next, 77), (_files.LoadCustomData(known).Data!.Name, _files.LoadCustomData(known).Data!.StartMoney));
        Assert.False(_files.RenameCustomData("never saved", "Water"));
    }

    [Fact]
    public void No_name_leads_to_the_file_of_another_custom_game()
    {
        _files.SaveCustomData(new CustomData(), "Tea");
        _files.SaveCustomData(new CustomData(), "win/lose");

        Assert.True(_files.Exists("TEA"));
        Assert.True(_files.IsTakenByAnother("tea", "win/lose"));
        Assert.True(_files.IsTakenByAnother("WIN?lose", "Tea"));
    }

    [Fact]
    public void A_name_that_can_t_be_written_leaves_the_old_file_alone()
    {
        _files.SaveCustomData(new CustomData { StartMoney = 77 }, "Tea");
        Directory.CreateDirectory(Path.Combine(_folder.FullName, "CustomModes", "Coffee.json.tmp"));

        Assert.ThrowsAny<Exception>(() => _files.RenameCustomData("Tea", "Coffee"));

        Assert.Equal(77, _files.LoadCustomData("Tea").Data?.StartMoney);
    }

    [Fact]
    public void Senseless_numbers_don_t_reach_the_game()
    {
        _files.SaveCustomData(new CustomData { AiTurns = -3, TradeSpeed = float.NaN, BasePlayerIncome = 2 }, "edited");

        var rules = _files.LoadCustomData("edited").Data!;

        Assert.Equal((1, 1, 2), (rules.AiTurns, rules.TradeSpeed, rules.BasePlayerIncome));
    }
}
