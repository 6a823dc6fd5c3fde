using Foundation.Numbers;
using Game.Configuration.Keys;
using Game.NewGame;
using Game.NewGame.CustomGames;
using Game.World;
using Game.World.Effects;
using Game.World.Players;

namespace Game.Economy.Prices;

/// <summary>Makes things dearer in the colonies of the player, as the difficulty or the custom game wants it.</summary>
public abstract class BaseModifiersInitializer
{
    private readonly List<TagsFloatModificator> _surcharges = [];

    private IWorldModificatorsManager _store = null!;
    private IWorldPlayersManager _players = null!;
    private IWorldDataManager _worldDataManager = null!;

    protected IGameplaySettingsDataManager GameplaySettingsDataManager { get; private set; } = null!;

    public void Construct(IWorldModificatorsManager store, IWorldPlayersManager players, IGameplaySettingsDataManager settings, IWorldDataManager worldDataManager)
    {
        _store = store;
        _players = players;
        GameplaySettingsDataManager = settings;
        _worldDataManager = worldDataManager;
    }

    public abstract void InitializeModifiers(IReadOnlyList<string> buyPriceTags, IReadOnlyList<string> upgradePriceTags);

    /// <summary>Comes after <see cref="InitializeModifiers"/>.</summary>
    public abstract void CustomInit(IReadOnlyList<string> buyPriceTags, IReadOnlyList<string> upgradePriceTags, CustomData customData);

    /// <param name="surcharge">A share of the price.</param>
    protected void AddModifiersWithTags(IReadOnlyList<string> tags, float surcharge)
    {
        var modificator = new TagsFloatModificator(FloatModificatorOperation.Multiply, surcharge, 0, [.. tags, Tags.Colonized]);
        _surcharges.Add(modificator);
        _store.AddModificator(_players.GetMyPlayerData().Key, modificator, isCanDublicate: false);
    }

    /// <summary>Puts a custom game's surcharge in the place of the difficulty's. One of 0 leaves that as it is.</summary>
    protected void ModifyModifiersWithTags(IReadOnlyList<string> tags, float surcharge)
    {
        if (surcharge == 0)
            return;

        var replaced = _surcharges.FindAll(modificator => modificator.TagsSet.SetEquals([.. tags, Tags.Colonized]));
        _store.RemoveModificators(_players.GetMyPlayerData().Key, replaced);
        AddModifiersWithTags(tags, surcharge);
    }

    /// <summary>Asks for a price at the difficulty of the current world.</summary>
    protected float GetPriceForDifficulty(Func<string, float> price) =>
        price(_worldDataManager.GetCurrentWorldData()?.Difficulty?.DifficultyKey ?? DifficultyKeys.Normal);
}
