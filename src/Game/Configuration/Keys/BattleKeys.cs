namespace Game.Configuration.Keys;

/// <summary>How a battle and a gift between players are named.</summary>
public static class BattleKeys
{
    public static string Battle(string attackerKey, string defenderKey) => $"{attackerKey}_vs_{defenderKey}";

    public static string RelationGift(string giverKey, string receiverKey, string tierName) => $"{giverKey}->{receiverKey}_{tierName}";
}
