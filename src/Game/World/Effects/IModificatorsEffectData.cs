using Foundation.Numbers;

namespace Game.World.Effects;

/// <summary>An effect that gives its owner modifiers.</summary>
public interface IModificatorsEffectData : IEffectData
{
    /// <summary>The modifiers count for the country that brings them only.</summary>
    bool IsLocal { get; }

    IReadOnlyList<TagsFloatModificator> Modificators { get; }

    /// <summary>Add to a modifier of the same kind instead of standing beside it. Merged modifiers can't be taken back.</summary>
    bool MergeSameModificators { get; set; }
}
