using Foundation.Numbers;

namespace Game.World.Effects;

/// <summary>An effect that gives its owner modifiers.</summary>
public interface IModificatorsEffectData : IEffectData
{
    /// <summary>The modifiers count for the country that brings them only.</summary>
    bool IsLocal { get; }

    IReadOnlyList<TagsFloatModificator> Modificators { get; }

    /// <summary>Whether the modifiers join others of their kind. Their values add up in any case, and each goes with its effect.</summary>
    bool MergeSameModificators { get; set; }
}
