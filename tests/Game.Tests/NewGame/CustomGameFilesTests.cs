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

    [Fact]
    public void Senseless_numbers_don_t_reach_the_game()
    {
        _files.SaveCustomData(new CustomData { AiTurns = -3, TradeSpeed = float.NaN, BasePlayerIncome = 2 }, "edited");

        var rules = _files.LoadCustomData("edited").Data!;

        Assert.Equal((1, 1, 2), (rules.AiTurns, rules.TradeSpeed, rules.BasePlayerIncome));
    }
}
