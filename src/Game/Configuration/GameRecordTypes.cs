using Foundation.Storage;
using Game.Diplomacy;
using Game.Economy.Upgrades;
using Game.Events.Quests;
using Game.Exploration;
using Game.Military.Armies;
using Game.World.Effects;
using Game.World.Records;

namespace Game.Configuration;

/// <summary>The record types that data files and saves may name. These names never change, even if the classes move.</summary>
public static class GameRecordTypes
{
    public static RecordTypes Create() => new RecordTypes("Game")
        .Add(
            "Game.World.Effects.Data",
            typeof(EffectData),
            typeof(CountryEffectData),
            typeof(ModificatorsEffectData),
            typeof(TimedModificatorsEffectData),
            typeof(TimedModificatorsWithIntervalEffectData),
            typeof(ActionTimedEffectData))
        .Add("Game.Army.Data", typeof(AbstractArmyInfo), typeof(WorldMapArmyInfo), typeof(WorldArmyMissileUnitInfo))
        .Add("Game.Economy.Upgrades", typeof(UpgradeLeveData))
        .Add(
            "Game.World.Effects",
            typeof(TargetMilitaryUpgradeLevelConditionInfo),
            typeof(TargetUpgradeLevelScienceConditionInfo),
            typeof(TargetBuildingConditionInfo))
        .Add("Game.Events.Quests", typeof(ColonizeCountryQuestTaskData))
        .Add("Game.World.Records", typeof(PlayerAbstractArmyData), typeof(PlayerWorldMapArmyData), typeof(PlayerWorldArmyUnitData))
        .Add("Game.Exploration", typeof(ExploringCountryData))
        .Add("Game.Diplomacy", typeof(BusinessMission), typeof(StealMission));
}
