using Driver;
using Engine.Widgets;
using Engine.Widgets.Texts;
using Foundation.Texts;

namespace Engine.Tests.Widgets;

public sealed class TranslationTests : IDisposable
{
    private readonly Player _player = new();
    private readonly DirectoryInfo _folder = Directory.CreateTempSubdirectory("meridian-test-");

    [Fact]
    public void Everything_on_display_and_hidden_follows_the_arrows_beside_the_language()
    {
        Write("languages", """{"en": "English", "de": "Deutsch", "fr": "Français"}""");
        Write("en", """{"upgrade": "Upgrade", "war": "War"}""");
        Write("de", """{"upgrade": "Ausbauen", "war": "Krieg"}""");
        Write("fr", """{"upgrade": "Améliorer"}""");
        _player.Program.Services.Add(new TermTables(_folder.FullName)).AsAll();

        var (left, right, name) = (new Button { Caption = "<" }, new Button { Caption = ">" }, new Label());
        var hidden = new Label { Term = "war", Active = false };
        _player.Show(new Canvas
        {
            Children = [new Row { Anchors = Anchors.Centre, Children = [left, name, right, new Button { Term = "upgrade" }, hidden] }],
            Components = [new LanguageSettings { ChangeLanguageLeft = left, ChangeLanguageRight = right, LanguageText = name }],
        });
        Assert.Equal(["<", "English", ">", "Upgrade"], _player.Texts());

        _player.Click(right);
        Assert.Equal(["<", "Deutsch", ">", "Ausbauen"], _player.Texts());
        Assert.Equal("Krieg", hidden.Text);

        _player.Click(left);
        _player.Click(left);
        Assert.Equal(["<", "Français", ">", "Améliorer"], _player.Texts());
    }

    public void Dispose()
    {
        _player.Dispose();
        _folder.Delete(recursive: true);
    }

    private void Write(string name, string json) => File.WriteAllText(Path.Combine(_folder.FullName, name + ".json"), json);
}
