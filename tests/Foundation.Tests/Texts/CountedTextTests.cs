using System.Globalization;
using Foundation.Texts;

namespace Foundation.Tests.Texts;

public sealed class CountedTextTests
{
    [Theory]
    [InlineData("{0} unit|{0} units", "1", "1 unit")]
    [InlineData("{0} unit|{0} units", "0", "0 units")]
    [InlineData("{0} unit|{0} units", "11", "11 units")]
    [InlineData("{0} fell", "1", "1 fell")]
    public void One_thing_is_no_things(string text, string count, string read) =>
        Assert.Equal(read, string.Format(CultureInfo.InvariantCulture, CountedText.For(text, count), count));
}
