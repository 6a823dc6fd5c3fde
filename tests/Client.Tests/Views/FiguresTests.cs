using Client.Views;
using Client.Views.Economy;

namespace Client.Tests.Views;

public sealed class FiguresTests
{
    [Theory]
    [InlineData(12, "+12", "+12$", "+12 / s")]
    [InlineData(-3.5, "−3.5", "−3.5$", "−3.5 / s")]
    [InlineData(-28_710, "−28,710", "−28.71k$", "−28.71k / s")]
    [InlineData(-0.001, "0", "0$", "0 / s")]
    public void A_sign_stands_right_before_its_figure_and_what_is_nothing_has_none(
        double number, string signed, string money, string perSecond) =>
        Assert.Equal((signed, money, perSecond), (Figures.Signed(number), Money.Signed(number), Money.PerSecond(number)));
}
