namespace Game.World.Records;

/// <summary>What lies between the player at this computer and all other rulers. What each of them remembers stands in his relations.</summary>
public sealed class RulersData : ISavedRecord<RulersData>
{
    /// <summary>The letter that waits for an answer.</summary>
    public RulerLetterData? Letter { get; set; }

    /// <summary>The game time at which somebody writes again. 0 before the first letter.</summary>
    public double NextLetter { get; set; }

    /// <summary>What an ally would like now.</summary>
    public AllyWishData? Wish { get; set; }

    /// <summary>The game time from which on an ally may wish for something again. 0 before the first wish.</summary>
    public double NextWish { get; set; }

    /// <summary>The game time from which on somebody may say a word in passing.</summary>
    public double NextWord { get; set; }

    /// <summary>The game time until which it takes more to please anybody, since the player has attacked a friend.</summary>
    public double TrustReturnsAt { get; set; }

    /// <summary>How often somebody has spoken for the whole world, because the player holds so much of it.</summary>
    public int Alarms { get; set; }

    /// <summary>What letters were about, the latest last.</summary>
    public List<RulerTopic> Topics { get; set; } = [];

    /// <summary>The homes of the last ones who wrote, the latest last.</summary>
    public List<string> Writers { get; set; } = [];

    /// <summary>What was agreed, and hasn't come to its end.</summary>
    public List<RulerPromiseData> Promises { get; set; } = [];

    /// <summary>All that the player has read, and the game time at which he did, so that he reads nothing twice while there is something new.</summary>
    public Dictionary<string, double> Said { get; set; } = [];

    /// <summary>Whether the ruler of this home has agreed on something with the player. Until it has come to its end, he doesn't come for him.</summary>
    public bool HasPromised(string homeKey, double now)
    {
        foreach (var promise in Promises)
            if (promise.HomeKey == homeKey && now < promise.EndsAt)
                return true;

        return false;
    }

    public RulersData Copy()
    {
        var copy = (RulersData)MemberwiseClone();
        copy.Letter = Letter?.Copy();
        copy.Wish = Wish?.Copy();
        copy.Topics = [.. Topics];
        copy.Writers = [.. Writers];
        copy.Promises = Promises.CopyAll();
        copy.Said = new(Said);
        return copy;
    }
}

/// <summary>Something that the player did to another ruler, or with him. Of each kind, he remembers the last one.</summary>
public sealed class RulerDeedData : ISavedRecord<RulerDeedData>
{
    public RulerDeed Deed { get; set; }

    /// <summary>The country that it was about.</summary>
    public string CountryKey { get; set; } = "";

    /// <summary>The game time at which it was done.</summary>
    public double Time { get; set; }

    /// <summary>How he speaks of it. Empty before he has.</summary>
    public string Words { get; set; } = "";

    /// <summary>The game time at which he began to.</summary>
    public double SaidAt { get; set; }

    public RulerDeedData Copy() => (RulerDeedData)MemberwiseClone();
}

/// <summary>What other rulers don't forget.</summary>
public enum RulerDeed
{
    /// <summary>The player has saved him from an attack.</summary>
    Helped = 0,

    /// <summary>He had asked for help, in vain.</summary>
    Abandoned = 1,

    /// <summary>He rules his home again, thanks to the player.</summary>
    Freed = 2,

    /// <summary>Trade and business with the player have made him rich.</summary>
    Enriched = 3,
    KeptWord = 4,
    BrokeWord = 5,

    /// <summary>He has withstood the player.</summary>
    Attacked = 6,
    AttackedFriend = 7,
    TookLand = 8,

    /// <summary>He has attacked the player, and lost.</summary>
    Beat = 9,

    /// <summary>The player has taken money, or paid it, to harm him. The country is the one that he did it with.</summary>
    Plotted = 10,

    /// <summary>The player was good to a ruler whom he had beaten.</summary>
    WasKind = 11,
}

/// <summary>A letter with two answers.</summary>
public sealed class RulerLetterData : ISavedRecord<RulerLetterData>
{
    public RulerTopic Topic { get; set; }

    /// <summary>The home of the one who has written it.</summary>
    public string HomeKey { get; set; } = "";

    /// <summary>The country that it is about. Empty where it is about none.</summary>
    public string CountryKey { get; set; } = "";

    /// <summary>What has to be paid, or can be had.</summary>
    public double Money { get; set; }

    /// <summary>The resource that he would buy, and how much of it.</summary>
    public string ResourceKey { get; set; } = "";

    public int ResourceCount { get; set; }

    /// <summary>The game time at which silence becomes a no.</summary>
    public double EndsAt { get; set; }

    /// <summary>How he puts it.</summary>
    public string Words { get; set; } = "";

    public RulerLetterData Copy() => (RulerLetterData)MemberwiseClone();
}

/// <summary>What other rulers write about.</summary>
public enum RulerTopic
{
    /// <summary>Somebody is about to attack him.</summary>
    Help = 0,

    /// <summary>He would pay it back with interest, if he still rules then.</summary>
    Loan = 1,

    /// <summary>The player has taken the country next to his, and he would pay for being spared.</summary>
    Mercy = 2,

    /// <summary>He wants the player on his side against a neighbour.</summary>
    Pact = 3,

    /// <summary>Somebody arms beside the player, and could be kept busy.</summary>
    Warning = 4,

    /// <summary>He owes the player something, and lets him choose.</summary>
    Thanks = 5,

    /// <summary>He is an enemy, and tired of it.</summary>
    Peace = 6,

    /// <summary>He lacks what the player has most of.</summary>
    Goods = 7,

    /// <summary>He knows where a ship has sunk.</summary>
    Treasure = 8,

    /// <summary>Whom the player has beaten next door sits on his sofa, with the crown jewels.</summary>
    Exile = 9,

    /// <summary>He lives beside a country that the player's missions lack, and could open its back door.</summary>
    Dream = 10,

    /// <summary>He would pay for being liked better than the player's best friend.</summary>
    Bribe = 11,

    /// <summary>He wants the player to take a country beside them, and would help him.</summary>
    Alliance = 12,

    /// <summary>He would borrow soldiers.</summary>
    Army = 13,

    /// <summary>The player holds his home.</summary>
    Home = 14,

    /// <summary>He has one country too many.</summary>
    Sale = 15,

    /// <summary>He would leave the player in peace, if he may expect the same.</summary>
    Borders = 16,

    /// <summary>His people have begun to follow the player, and sing.</summary>
    Songs = 17,
}

/// <summary>What one has promised the other, be it money, soldiers or peace.</summary>
public sealed class RulerPromiseData : ISavedRecord<RulerPromiseData>
{
    /// <summary>What the letter was about. All promises of peace are a <see cref="RulerTopic.Mercy"/>, and bind both.</summary>
    public RulerTopic Topic { get; set; }

    public string HomeKey { get; set; } = "";
    public double Money { get; set; }

    /// <summary>The country that the player is expected to take. Empty where it is about none.</summary>
    public string CountryKey { get; set; } = "";

    /// <summary>Whom the player has lent, by their kind.</summary>
    public Dictionary<string, int> Soldiers { get; set; } = [];

    /// <summary>The game time at which it is kept.</summary>
    public double EndsAt { get; set; }

    public RulerPromiseData Copy()
    {
        var copy = (RulerPromiseData)MemberwiseClone();
        copy.Soldiers = new(Soldiers);
        return copy;
    }
}

/// <summary>Something small that an ally would like.</summary>
public sealed class AllyWishData : ISavedRecord<AllyWishData>
{
    public AllyWishKind Kind { get; set; }

    /// <summary>The home of the ally.</summary>
    public string HomeKey { get; set; } = "";

    /// <summary>Who shall be left in peace. Empty where it is about nobody else.</summary>
    public string CountryKey { get; set; } = "";

    /// <summary>What has just happened to him, where he needs help for it.</summary>
    public string EventKey { get; set; } = "";

    /// <summary>What he pays for it. Below 0, the player does.</summary>
    public double Money { get; set; }

    /// <summary>What he would buy, or sends as thanks.</summary>
    public string ResourceKey { get; set; } = "";

    public int ResourceCount { get; set; }

    /// <summary>How he puts it.</summary>
    public string Words { get; set; } = "";

    /// <summary>The game time until which he waits, or expects peace.</summary>
    public double EndsAt { get; set; }

    public AllyWishData Copy() => (AllyWishData)MemberwiseClone();
}

/// <summary>What allies wish for.</summary>
public enum AllyWishKind
{
    /// <summary>Somebody to talk to.</summary>
    Visit = 0,

    /// <summary>A part of what the player has most of.</summary>
    Goods = 1,

    /// <summary>Money for what has happened at home.</summary>
    Help = 2,

    /// <summary>That the player leaves a friend of his alone.</summary>
    Peace = 3,
}
