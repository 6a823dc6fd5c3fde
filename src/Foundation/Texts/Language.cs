namespace Foundation.Texts;

/// <summary>A language of the game.</summary>
/// <param name="Code">The name of its term table, such as "en".</param>
/// <param name="Name">What its speakers call it.</param>
public sealed record Language(string Code, string Name)
{
    private static readonly string[] RightToLeft = ["ar", "fa", "he", "ur"];

    /// <summary>Rows and columns of the screen run from the right.</summary>
    public bool IsRightToLeft => RightToLeft.Contains(Code.Split('-')[0]);
}
