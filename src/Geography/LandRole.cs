namespace Geography;

/// <summary>What a shape of the map's sources is to the game.</summary>
public enum LandRole
{
    /// <summary>A country that can be played, conquered and traded with.</summary>
    Country,

    /// <summary>Land that belongs to such a country, near or overseas.</summary>
    Territory,

    /// <summary>Land that nobody can own: it only looks like land and stops ships.</summary>
    Land,
}
