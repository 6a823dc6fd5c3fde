using Game.Configuration.Checks;
using Game.Configuration.Keys;
using Game.Texts;

namespace Game.Events.Policies;

/// <summary>Checks the policies.</summary>
public sealed class PoliciesCheck : ContentCheck
{
    protected override string FileName => "JSON/Policies.json";

    protected override void Check()
    {
        var cards = Content.Read<PoliciesSettingsData>(FileName).PoliciesCardsInfo;
        RequireUnique(cards.Select(card => card.Key));
        foreach (var card in cards)
        {
            RequireTexts(LocCategory.POLICIES, card.Key);
            RequirePicture(card.Key);
        }

        foreach (var key in PolicyKeys.WithReport)
        {
            RequireKnown(key, key, cards.Select(card => card.Key), FileName);
            RequireText(key, $"{LocCategory.POLICIES}/{key}_report");
        }
    }
}
