using Worlds;

namespace Game.Tests.Economy;

public sealed class FirstHourTests
{
    [Fact]
    public void In_the_first_hour_there_is_always_something_worth_buying_and_soon_a_country_to_take()
    {
        var hour = new PaperHour("croatia_country");
        Assert.InRange(hour.FirstPurchase, 1, 10);
        Assert.InRange(hour.LongestWait, 0, 60);
        Assert.True(hour.IncomeAfter(20) > 1.5 * hour.IncomeAfter(10));
        Assert.InRange(hour.FirstConquest, 15, 600);
    }

    [Fact]
    public void A_peaceful_player_soon_has_allies_instead_of_colonies()
    {
        var hour = Play(PaperTemper.Builder);
        Assert.InRange(hour.FirstAlly, 400, 2400);
        Assert.InRange(hour.Allies, 8, 60);
        Assert.True(hour.IncomeAfter(60) > 1.2 * hour.IncomeAfter(20));
    }

    [Fact]
    public void Winning_by_faith_earns_about_as_much_as_conquest()
    {
        var (preacher, conqueror) = (Play(PaperTemper.Preacher), Play(PaperTemper.Conqueror));
        Assert.InRange(preacher.FirstRevolt, 60, 900);
        Assert.InRange(preacher.EarnedAfter(60) / conqueror.EarnedAfter(60), 0.5, 1.3);
    }

    // Nobody would arm against a conqueror in a sleeping world. The others play faster there.
    private static PaperHour Play(PaperTemper temper) =>
        new("croatia_country", temper, isWorldAsleep: temper != PaperTemper.Conqueror);
}
