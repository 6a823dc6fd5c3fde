using Foundation.Numbers;

namespace Game.World.Effects;

/// <summary>An effect that gives an owner modifiers right now, and all that it has given so far.</summary>
public sealed class EffectGrant<T>(string owner, string source, T effect) where T : ModificatorsEffectData
{
    private readonly List<TagsFloatModificator> _given = [];

    public T Effect => effect;

    /// <summary>When effects that come again are due.</summary>
    public DateTime NextUpdateDate { get; set; }

    public bool Is(EffectSendData other) => owner == other.Owner && source == other.Source && effect.Key == other.Effect.Key;

    /// <summary>Gives copies: many countries share one record of the data sets, and each must be able to lose its own.</summary>
    public void Give(IWorldModificatorsManager store)
    {
        foreach (var modificator in effect.Modificators)
        {
            var copy = new TagsFloatModificator(modificator);
            copy.SetSource(source);
            _given.Add(copy);
            store.AddOrUpdateModifier(owner, copy, effect.MergeSameModificators);
        }
    }

    public void TakeBack(IWorldModificatorsManager store)
    {
        store.RemoveModificators(owner, _given);
        _given.Clear();
    }
}
