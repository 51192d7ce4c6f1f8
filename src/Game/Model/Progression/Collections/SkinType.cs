namespace Drovane.Model.Progression;

/// <summary>What wears a skin.</summary>
public enum SkinType
{
    Character = 0,
    Weapon = 1,
}
