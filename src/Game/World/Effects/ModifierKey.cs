namespace Game.World.Effects;

/// <summary>The kinds of keys that narrow a modifier down to one thing.</summary>
public enum ModifierKey
{
    Country,
    Army,
    Resource,
    Colonized,
}
