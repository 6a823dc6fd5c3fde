using Worlds;

namespace Game.Tests.Economy;

public sealed class FirstHourTests
{
    [Fact]
    public void In_the_first_hour_there_is_always_something_worth_buying()
    {
        var hour = new PaperHour("croatia_country");
        Assert.InRange(hour.FirstPurchase, 1, 10);
        Assert.InRange(hour.LongestWait, 0, 60);
        Assert.True(hour.IncomeAfter(20) > 1.5 * hour.IncomeAfter(10));
    }
}
