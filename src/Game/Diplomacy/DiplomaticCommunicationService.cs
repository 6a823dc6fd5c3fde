using Foundation.Randoms;
using Game.Economy.Resources;
using Game.Events;
using Game.World.Players;

namespace Game.Diplomacy;

/// <summary>Lets other countries write to the player, and him answer once.</summary>
public interface IDiplomaticCommunicationService
{
    /// <summary>Answers. A friendly answer makes relations better; one that talks business brings a parcel instead.</summary>
    /// <param name="fromPlayerKey">Who has written.</param>
    void SendFriendlyMessage(string fromPlayerKey, string toPlayerKey, bool isFriendly);

    /// <summary>Whether relations are so bad that a friendly word would be a surprise.</summary>
    bool CanSendFriendlyMessage(string fromPlayerKey, string toPlayerKey);

    /// <summary>Whether the player has answered already.</summary>
    bool IsShownMessage(string fromPlayerKey);

    /// <summary>Whether the player has had the letter before his eyes, answered or not.</summary>
    bool IsSeen(string fromPlayerKey);

    void MarkSeen(string fromPlayerKey);

    /// <summary>A letter that fits the relation, by its key. No two players write the same one while others are left.</summary>
    string? GetRandomMessageForPlayer(string fromPlayerKey, string toPlayerKey);

    /// <summary>
    /// What comes in the parcel: of all that they have at home, what the player has least of. None when they have nothing that finds room. Who was
    /// told gets just that, even if their country has fallen since.
    /// </summary>
    ResourceKeyCountPair? GetParcel(string fromPlayerKey);

    /// <summary>Two answers, by their keys.</summary>
    (string Friendly, string Neutral) GetRandomVariantsOfMessage();
}

/// <inheritdoc cref="IDiplomaticCommunicationService"/>
public sealed class DiplomaticCommunicationService : IDiplomaticCommunicationService
{
    private const float FRIENDLY_POINTS_LOWER_BOUND = -20;

    /// <summary>Of common goods there are many in it, of rare ones a piece or two. A friend is worth as much, but later.</summary>
    private const double PriceOfParcel = 48;

    private IDiplomaticRelationsService _relations = null!;
    private IDiplomacyDataService _settings = null!;
    private IWorldStrategicResourcesManager _resources = null!;
    private IStrategicResourcesDataManager _goods = null!;
    private IWorldPlayersManager _players = null!;
    private Repertoire _repertoire = null!;
    private IRandomSource _random = null!;

    private readonly Dictionary<string, ResourceKeyCountPair?> _promised = [];

    public void Construct(
        IDiplomaticRelationsService relations,
        IDiplomacyDataService settings,
        IWorldStrategicResourcesManager resources,
        IStrategicResourcesDataManager goods,
        IWorldPlayersManager players,
        Repertoire repertoire,
        IRandomSource random) =>
        (_relations, _settings, _resources, _goods, _players, _repertoire, _random) = (relations, settings, resources, goods, players, repertoire, random);

    public void SendFriendlyMessage(string fromPlayerKey, string toPlayerKey, bool isFriendly)
    {
        if (fromPlayerKey == toPlayerKey)
            return;

        if (!isFriendly && !IsShownMessage(fromPlayerKey) && (_promised.GetValueOrDefault(fromPlayerKey) ?? GetParcel(fromPlayerKey)) is { } parcel)
            _resources.AddStrategicResourceToCountry(_players.GetMyPlayerData().BaseCountryKey, parcel.ResourceKey, parcel.ResourceCount);

        _relations.AddDiplomacyRelationsFromMessage(fromPlayerKey, toPlayerKey, isFriendly, isBothWays: true);
    }

    public ResourceKeyCountPair? GetParcel(string fromPlayerKey) => _promised[fromPlayerKey] = FindParcel(fromPlayerKey);

    public bool CanSendFriendlyMessage(string fromPlayerKey, string toPlayerKey) =>
        fromPlayerKey != toPlayerKey && _relations.GetRelationValueFromTo(fromPlayerKey, toPlayerKey) < FRIENDLY_POINTS_LOWER_BOUND;

    public bool IsShownMessage(string fromPlayerKey) => _relations.GetPlayersRelationsData(fromPlayerKey)?.IsRecievedMessageFromPlayer == true;

    public bool IsSeen(string fromPlayerKey) => _relations.GetPlayersRelationsData(fromPlayerKey)?.IsLetterSeen == true;

    public void MarkSeen(string fromPlayerKey) => _relations.GetPlayersRelationsData(fromPlayerKey)?.IsLetterSeen = true;

    public string? GetRandomMessageForPlayer(string fromPlayerKey, string toPlayerKey)
    {
        var relation = Math.Round(_relations.GetRelationValueFromTo(fromPlayerKey, toPlayerKey));
        var fitting = _settings.GetDiplomacyMessages()
            .Where(message => message.FriendlyPointsLowerBound <= relation && relation <= message.FriendlyPointsUpperBound)
            .SelectMany(message => message.MessageKey)
            .ToList();
        if (fitting.Count == 0 || _relations.GetPlayersRelationsData(fromPlayerKey) is not { } writer)
            return null;

        if (writer.Letters.Find(fitting.Contains) is { } written)
            return written;

        var known = _players.GetAllPlayersData().SelectMany(player => player.PlayerRelationshipsData?.Letters ?? []).CountBy(letter => letter).ToDictionary();
        var letter = _random.Shuffle(fitting).MinBy(known.GetValueOrDefault)!;
        writer.Letters.Add(letter);
        return letter;
    }

    public (string Friendly, string Neutral) GetRandomVariantsOfMessage() =>
        (_settings.GetPlayerFriendlyMessages(), _settings.GetPlayerNeutralMessages()) is ({ Count: > 0 } friendly, { Count: > 0 } neutral)
            ? (_repertoire.Draw(friendly), _repertoire.Draw(neutral))
            : ("", "");

    private ResourceKeyCountPair? FindParcel(string fromPlayerKey)
    {
        var scarcest = _resources.GetPlayerAllStrategicResourcesData(fromPlayerKey)
            .Select(stock => (stock.Key, Room: _resources.GetResourcesStorageCapacity(stock.Key) - CountOf(stock.Key)))
            .Where(stock => stock.Room > 0)
            .OrderBy(stock => CountOf(stock.Key))
            .FirstOrDefault();
        if (scarcest.Key is null)
            return null;

        var count = Math.Max((int)Math.Round(PriceOfParcel / _goods.GetResourcePrice(scarcest.Key)), 1);
        return new ResourceKeyCountPair { ResourceKey = scarcest.Key, ResourceCount = Math.Min(count, scarcest.Room) };

        int CountOf(string resourceKey) => _resources.GetResourceByKey(resourceKey)?.Count ?? 0;
    }
}
