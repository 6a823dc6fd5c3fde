/*
 * Checks the chapters as one unbroken chain in time, then the dated events against the start of
 * that chain. Check reads both content files and passes the first chapter's start to CheckEvents,
 * so the chapters need to be in order and there must be at least one.
 */
using Game.Configuration.Checks;
using Game.Texts;
using Game.World.Effects;

namespace Game.Events.Story;

/// <summary>Checks the chapters and the dated events.</summary>
public sealed class StoryCheck : ContentCheck
{
    protected override string FileName => "JSON/StorylineConfig.json";

    protected override void Check()
    {
        var chapters = Content.Read<StorylineConfigData>(FileName).Chapters;
        RequireUnique(chapters.Select(chapter => chapter.Key));
        for (var i = 0; i < chapters.Count; i++)
        {
            var chapter = chapters[i];
            // Only the year numbers count: 1900 to 1901 passes, two dates within 1900 don't.
            Require(chapter.StartTime.Year < chapter.EndTime.Year, chapter.Key, "has to last a year at least");
            // The first chapter has none before it, and testing i first avoids the index -1. Gaps
            // and overlaps both fail.
            Require(i == 0 || chapter.StartTime == chapters[i - 1].EndTime, chapter.Key, "has to begin when the chapter before ends");
            RequireText(chapter.Key, $"{LocCategory.STORYLINE}/{chapter.Key}_name");
            RequirePicture(chapter.Key);

            // A chapter may come without a benefit, and then needs no texts or picture for one.
            if (chapter.Benefit is { } benefit)
            {
                RequireTexts(LocCategory.BENEFITS, benefit.Key);
                RequireText(benefit.Key, $"{LocCategory.BENEFITS}/{benefit.Key}_note");
                RequirePicture(benefit.Key);
                Require(
                    benefit.Effects.TrueForAll(effect => effect is TimedModificatorsEffectData),
                    benefit.Key,
                    "can only bring effects that last for a time");
            }
        }

        CheckEvents(Content.Read<TimedEventData>("JSON/TimedEvents.json"), chapters[0].StartTime);
    }

    private void CheckEvents(TimedEventData data, DateTime start)
    {
        RequireUnique(data.TimedEvents.Select(happening => happening.Key));
        Require(data.DefaultCycleDays > 0, nameof(data.DefaultCycleDays), "has to be above 0");

        foreach (var happening in data.TimedEvents)
        {
            var income = happening.Income;
            // The start itself is refused too: an event has to come later than the first chapter's
            // beginning.
            Require(happening.TriggerDate > start, happening.Key, "happens before the game begins");
            // The absolute value puts the same limit on gains and losses, and 0 fails as well.
            Require(
                Math.Abs(income.MoneyEffect) is > 0 and <= EventIncome.MostMoney,
                happening.Key,
                $"needs money of {EventIncome.MostMoney} at most, given or taken");
            // The product is negative only for opposite signs: 100 money with -5 of a resource
            // gives -500 and fails, -100 with -5 gives 500 and passes. No resource effect gives 0,
            // which passes.
            Require(
                income.ResourceEffect * income.MoneyEffect >= 0,
                happening.Key,
                "can't give money and take a resource, or the other way round");
            RequireTexts(LocCategory.TIMED_EVENTS, happening.Key);
            RequirePicture(happening.Key);

            // An empty key means that only money is involved, so there is no resource to look up.
            if (income.ResourceKey.Length > 0)
                RequireResource(happening.Key, income.ResourceKey);
        }
    }
}
