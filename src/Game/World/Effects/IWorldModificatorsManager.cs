using Foundation.Numbers;

namespace Game.World.Effects;

/// <summary>Keeps all modifiers of the world by their owners. A modifier answers when its tags are exactly those that are asked for.</summary>
public interface IWorldModificatorsManager
{
    event Action<string, ITagsFloatModificator>? OnAddedModificator;

    event Action<string, ITagsFloatModificator>? OnRemovedModificator;

    void Init();

    void AddModificator(string ownerKey, ITagsFloatModificator? modificator, bool isCanDublicate);

    void AddModificators(string ownerKey, IEnumerable<ITagsFloatModificator>? modificators, bool isCanDublicate);

    /// <summary>
    /// Adds to what the owner has of this kind. Values add up for whoever asks, but each modifier stays one of its own: remember the one
    /// you give, and take exactly that one back.
    /// </summary>
    void AddOrUpdateModifier(string ownerKey, ITagsFloatModificator? modifier, bool mergeModificatorValues);

    void RemoveModificator(string ownerKey, ITagsFloatModificator? modificator);

    /// <summary>Removes the first modifier that has exactly these tags.</summary>
    void RemoveModificator(string ownerKey, IReadOnlySet<string>? modifier);

    void RemoveModificators(string ownerKey, IEnumerable<ITagsFloatModificator>? modificators);

    List<ITagsFloatModificator> GetModificators(string ownerKey, IEnumerable<string> tags);

    /// <summary>Those with exactly these tags, and those that have all of the further ones too.</summary>
    List<ITagsFloatModificator> GetModificators(string ownerKey, IEnumerable<string> tags, params string[] subTags);
}
