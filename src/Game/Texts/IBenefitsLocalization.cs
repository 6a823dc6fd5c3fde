namespace Game.Texts;

/// <summary>The texts of benefits.</summary>
public interface IBenefitsLocalization
{
    string? GetBenefitName(string benefitKey);

    string? GetBenefitDescription(string benefitKey);
}
