using Game.World.Records;

namespace Game.NewGame.CustomGames;

/// <summary>What a custom game gives to one of its players.</summary>
public sealed class PlayerCustomData
{
    public string CountryKey { get; set; } = "";
    public List<string> Colonies { get; set; } = [];
    public PlayerColorData? PlayerColor { get; set; }
    public int ColoniesNumber { get; set; }

    public PlayerCustomData Clone() =>
        new() { CountryKey = CountryKey, Colonies = [.. Colonies], PlayerColor = PlayerColor?.Copy(), ColoniesNumber = ColoniesNumber };
}
