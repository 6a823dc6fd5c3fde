using System.Numerics;
using Client.Shell;
using Client.Widgets;
using Client;
using Engine.Objects;
using Engine.Widgets;
using Foundation.Values;
using Game.Economy.Shops;

namespace Samples.Widgets;

/// <summary>What the screens of the game are made of, each part in each of its states.</summary>
public static class ShellPages
{
    private static readonly Picture France = new("flags/fr");

    /// <summary>A sheet with all that can happen to a row to buy.</summary>
    public static SceneObject Sheet()
    {
        var sheet = new Sheet
        {
            Body = new Column
            {
                Gap = 12,
                Children =
                [
                    new SectionHead { Title = "Working", Sum = "2 factories<color=#66707F> · </color><color=#5FC38F>+3.5 / s</color>" },
                    Row("Vineyards", "Food", "icons/grapes", Offer.For(321), "+0.2 / s", 4, 5),
                    Row("Uranium Mine", "Uranium", "icons/nuclear-plant", Offer.For(3400), "+0.3 / s", 3, 5),
                    Row("Steelworks", "Steel", "icons/metal-bar", Offer.Highest, "", 15, 15),
                    Row("Aircraft Works", "Titanium", "icons/commercial-airplane", Offer.SoldOut("New in 0:41"), ""),
                    Row("Rangers", "17 power each", "icons/binoculars", Offer.Locked("Needs military level 4"), ""),
                    Hire(),
                    new Row { Gap = 40, Children = [Track("Capacity", 3, 528, isSecond: false), Track("Speed", 2, 330, isSecond: true)] },
                ],
            },
        };
        sheet.Flag.Picture = France;
        sheet.Flag.Active = true;
        sheet.TitleText.Text = "France";
        sheet.AboutText.Text =
            "Your home country<color=#66707F> · </color>67.1 M people<color=#66707F> · </color><color=#5FC38F>+7.7 / s</color>";
        foreach (var tab in new[]
        {
            Terms.Overview,
            Terms.Production,
            Terms.Trade,
            Terms.Science,
            Terms.Finances,
            Terms.Army,
            Terms.Influence,
        })
            sheet.AddTab(tab, () => { });

        sheet.OpenTab(sheet.Tabs[1]);
        return new Canvas { Children = [sheet] };
    }

    /// <summary>The card of a pop-up over a darkened map.</summary>
    public static SceneObject PopUp()
    {
        var card = new PopUpCard
        {
            Picture = new Picture("titles/netherlands_country"),
            Answers =
            [
                new Button { Caption = "Not this time", Note = "Nothing changes", Look = ButtonLook.Answer },
                new Button { Caption = "Help · 1.9k$", Note = "Relation +12", Look = ButtonLook.BestAnswer },
            ],
        };
        card.TitleText.Text = "The Leaking Dike";
        card.SentenceText.Text = "Somebody has had a finger in it since Tuesday. He would like to be relieved, preferably by a pump.";
        return new Canvas
        {
            Children = [new Box { Style = new BoxStyle { Fill = Theme.Sea, Radius = 0 } }, new Box { Style = BoxStyles.Veil }, card],
        };
    }

    /// <summary>The small cards that stand on the map.</summary>
    public static SceneObject Cards()
    {
        var card = new PointingCard
        {
            Children =
            [
                new Column
                {
                    Gap = 18,
                    Children =
                    [
                        new Row
                        {
                            Gap = 14,
                            Children =
                            [
                                new Flag { Picture = new Picture("flags/it"), Width = 60, Height = 45 },
                                Names("Italy", "Independent · 62.1 M people"),
                            ],
                        },
                        new Grid
                        {
                            Columns = 3,
                            Children =
                            [
                                new Fact { Caption = "Relation", Value = "+12", About = "neutral" },
                                new Fact { Caption = "Army", Value = "2.9k", About = "yours 4.2k" },
                                new Fact { Caption = "Income", Value = "7.1$", About = "per second" },
                            ],
                        },
                        new StatBar { Caption = "Follow your faith", Value = "18 %", Share = 0.18f, Colour = Colour.Parse("#7F95EA") },
                        new Row
                        {
                            Gap = 12,
                            Children =
                            [
                                new Button { Caption = "Visit", Look = ButtonLook.Primary, Grow = 1.45f },
                                new Button { Caption = "Attack", Icon = new Picture("icons/crossed-swords"), Grow = 1 },
                            ],
                        },
                    ],
                },
            ],
            Components = [new Pointed()],
        };

        var cards = new CardQueue();
        cards.Add(new Panel { Width = 380, Children = [Names("Mission is done", "Japan · 420$ · 12 steel")] });

        var warning = new NoticeCard { IsAlarm = true };
        warning.IconImage.Picture = new Picture("icons/crossed-swords");
        warning.TitleText.Text = "Germany prepares to attack Belgium";
        warning.AboutText.Text = "Attack expected in 00:41";
        var mission = new NoticeCard();
        mission.IconImage.Picture = new Picture("icons/compass");
        mission.TitleText.Text = "Exploring Japan";
        mission.AboutText.Text = "00:48";
        (mission.Bar.Active, mission.Bar.Value) = (true, 0.7f);

        return new Canvas
        {
            Children =
            [
                new Box { Style = new BoxStyle { Fill = Colour.Parse("#2B4A66"), Radius = 0 } },
                cards,
                card,
                new Column { Anchors = Anchors.TopRight, Offset = new Vector2(-24, -100), Gap = 14, Children = [mission, warning] },
            ],
        };
    }

    private static Column Names(string name, string about) =>
        new() { Children = [new Label { Text = name, Style = Text.Heading }, new Label { Text = about, Style = Text.Small }] };

    private static PurchaseRow Row(string name, string about, string icon, Offer offer, string gain, int level = 0, int most = 0)
    {
        var row = new PurchaseRow();
        row.IconImage.Picture = new Picture(icon);
        (row.NameText.Text, row.AboutText.Text, row.GainText.Text) = (name, about, gain);
        row.ShowLevel(level, most);
        row.Button.Purchase = new Sample(_ => offer);
        return row;
    }

    private static PurchaseRow Hire()
    {
        var row = Row("Militia", "2.5 power each", "icons/brodie-helmet", default, "+148");
        row.Button.Verb = "Hire";
        row.Button.Purchase = new Sample(count => Offer.For(count * 4.4));
        return row;
    }

    private static UpgradeTrack Track(string name, int level, double price, bool isSecond)
    {
        var track = new UpgradeTrack { Grow = 1 };
        track.NameText.Text = name;
        (track.Steps.Level, track.Steps.Most, track.GainText.Text) = (level, 5, "+0.2 / s");
        (track.Button.IsSecond, track.Button.Purchase) = (isSecond, new Sample(_ => Offer.For(price)));
        return track;
    }

    private sealed class Sample(Func<int, Offer> look) : IPurchase
    {
        public double Purse => 2940;

        public Offer Look(int count) => look(count);

        public void Buy(int count)
        {
        }
    }

    private sealed class Pointed : Component
    {
        protected override void WhenStarted() => ((PointingCard)Owner).PointAt(new Vector2(300, 480), new Vector2(420, 620));
    }
}
