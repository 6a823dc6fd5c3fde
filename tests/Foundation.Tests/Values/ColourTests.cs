using Foundation.Values;
using Newtonsoft.Json;

namespace Foundation.Tests.Values;

public sealed class ColourTests
{
    [Theory]
    [InlineData("#FF0000", "#FF0000", 255)]
    [InlineData("00ff0080", "#00FF0080", 128)]
    public void A_colour_is_read_as_data_writes_it(string text, string written, int alpha)
    {
        var colour = Colour.Parse(text);

        Assert.Equal(written, colour.ToString());
        Assert.Equal(alpha, colour.Alpha);
    }

    [Theory]
    [InlineData(null)]
    [InlineData("#FFF")]
    [InlineData("#GG0000")]
    [InlineData("##FF0000")]
    public void Anything_else_is_no_colour(string? text) => Assert.False(Colour.TryParse(text, out _));

    [Fact]
    public void Colours_and_pictures_are_short_texts_in_JSON()
    {
        var badge = new Badge(Colour.Parse("#12345678"), null, new Picture("flags/spain"));

        var json = JsonConvert.SerializeObject(badge);

        Assert.Equal("""{"Fill":"#12345678","Edge":null,"Flag":"flags/spain"}""", json);
        Assert.Equal(badge, JsonConvert.DeserializeObject<Badge>(json));
        Assert.Contains(
            "red", Assert.Throws<JsonSerializationException>(() => JsonConvert.DeserializeObject<Badge>("""{"Fill":"red"}""")).Message);
    }

    private sealed record Badge(Colour Fill, Colour? Edge, Picture? Flag);
}
