namespace Game.World.Records;

/// <summary>The one who wants the same countries as the player at this computer, and what lies between the two.</summary>
public sealed class ArchRivalData : ISavedRecord<ArchRivalData>
{
    /// <summary>Empty between one rival and the next.</summary>
    public string PlayerKey { get; set; } = "";

    public RivalTemper Temper { get; set; }

    /// <summary>The game time at which he writes again, or at which the next rival comes. 0 before the first one.</summary>
    public double NextLetter { get; set; }

    /// <summary>The game time at which he may speak again without being asked.</summary>
    public double NextWord { get; set; }

    /// <summary>The letter that waits for an answer.</summary>
    public RivalLetterData? Letter { get; set; }

    /// <summary>How mighty he was when he introduced himself. The next one is mightier.</summary>
    public float Greatness { get; set; }

    /// <summary>Whether nobody comes after him.</summary>
    public bool IsLast { get; set; }

    /// <summary>Until this game time he leaves the player's countries alone.</summary>
    public double PeaceUntil { get; set; }

    /// <summary>The player has refused him something, so he comes as soon as he can.</summary>
    public bool IsOffended { get; set; }

    /// <summary>The country that he goes for, and what the two have agreed about it.</summary>
    public string WishKey { get; set; } = "";

    public RivalDeed Deal { get; set; }

    /// <summary>The game time until which it holds.</summary>
    public double DealUntil { get; set; }

    /// <summary>The money that the player gets if it ends well for him.</summary>
    public double Stake { get; set; }

    /// <summary>What he pays if he has lost his bet.</summary>
    public double Loss { get; set; }

    /// <summary>What the player did last, until a letter has mentioned it, and the country that it was about.</summary>
    public RivalDeed Memory { get; set; }

    public string MemoryKey { get; set; } = "";

    /// <summary>What the player is known for among all who might be his next rival.</summary>
    public RivalDeed Fame { get; set; }

    /// <summary>How many proposals he has made.</summary>
    public int Proposals { get; set; }

    /// <summary>Whether the player has boasted at first. Then there is more to win.</summary>
    public bool IsChallenged { get; set; }

    /// <summary>What he was told that he would get then.</summary>
    public double LeastReward { get; set; }

    /// <summary>Whether his last letter of his own will was an offer of friendship. The next one is about a country again.</summary>
    public bool HasOffered { get; set; }

    /// <summary>The game time at which he introduced himself.</summary>
    public double MetAt { get; set; }

    /// <summary>The money that the player had then.</summary>
    public double SavingsAtFirst { get; set; }

    /// <summary>How strong each of the player's armies was then.</summary>
    public Dictionary<string, float> PowersAtFirst { get; set; } = [];

    /// <summary>The most colonies that he ever had.</summary>
    public int MostColonies { get; set; }

    /// <summary>Whether the player has taken or freed one of them.</summary>
    public bool IsRobbed { get; set; }

    /// <summary>Whether the player has dropped an atom bomb on him. Nobody makes jokes about that.</summary>
    public bool IsBombed { get; set; }

    /// <summary>The players who were the rival before.</summary>
    public List<string> FormerKeys { get; set; } = [];

    public bool KeepsPeace(string? playerKey, double now) => playerKey == PlayerKey && now < PeaceUntil;

    public ArchRivalData Copy()
    {
        var copy = (ArchRivalData)MemberwiseClone();
        copy.Letter = Letter?.Copy();
        copy.FormerKeys = [.. FormerKeys];
        copy.PowersAtFirst = new(PowersAtFirst);
        return copy;
    }
}

/// <summary>What the rival has written.</summary>
public sealed class RivalLetterData : ISavedRecord<RivalLetterData>
{
    public RivalTopic Topic { get; set; }

    /// <summary>The home of the one who has written it: he may have ceased to be the rival.</summary>
    public string HomeKey { get; set; } = "";

    public RivalTemper Temper { get; set; }

    /// <summary>The country that it is about. Empty where it is about none.</summary>
    public string CountryKey { get; set; } = "";

    /// <summary>What has to be paid, or can be won.</summary>
    public double Money { get; set; }

    /// <summary>What a bet brings, or a victory after a boast. 0 where nobody bets.</summary>
    public double Prize { get; set; }

    /// <summary>What it costs to lose the bet, or what a victory brings without a boast.</summary>
    public double Otherwise { get; set; }

    /// <summary>The game time at which silence becomes the answer.</summary>
    public double EndsAt { get; set; }

    /// <summary>How he puts it.</summary>
    public string Words { get; set; } = "";

    /// <summary>What he hasn't forgotten.</summary>
    public RivalDeed Memory { get; set; }

    public string MemoryKey { get; set; } = "";

    public RivalLetterData Copy() => (RivalLetterData)MemberwiseClone();
}

/// <summary>How a rival writes.</summary>
public enum RivalTemper
{
    Vain = 0,
    Courteous = 1,
    Gloomy = 2,
    Merry = 3,
}

/// <summary>Why he writes. The first ones want an answer.</summary>
public enum RivalTopic
{
    /// <summary>He introduces himself.</summary>
    Meets = 0,

    /// <summary>He goes for a country that the player might want, too.</summary>
    Wants = 1,

    /// <summary>He goes for a country of a third player, and wants the player on his side.</summary>
    Joins = 2,

    /// <summary>He wants money, or else a colony of the player.</summary>
    Demands = 3,

    /// <summary>He likes the player, and would like to be asked.</summary>
    Offers = 10,

    /// <summary>He has taken the country that he went for.</summary>
    Took = 4,

    /// <summary>The player has taken a country near him.</summary>
    Outrun = 5,

    /// <summary>The player has taken a country of his.</summary>
    Robbed = 6,

    /// <summary>The player has taken his home.</summary>
    Beaten = 7,

    /// <summary>He has become an ally of the player.</summary>
    Befriended = 8,

    /// <summary>He has lost all his colonies.</summary>
    Freed = 9,

    /// <summary>He answers a boast.</summary>
    Replies = 11,

    /// <summary>He has attacked the country that he had bet on, and lost.</summary>
    Failed = 12,

    /// <summary>He introduces himself, and knows what became of the rival before him.</summary>
    Follows = 13,

    /// <summary>The same, and nobody is left who could follow him.</summary>
    IsLast = 14,

    /// <summary>He has attacked a country of the player, and lost.</summary>
    Repelled = 15,

    /// <summary>Somebody else has taken his home, and nobody has won.</summary>
    Fallen = 16,
}

/// <summary>What the player can answer.</summary>
public enum RivalAnswer
{
    Silence = 0,
    Agree = 1,
    Pay = 2,
    Defy = 3,
}

/// <summary>What the player did to his rival.</summary>
public enum RivalDeed
{
    None = 0,
    WasKind = 1,
    Boasted = 2,
    GaveWay = 3,
    PaidForCountry = 4,
    Bet = 5,
    Joined = 6,
    Warned = 7,
    PaidForPeace = 8,
    Refused = 9,

    /// <summary>He took the country that he had left to him.</summary>
    BrokeWord = 10,

    // What he did to the rival before.
    LiedToFormer = 11,
    PaidFormer = 12,
    BefriendedFormer = 13,
    BeatFormer = 14,
    FreedFromFormer = 15,
}
