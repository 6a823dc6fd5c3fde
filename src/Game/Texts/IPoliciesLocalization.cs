namespace Game.Texts;

/// <summary>The texts of policies.</summary>
public interface IPoliciesLocalization
{
    string? GetPolicyName(string policyKey);

    string? GetPolicyDescription(string policyKey);

    string? GetPolicyReport(string policyKey);
}
