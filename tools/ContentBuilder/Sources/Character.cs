namespace ContentBuilder.Sources;

/// <summary>What a country likes to do when a computer leads it.</summary>
public enum Character
{
    Conqueror,
    Preacher,
    Soldier,
    Calm,
}
