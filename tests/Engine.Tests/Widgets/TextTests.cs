using Engine.Widgets;
using Engine.Widgets.Texts;
using Foundation.Values;
using SkiaSharp;

namespace Engine.Tests.Widgets;

public class TextTests
{
    private const string News = "Sweden prepares to attack Ireland and takes what it finds";

    [Fact]
    public void A_text_breaks_between_words_and_ends_in_dots_where_its_room_ends()
    {
        using var free = TextLayout.Create(News, Text.Body, TextBox.Free);
        using var wrapped = TextLayout.Create(News, Text.Body, new TextBox(200));
        using var cut = TextLayout.Create(News, Text.Body, new TextBox(200, 2));
        using var line = TextLayout.Create(News, Text.Body, new TextBox(200, 1));

        Assert.Equal(1, free.LineCount);
        Assert.InRange(wrapped.LineCount, 3, 4);
        Assert.False(wrapped.IsCut);
        Assert.Equal((2, true), (cut.LineCount, cut.IsCut));
        Assert.Equal((1, true), (line.LineCount, line.IsCut));
        Assert.All([wrapped.Width, cut.Width, line.Width], width => Assert.InRange(width, 100, 200));
    }

    [Fact]
    public void A_last_word_without_room_takes_others_along()
    {
        using var free = TextLayout.Create(News, Text.Body, TextBox.Free);
        using var wrapped = TextLayout.Create(News, Text.Body, new TextBox(free.Width - 1));

        Assert.Equal(2, wrapped.LineCount);
        Assert.InRange(wrapped.Width / free.Width, 0.5, 0.8);
    }

    [Fact]
    public void A_text_fits_into_a_box_of_its_own_width()
    {
        using var free = TextLayout.Create(News, Text.Strong, TextBox.Free);
        using var same = TextLayout.Create(News, Text.Strong, new TextBox(free.Width, 1));

        Assert.False(same.IsCut);
        Assert.Equal(free.Width, same.Width);
    }

    [Fact]
    public void Counting_numbers_keep_their_width() =>
        Assert.Equal(WidthOf("1 111.17k"), WidthOf("8 048.62k"), 0.01f);

    [Fact]
    public void Marks_change_the_look_and_anything_else_in_brackets_is_text()
    {
        Assert.Equal(WidthOf("48"), WidthOf("<color=#E8B54A>48</color>"), 0.01f);
        Assert.Equal(WidthOf("48.") + WidthOf("62k$") * 0.7f, WidthOf("48.<size=70%>62k$"), 0.05f);
        Assert.True(WidthOf("<b>France</b>") > WidthOf("France"));
        Assert.True(WidthOf("a <c> b") > WidthOf("a  b"));
        Assert.True(WidthOf("2 < 3") > WidthOf("2 3"));
    }

    [Fact]
    public void A_dot_between_two_things_goes_where_a_line_ends()
    {
        using var wrapped = TextLayout.Create("France · Spain", Text.Body, new TextBox(WidthOf("France")));

        Assert.Equal((2, WidthOf("France")), (wrapped.LineCount, wrapped.Width));
        Assert.True(WidthOf("France · Spain") > WidthOf("France Spain"));
        Assert.True(WidthOf(" · ") > 0);
    }

    [Fact]
    public void A_line_may_break_at_a_space_of_its_own_colour()
    {
        const string text = "Independent<color=#66707F> · </color>Angola<color=#66707F> </color>9 M people";
        for (var room = 60; room < 400; room += 10)
            TextLayout.Create(text, Text.Body, new TextBox(room)).Dispose();
    }

    [Fact]
    public void What_a_player_typed_is_shown_as_it_stands()
    {
        const string name = "<b>Gaul</b> <3";
        var label = new Label { Text = $"<b>Delete {name.AsTyped()}?</b>" };

        Assert.Equal($"Delete {name}?", label.VisibleText);
        Assert.True(WidthOf("<b>".AsTyped()) > WidthOf("b"));
    }

    [Theory]
    [InlineData("Österreich, Ελλάδα, Україна, Łódź, Việt Nam", false)]
    [InlineData("المملكة العربية السعودية", true)]
    [InlineData("ישראל", true)]
    [InlineData("日本 中国 한국 भारत ประเทศไทย საქართველო Հայաստան বাংলাদেশ தமிழ்", false)]
    public void Every_script_is_drawn_without_the_fonts_of_the_machine(string countries, bool fromRight)
    {
        using var layout = TextLayout.Create(countries, Text.Title, TextBox.Free);
        Assert.Equal(fromRight, layout.IsRightToLeft);
        Assert.Equal(Text.Title.Size * Text.Title.LineHeight, layout.Height, 0.01f);

        foreach (var word in countries.Split(' '))
            Assert.True(Ink(word) > 20, word);
    }

    /// <summary>How much more is drawn than for a letter that no font has.</summary>
    private static int Ink(string text)
    {
        using var picture = new SKBitmap(400, 60);
        using var canvas = new SKCanvas(picture);
        using var layout = TextLayout.Create(text, Text.Title, TextBox.Free);
        layout.Draw(canvas, 2, 2, new TextInk(Colour.White));
        return picture.Pixels.Count(pixel => pixel.Alpha > 128);
    }

    private static float WidthOf(string text)
    {
        using var layout = TextLayout.Create(text, Text.Body, TextBox.Free);
        return layout.Width;
    }
}
