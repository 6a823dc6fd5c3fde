using System.Numerics;
using Client.Views;
using Client.Views.Facts;
using Engine.Display;
using Engine.Widgets;
using Engine.Widgets.Texts;
using Foundation.Values;
using Game.Diplomacy;
using Game.World.Countries;
using SkiaSharp;

namespace Client.Screens.Country;

/// <summary>How a country likes the player, and what that brings him, step by step.</summary>
public sealed class DiplomacyInfoView : Row
{
    private static readonly TextStyle Quiet = Text.Button with { Colour = Theme.Muted };

    private static readonly Fact<IGameCountryData, IReadOnlyList<RelationStep>?> Steps = new(
        "DiplomacyInfoView", StepsOf, News.Relations | News.Owners);
    private static readonly Fact<RelationStep, string?> StepName = new(
        "DiplomacyInfoItemName", (world, step) => world.Texts.GetDiplomacyText(step.Tier.BenefitKey + "_name"));
    private static readonly Fact<RelationStep, string?> Note = new(
        "DiplomacyInfoItemNote", (world, step) => world.Texts.GetDiplomacyText(step.Tier.BenefitKey + "_note"));
    private static readonly Fact<RelationStep, Picture?> Icon = new(
        "DiplomacyInfoItemIcon", (world, step) => world.Pictures.Find(step.Tier.BenefitKey));
    private static readonly Figure<RelationStep> Threshold = new(
        "DiplomacyInfoItemThreshold", (_, step) => step.Tier.Threshold, Figures.Whole);
    private static readonly Fact<RelationStep, Colour?> Colour = new(
        "DiplomacyInfoItemColor", (_, step) => step.IsReached || step.IsNext ? Theme.Bright : null);
    private static readonly Fact<RelationStep, Colour?> ThresholdColour = new(
        "DiplomacyInfoItemThresholdColor", (_, step) => step.IsReached ? RelationMark.Pale : step.IsNext ? Theme.Bright : null);

    /// <summary>trade +15, war -25</summary>
    private static readonly Fact<IGameCountryData, string?> Reasons = new("DiplomacyInfoReasons", ReasonsOf, News.Relations | News.Owners);

    /// <param name="country">Whose diplomacy it is.</param>
    public DiplomacyInfoView(CountryView country)
    {
        (Height, Padding) = (216, new Edges(24, 0));
        Children =
        [
            new Column
            {
                Width = 196,
                Children =
                [
                    new Label { Term = Terms.Relation, Style = Text.Muted },
                    country.Show(CountryFacts.Relation, new Label { Style = Text.BigFigure with { Size = 62, LineHeight = 1.06f } }),
                    country.Show(CountryFacts.RelationName, new Label { Style = Text.Strong, Colour = RelationMark.Pale }),
                    country.Show(Reasons, new Label { Style = Text.Small, Lines = 3, Margin = new Edges(0, 6, 0, 0) }),
                ],
            },
            country.ShowEach(Steps, new Row { Grow = 1, Across = Alignment.Start }, ComposeStep),
        ];
    }

    private static Column ComposeStep(FactsView<RelationStep> step)
    {
        var mark = new RelationMark();
        step.Follow(new Fact<RelationStep, RelationStep?>("", (_, all) => all), now => mark.Step = now);
        step.Show(Icon, mark.IconImage);
        var name = step.Show(StepName, new Label { Style = Quiet, Align = TextAlign.Middle, Margin = new Edges(0, 8, 0, 0) });
        var threshold = step.Show(Threshold, new Label { Style = Quiet, Align = TextAlign.Middle, Margin = new Edges(0, 0, 0, 8) });
        var note = step.Show(Note, new Label { Style = Text.Small, Align = TextAlign.Middle });
        return new Column
        {
            // All steps are as wide as the others, whatever they say.
            Width = 1,
            Grow = 1,
            Children = [step.Tint(ThresholdColour, threshold), mark, step.Tint(Colour, name), note],
        };
    }

    private static string? ReasonsOf(WorldSources world, IGameCountryData country) =>
        country.BaseOwnerKey is { } people && world.Relations?.GetPlayersRelationsData(people)?.GetReasons(world.Me.Key) is { Count: > 0 } reasons
            ? string.Join(", ", reasons.OrderByDescending(reason => Math.Abs(reason.Points)).Select(reason =>
                $"{world.Say("RELATION/cause_" + reason.Cause.ToString().ToLowerInvariant())}\u00A0{Figures.SignedInText(reason.Points)}"))
            : null;

    private static IReadOnlyList<RelationStep>? StepsOf(WorldSources world, IGameCountryData country)
    {
        if (world.RelationBenefits is not { } benefits || country.BaseOwnerKey is not { } people
            || CountryFacts.Relation.Read(world, country) is not { } relation)
            return null;

        List<RelationTier> tiers =
        [
            .. benefits.GetActiveBenefits(people, world.Me.Key),
            .. benefits.GetInactiveBenefits(people, world.Me.Key),
            new RelationTier { BenefitKey = "relation_benefit_ally", Threshold = world.Diplomacy.GetPointsToVassalize() },
        ];
        return
        [
            .. tiers.Select((tier, i) =>
                new RelationStep(tier, tiers.ElementAtOrDefault(i - 1)?.Threshold ?? 0, tiers.ElementAtOrDefault(i + 1)?.Threshold, relation)),
        ];
    }
}

/// <summary>A step of good relations, and where the relation stands beside it.</summary>
/// <param name="Before">Where the step below it begins.</param>
/// <param name="After">Where the step above it begins, if there is one.</param>
public sealed record RelationStep(RelationTier Tier, float Before, float? After, double Relation)
{
    public bool IsReached => Relation >= Tier.Threshold;

    public bool IsNext => !IsReached && Relation >= Before;
}

/// <summary>The sign of a step in its ring, on the line that the relation fills.</summary>
public sealed class RelationMark : Widget
{
    public static readonly Colour Pale = Colour.Parse("#A9B9F6");

    private const float Ring = 54;
    private const float Line = 4;

    private static readonly Colour Filled = Colour.Parse("#7F95EA");
    private static readonly Colour Disc = Colour.Parse("#5D74C9");

    public RelationMark() => (Height, Children) = (Ring, [IconImage]);

    public Image IconImage { get; } = new() { Width = 30, Height = 30, Anchors = Anchors.Centre };

    public RelationStep? Step
    {
        get;
        set
        {
            field = value;
            IconImage.Tint = value is { IsReached: true } ? Colour.White : value is { IsNext: true } ? Theme.Bright : Theme.Faint;
            Redraw();
        }
    }

    protected override void Paint(Painter painter)
    {
        if (Step is not { } step)
            return;

        var (middle, top) = (Size / 2, (Size.Y - Line) / 2);
        var canvas = painter.Canvas;

        // Half of the way from the step below, and half of the way to the step above.
        var end = step.After == null ? middle.X : Size.X;
        canvas.DrawRect(SKRect.Create(0, top, end, Line), Brushes.Fill(Theme.Edge));
        canvas.DrawRect(SKRect.Create(0, top, middle.X * Half(step, step.Before, step.Tier.Threshold, from: 0.5f), Line), Brushes.Fill(Filled));
        if (step.After is { } after)
            canvas.DrawRect(SKRect.Create(middle.X, top, middle.X * Half(step, step.Tier.Threshold, after, from: 0), Line), Brushes.Fill(Filled));

        canvas.DrawCircle(middle.X, middle.Y, Ring / 2, Brushes.Fill(step.IsReached ? Disc : Theme.Raised));
        canvas.DrawCircle(middle.X, middle.Y, Ring / 2 - 1, Brushes.Line(step.IsReached ? Pale : step.IsNext ? Theme.Bright : Theme.Edge, 2));
    }

    /// <returns>How much of one half of the way between two steps is filled, from 0 to 1.</returns>
    private static float Half(RelationStep step, float below, float above, float from) =>
        Math.Clamp((((float)step.Relation - below) / (above - below) - from) * 2, 0, 1);
}
