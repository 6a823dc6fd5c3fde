namespace Game.Diplomacy;

/// <summary>What good relations bring to the player.</summary>
public interface IDiplomaticRelationsBenefitsService
{
    void Init();
}
