using Foundation.Texts;

namespace Foundation.Tests.Texts;

public sealed class IslandNamesTests
{
    [Theory]
    [InlineData("The Solomon Islands is yours.", "The Solomon Islands are yours.")]
    [InlineData("As it stands, the Solomon Islands holds out.", "As it stands, the Solomon Islands hold out.")]
    [InlineData("The army of the Solomon Islands goes home.", "The army of the Solomon Islands goes home.")]
    [InlineData("The Solomon Islands has lost half of its army.", "The Solomon Islands has lost half of its army.")]
    [InlineData("The Netherlands is yours.", "The Netherlands is yours.")]
    public void Islands_are_many_where_all_of_the_sentence_can_say_so(string written, string read) =>
        Assert.Equal(read, IslandNames.Agree(written));
}
