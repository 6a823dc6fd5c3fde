using Foundation.Numbers;

namespace Foundation.Tests.Numbers;

public sealed class NumberTextTests
{
    [Theory]
    [InlineData(0, "0", "0", "0")]
    [InlineData(-0.001f, "0", "0", "0")]
    [InlineData(999.999f, "1000", "1000", "1000")]
    [InlineData(1000, "1k", "1k", "1k")]
    [InlineData(12_345, "12.35k", "12.3k", "12k")]
    [InlineData(-2500, "-2.5k", "-2.5k", "-2500")]
    [InlineData(999_999, "1000k", "1000k", "1000k")]
    [InlineData(1_000_000, "1kk", "1kk", "1kk")]
    [InlineData(2_510_000, "2.51kk", "2.5kk", "3kk")]
    public void Money_is_shortened(float amount, string exact, string oneDecimal, string whole)
    {
        Assert.Equal(exact, amount.ConvertToPriceString());
        Assert.Equal(exact, ((double)amount).ConvertToPriceString());
        Assert.Equal(oneDecimal, amount.ConvertToPriceStringWithRoundingOneNumber());
        Assert.Equal(whole, amount.ConvertToPriceStringWithRounding());
    }
}
