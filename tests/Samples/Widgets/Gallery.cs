using Engine.Input;
using Engine.Objects;
using Engine.Widgets;
using Engine.Widgets.Texts;
using Foundation.Values;
using Toolbox.Widgets;

namespace Samples.Widgets;

/// <summary>Every widget in every state, to see at a glance whether they belong to the same game.</summary>
/// <param name="pointer">Plays the mouse that hovers and presses.</param>
public sealed class Gallery(Pointer pointer)
{
    private static readonly Picture France = new("flags/fr");
    private static readonly Picture Factory = new("icons/factory");

    public SceneObject Controls() => Page(
        Group("Buttons", [.. Enum.GetValues<ControlState>().Select(Buttons)]),
        Group("Signs",
            States(state => In(state, new Button { Icon = Factory, Look = ButtonLook.Tile })),
            States(state => In(state, new Button { Icon = Factory, Look = ButtonLook.Round }))),
        Group("Switches and sliders",
            States(state => In(state, new Switch { Caption = state.ToString(), IsOn = state is ControlState.Selected })),
            States(state => In(state, new Slider { Width = 180, Value = 0.4f })),
            States(state => In(state, new TextField
            {
                Width = 180,
                Hint = state.ToString(),
                Text = state is ControlState.Normal ? "" : "Marianne",
            })),
            States(state => In(state, new DropDown
            {
                Width = 180,
                Options = [new DropDownOption("France", France)],
                Value = state is ControlState.Normal ? -1 : 0,
            }))));

    public SceneObject Numbers()
    {
        var pie = new PieChart
        {
            Width = 200,
            Height = 200,
            Children = [new Label { Anchors = Anchors.Centre, Text = "62 %", Style = Text.Heading }],
        };
        pie.SetSlice("France", 0.62f, Theme.Info);
        pie.SetSlice("Spain", 0.2f, Theme.Gold);
        pie.SetSlice("Free", 0.18f, Theme.Faint);

        var badged = new Button { Icon = new Picture("icons/cargo-ship"), Look = ButtonLook.Tile };
        badged.Add(new Badge { Text = "2" });
        var busy = new Button { Icon = new Picture("icons/tied-scroll"), Look = ButtonLook.Tile };
        busy.Add(new Badge { Text = "128", Colour = Theme.Info });

        return Page(
            Group("Progress",
                new ProgressBar { Width = 320, Value = 0.62f },
                new ProgressBar { Width = 320, Value = 0.01f, Colour = Theme.Good },
                new ProgressBar { Width = 320, Value = 1, Colour = Theme.Bad, Thickness = 14 },
                new Row
                {
                    Gap = Theme.Gap,
                    Children =
                    [
                        new RoundProgress { Value = 0.25f, Colour = Theme.Good },
                        new RoundProgress { Value = 0.7f, Width = 72, Height = 72, Children = [Sign("icons/rocket", 30, Theme.Gold)] },
                        badged,
                        busy,
                    ],
                }),
            Group("Charts", pie),
            Group("Pictures",
                new Row
                {
                    Gap = Theme.Gap,
                    Children =
                    [
                        .. "fr de jp br gb us za in".Split(' ').Select(key => new Flag { Picture = new Picture("flags/" + key) }),
                        new Flag { Picture = new Picture("flags/es"), Width = 120, Height = 90 },
                    ],
                },
                new Row
                {
                    Gap = Theme.Gap,
                    Children =
                    [
                        Sign("icons/battle-tank", 24, Theme.Pale),
                        Sign("icons/battle-tank", 48, Theme.Gold),
                        Sign("icons/battle-tank", 96, Theme.Bad),
                        new Image { Picture = Factory, Width = 64, Height = 64, Tint = Theme.Good, Fill = 0.6f, FillWay = FillWay.Up },
                        new Image { Picture = Factory, Width = 64, Height = 64, Fill = 0.7f, FillWay = FillWay.Round },
                        Lit(new Glow(), Glow.Strength, 0.9f),
                        Lit(new Shine(), Shine.Way, 0.5f),
                        new Image
                        {
                            Picture = Factory,
                            Width = 64,
                            Height = 64,
                            Components = [new UIGradientEffect { Direction = Direction.Vertical, Color1 = Theme.Gold, Color2 = Theme.Bad }],
                        },
                    ],
                }));
    }

    public SceneObject Words() => Page(
        Group("Texts",
            new Label { Text = "Meridian", Style = Text.Logo },
            new Label { Text = "Production", Style = Text.Title },
            new Label { Text = "A new chapter", Style = Text.Heading },
            new Label { Text = "48.<size=70%>62k$", Style = Text.Figure, Colour = Theme.Gold },
            new Label { Text = "New game", Style = Text.Menu },
            new Label { Text = "Sweden prepares to attack", Style = Text.Strong },
            new Label { Text = "8<color=#94A3B8> / 10", Style = Text.Body },
            new Label { Text = "5 countries · 6 buildings working", Style = Text.Muted },
            new Label { Text = "14 Mar 2031 · saved 12 minutes ago", Style = Text.Small },
            new Label { Text = "Explorations", Style = Text.Caption }),
        Group("Breaking",
            new Label
            {
                Width = 420,
                Lines = 0,
                Text =
                    "The <b>faith of Egypt</b> now reaches <color=#E8B54A>42 %</color> of Sudan. <i>Temples</i> grow in every town "
                        + "along the river.",
            },
            new Label
            {
                Width = 420,
                Lines = 2,
                Style = Text.Muted,
                Text = "A long report that has no more room than two lines, so that it ends in dots as soon as the second one is full.",
            },
            new Label { Width = 420, Text = "One line that is much too long for the place that it was given here" },
            new Label { Width = 420, Align = TextAlign.End, Text = "At the end" },
            new Label
            {
                Text = "Meridian",
                Style = Text.Title,
                Components =
                [
                    new UIGradientEffect { GradientStyle = GradientStyle.Split, Color1 = Theme.Gold, Color2 = Theme.Bad },
                ],
            },
            new Label { Text = "POLAND", Style = Text.Title with { Spacing = 0.04f }, Outline = Colour.Black.WithOpacity(0.7f) }),
        Group("Scripts",
            new Label { Text = "Österreich · Ελλάδα · Україна" },
            new Label { Text = "日本 · 中国 · 대한민국" },
            new Label { Text = "भारत · বাংলাদেশ · ประเทศไทย" },
            new Label { Width = 420, Text = "المملكة العربية السعودية" },
            new Label { Width = 420, Text = "ישראל ו־Egypt" }));

    public SceneObject Surfaces()
    {
        var dropDown = new DropDown
        {
            Width = 320,
            Value = 2,
            Options =
            [
                .. "France fr|Germany de|Spain es|Portugal pt|Belgium be|Morocco ma|Italy it|Japan jp|Brazil br|India in".Split('|')
                    .Select(country => country.Split(' '))
                    .Select(country => new DropDownOption(country[0], new Picture("flags/" + country[1]))),
            ],
        };

        return Page(
            Group("Surfaces",
                Surface("Panel", BoxStyles.Panel),
                Surface("Offer", BoxStyles.Offer),
                Surface("Alarm", BoxStyles.Alarm),
                Surface("Card", BoxStyles.Card),
                Surface("Well", BoxStyles.Well)),
            Group("Drop-down", dropDown));
    }

    public SceneObject PopUp() => new PopUpFrame
    {
        Title = "Liberate Ireland?",
        Content =
        [
            new Label
            {
                Width = 520,
                Lines = 0,
                Style = Text.Muted,
                Text = "Your soldiers come home, and the Irish will remember it for a long time.",
            },
            new Row
            {
                Gap = Theme.Gap,
                Along = Alignment.End,
                Children = [new Button { Caption = "Not now" }, new Button { Caption = "Liberate", Look = ButtonLook.Primary }],
            },
        ],
    };

    private static Canvas Page(params Widget[] groups) => new()
    {
        Children =
        [
            new Box { Style = new BoxStyle { Fill = Theme.Sea, Radius = 0, EdgeWidth = 0 } },
            new Row { Padding = 40, Gap = 40, Wraps = true, Across = Alignment.Start, Children = [.. groups] },
        ],
    };

    private static Panel Group(string name, params Widget[] content) => new()
    {
        Children =
        [
            new Column { Gap = 18, Across = Alignment.Start, Children = [new Label { Text = name, Style = Text.Caption }, .. content] },
        ],
    };

    private static Row States(Func<ControlState, Widget> make) => new()
    {
        Gap = 18,
        Children = [.. Enum.GetValues<ControlState>().Select(make)],
    };

    private static Image Sign(string name, float size, Colour colour) =>
        new() { Picture = new Picture(name), Width = size, Height = size, Tint = colour };

    private static Image Lit(PictureEffect effect, string number, float value)
    {
        effect.SetNumber(number, value);
        return new Image { Picture = Factory, Width = 64, Height = 64, Tint = Theme.Gold, Effect = effect };
    }

    private static Box Surface(string name, BoxStyle style) => new()
    {
        Style = style,
        Width = 320,
        Padding = Theme.Gap,
        Children = [new Label { Text = name, Style = Text.Strong }],
    };

    private Row Buttons(ControlState state) => new()
    {
        Gap = 18,
        Children =
        [
            In(state, new Button { Caption = "Upgrade · 1.24k$", Look = ButtonLook.Primary }),
            In(state, new Button { Caption = "Religion", Icon = new Picture("icons/bank") }),
            In(state, new Button { Caption = "Delete", Look = ButtonLook.Danger }),
            In(state, new Button { Caption = "New game", Icon = new Picture("icons/world"), Look = ButtonLook.Menu }),
            In(state, new Button { Caption = "Military", Look = ButtonLook.Tab }),
            In(state, new Button { Caption = "More", Look = ButtonLook.Plain }),
            new Label { Text = state.ToString(), Style = Text.Small },
        ],
    };

    private T In<T>(ControlState state, T control)
        where T : Control
    {
        control.Interactable = state != ControlState.Disabled;
        control.IsSelected = state == ControlState.Selected;

        // Only widgets in a scene can be hovered.
        control.Add(new Touched(pointer, state));
        return control;
    }

    private sealed class Touched(Pointer pointer, ControlState state) : Component
    {
        protected override void WhenStarted()
        {
            if (state is ControlState.Hovered or ControlState.Pressed)
                ((Control)Owner).PointerEntered(pointer);
            if (state is ControlState.Pressed)
                ((Control)Owner).Pressed(pointer);
        }
    }
}
