using Foundation.Logging;
using Foundation.Numbers;
using static Foundation.Numbers.FloatModificatorOperation;

namespace Foundation.Tests.Numbers;

public sealed class AdvancedFloatTests
{
    private readonly AdvancedFloat _price = new(100, addModificatorOnceOnly: true);

    [Theory]
    [InlineData(0, 0, 0, 135)]
    [InlineData(-3, -2, -1, 137)]
    [InlineData(10, 11, 12, 137)]
    [InlineData(9, 9, 9, 135)]
    [InlineData(0, 1, 2, 137)]
    public void Modifiers_add_up_within_an_order_and_build_on_each_other_between_orders(int first, int second, int third, float expected)
    {
        // Added against their order, so that early and late ones must be sorted.
        _price.AddModificator(new FloatModificator(Add, 5, third), autoRecalculate: false);
        _price.AddModificator(new FloatModificator(Multiply, 0.2f, second), autoRecalculate: false);
        _price.AddModificator(new FloatModificator(Multiply, 0.1f, first), autoRecalculate: false);
        Assert.Equal(100, _price.Value);

        _price.Recalculate();

        Assert.Equal(expected, _price.Value, 0.001);
    }

    [Fact]
    public void The_same_modifier_counts_once_and_an_equal_one_counts_too()
    {
        var discount = new FloatModificator(Add, -10, 0);
        var added = 0;
        _price.OnModificatorAdded += (_, _) => added++;

        _price.AddModificator(discount, autoRecalculate: true);
        _price.AddModificator(discount, autoRecalculate: true);
        Assert.Equal((90, 1), (_price.Value, added));

        _price.AddModificator(new FloatModificator(Add, -10, 0), autoRecalculate: true);
        Assert.Equal((80, 2), (_price.Value, added));

        _price.AddModificatorOnceOnly = false;
        _price.AddModificator(discount, autoRecalculate: true);
        _price.RemoveModificator(discount, autoRecalculate: true);
        Assert.Equal(80, _price.Value);
    }

    [Fact]
    public void Only_a_changed_value_is_told()
    {
        var told = new List<float>();
        _price.OnValueChanged += (_, value) => told.Add(value);

        _price.AddModificator(new FloatModificator(Add, 0, 0), autoRecalculate: true);
        _price.RemoveModificator(new FloatModificator(Add, 5, 3), autoRecalculate: false);
        Assert.False(_price.NeedsRecalculation);

        _price.AddModificator(new FloatModificator(Add, 5, -1), autoRecalculate: true);
        _price.RemoveAllModificators(autoRecalculate: true);

        Assert.Equal([105, 100], told);
        Assert.Empty(_price.GetAllModificators());
    }

    [Fact]
    public void A_followed_value_tells_the_log_what_happens_to_it()
    {
        var log = LoggingSystem.Listen();
        _price.SetLoggingSettings("bank", AdvancedFloat.LoggingFlags.Modificators | AdvancedFloat.LoggingFlags.Value);

        _price.SetInitialValue(10, autoRecalculate: false);
        _price.AddModificator(new FloatModificator(Multiply, 0.5f, 0), autoRecalculate: true);

        Assert.Equal(
            ["[AdvancedFloat][bank] Modificator added: Order 0 Multiply 0.5", "[AdvancedFloat][bank] Value: 15"],
            log.Entries.Select(entry => entry.Text));
    }
}
