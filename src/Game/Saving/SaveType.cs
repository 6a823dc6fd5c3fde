namespace Game.Saving;

/// <summary>What a saved game was written by. Its name is part of the file's name.</summary>
public enum SaveType
{
    Auto = 0,
    Manual = 1,
    Quick = 2,
}
