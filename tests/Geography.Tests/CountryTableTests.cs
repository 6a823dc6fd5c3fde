using MapBuilder;

namespace Geography.Tests;

public sealed class CountryTableTests
{
    private const string Header = "Key,Name,Code,Role";

    [Theory]
    [InlineData("the first line", "Key,Name")]
    [InlineData("line 2", Header, "spain_country,Spain,ESP,kingdom")]
    [InlineData("line 3", Header, "spain_country,Spain,ESP,country", "spain_country,Spain,ESQ,country")]
    [InlineData("line 3", Header, "spain_country,Spain,ESP,country", ",Malta,ESP,land")]
    [InlineData("'Ceuta' belongs to 'spian_country'", Header, "spain_country,Spain,ESP,country", "spian_country,Ceuta,CEU,territory")]
    public void A_wrong_line_is_named(string expected, params string[] lines)
    {
        var fault = Assert.Throws<InvalidDataException>(() => CountryTable.Parse(lines, "countries.csv"));

        Assert.Contains("countries.csv", fault.Message);
        Assert.Contains(expected, fault.Message);
    }
}
