namespace Client;

public static partial class Terms
{
    public const string FaithOf = "INFLUENCE/faith_of";
    public const string YourFaith = "INFLUENCE/your_faith";
}
