using Game.World.Effects;

namespace Game.Tests.World;

public sealed class ModifierListenersTests
{
    [Theory]
    [InlineData(true, "income")]
    [InlineData(true, "total income")]
    [InlineData(true, "income spain_country")]
    [InlineData(false, "income total spain_country")]
    [InlineData(false, "income army")]
    [InlineData(false, "Income")]
    [InlineData(true, "army capacity tanks_army spain_country")]
    [InlineData(true, "army air_defence air_deffense_arny")]
    [InlineData(false, "army air_defence")]
    [InlineData(false, "price upgrade science")]
    [InlineData(false, "")]
    public void A_modifier_changes_something_only_with_exactly_the_tags_that_a_rule_asks_for(bool isHeard, string tags) =>
        Assert.Equal(isHeard, ModifierListeners.Hear(tags.Split(' '), new HashSet<string> { "spain_country" }));
}
