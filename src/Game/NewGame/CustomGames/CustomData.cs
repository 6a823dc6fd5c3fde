using Game.World.Countries;
using Game.World.Records;
using Newtonsoft.Json;

namespace Game.NewGame.CustomGames;

/// <summary>The rules of a custom game. Only the numbers are kept with its name; players are chosen anew each time.</summary>
public sealed class CustomData
{
    /// <summary>Free for trying something out. No rule reads it.</summary>
    public int DebugValue { get; set; }

    public string Name { get; set; } = "CustomDataConfig";

    /// <summary>A saved world whose record has it is a custom game.</summary>
    public bool IsInitialized { get; set; }

    public bool IsExplored { get; set; }
    public int StartMoney { get; set; } = 1000;
    public float BaseIncomeMul { get; set; } = 1;
    public float BasePlayerIncome { get; set; }
    public float BaseColonizedIncome { get; set; }
    public float AiTurns { get; set; } = 1;
    public float InfluenceMultiplier { get; set; } = 1;
    public float ExplorationSpeed { get; set; } = 1;
    public float ExplorationIncome { get; set; } = 1;
    public float TradeSpeed { get; set; } = 1;
    public float TradeIncome { get; set; } = 1;
    public float ProductionIncome { get; set; } = 1;
    public int ArmyPowerMultiplier { get; set; } = 1;
    public float ColonizedBuildingBuyPrice { get; set; } = 1;
    public float ColonizedBuildingUpgradePrice { get; set; } = 1;
    public float ColonizedArmyBuyPrice { get; set; }
    public float ColonizedArmyUpgradePrice { get; set; }

    public List<PlayerCustomData>? PlayerCustomDatas { get; set; }
    public int NumberOfOpponents { get; set; }

    /// <summary>The country that the player chose before the game began.</summary>
    [JsonIgnore]
    public ICountrySettingsData? MyPlayerSettingsData { get; set; }

    /// <summary>The player himself. A saved world holds him already.</summary>
    [JsonIgnore]
    public PlayerData? PlayerData { get; set; }

    /// <summary>Whether the country belongs to one of the players from the start.</summary>
    public bool IsTaken(string countryKey) => PlayerCustomDatas?.Exists(player => player.Has(countryKey)) == true;

    /// <summary>The rules alone, as they are kept under a name.</summary>
    public CustomData WithoutPlayers()
    {
        var rules = (CustomData)MemberwiseClone();
        rules.DebugValue = 0;
        rules.PlayerCustomDatas = null;
        rules.NumberOfOpponents = 0;
        rules.MyPlayerSettingsData = null;
        rules.PlayerData = null;
        return rules;
    }

    /// <summary>A copy of the rules for another custom game, with players of its own. Its name and its prices are the usual ones.</summary>
    public CustomData Clone() => new()
    {
        IsExplored = IsExplored,
        StartMoney = StartMoney,
        BaseIncomeMul = BaseIncomeMul,
        AiTurns = AiTurns,
        InfluenceMultiplier = InfluenceMultiplier,
        ExplorationSpeed = ExplorationSpeed,
        ExplorationIncome = ExplorationIncome,
        TradeSpeed = TradeSpeed,
        TradeIncome = TradeIncome,
        ProductionIncome = ProductionIncome,
        ArmyPowerMultiplier = ArmyPowerMultiplier,
        NumberOfOpponents = NumberOfOpponents,
        PlayerData = PlayerData,
        PlayerCustomDatas = PlayerCustomDatas?.ConvertAll(player => player.Clone()),
    };

    /// <summary>Corrects numbers that were edited by hand, so that a game can start with them.</summary>
    public void Validate()
    {
        foreach (var rule in CustomRules.All)
        {
            var value = rule.Get(this);
            rule.Set(this, value >= rule.Min ? value : rule.Usual);
        }
    }
}

/// <summary>What a custom game gives to one of its players.</summary>
public sealed class PlayerCustomData
{
    public string CountryKey { get; set; } = "";
    public List<string> Colonies { get; set; } = [];
    public PlayerColorData? PlayerColor { get; set; }
    public int ColoniesNumber { get; set; }

    public bool Has(string countryKey) => CountryKey == countryKey || Colonies.Contains(countryKey);

    public PlayerCustomData Clone() =>
        new() { CountryKey = CountryKey, Colonies = [.. Colonies], PlayerColor = PlayerColor?.Copy(), ColoniesNumber = ColoniesNumber };
}
