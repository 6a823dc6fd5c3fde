using Foundation.Storage;
using Foundation.Texts;

namespace Foundation.Tests.Texts;

public sealed class TermTablesTests : IDisposable
{
    private readonly DirectoryInfo _folder = Directory.CreateTempSubdirectory("meridian-test-");

    public TermTablesTests()
    {
        Write("languages", """{"en": "English", "ar": "العربية"}""");
        Write("en", """{"days": "days", "BASE/only_here": "yes"}""");
        Write("ar", """{"days": "أيام"}""");
    }

    public void Dispose() => _folder.Delete(recursive: true);

    [Fact]
    public void Texts_follow_the_language_that_the_player_chooses()
    {
        var terms = new TermTables(_folder.FullName);
        var heard = 0;
        terms.OnLanguageChanged += () => heard++;

        Assert.Equal("days", terms.GetTranslation("days"));
        terms.CurrentLanguage = terms.Languages[1];
        terms.CurrentLanguage = terms.Languages[1];

        Assert.Equal("أيام", terms.GetTranslation("days"));
        Assert.Null(terms.GetTranslation("BASE/only_here"));
        Assert.True(terms.CurrentLanguage.IsRightToLeft);
        Assert.Equal(1, heard);
    }

    [Fact]
    public void The_next_start_speaks_the_same_language()
    {
        using var preferences = new Preferences(new DataFolder(Path.Combine(_folder.FullName, "player")), TimeProvider.System);
        var terms = new TermTables(_folder.FullName);
        terms.Construct(preferences);
        terms.CurrentLanguage = terms.Languages[1];

        var next = new TermTables(_folder.FullName);
        next.Construct(preferences);

        Assert.Equal("ar", next.CurrentLanguage.Code);
    }

    [Fact]
    public void A_broken_table_is_named()
    {
        Write("en", "{\"days\": ");

        var failure = Assert.Throws<InvalidDataException>(() => new TermTables(_folder.FullName).GetTranslation("days"));

        Assert.Contains("en.json", failure.Message);
    }

    private void Write(string name, string text) => File.WriteAllText(Path.Combine(_folder.FullName, name + ".json"), text);
}
