using Foundation.Numbers;
using Game.World.Effects;

namespace Game.Tests.World;

/// <summary>Writes down the modifiers of each owner, from the events of the store.</summary>
internal sealed class ModifierBook
{
    private readonly List<(string Owner, ITagsFloatModificator Modifier)> _entries = [];

    internal ModifierBook(IWorldModificatorsManager modifiers)
    {
        modifiers.OnAddedModificator += (owner, modifier) => _entries.Add((owner, modifier));
        modifiers.OnRemovedModificator += (owner, modifier) => _entries.Remove((owner, modifier));
    }

    internal List<string> Entries =>
        [.. _entries.Select(entry =>
            $"{entry.Owner} {entry.Modifier.Type} {entry.Modifier.Value} {string.Join(' ', entry.Modifier.TagsSet.Order())}").Order()];
}
