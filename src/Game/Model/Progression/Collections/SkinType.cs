namespace Drovane.Model.Progression.Collections;

/// <summary>What wears a skin.</summary>
public enum SkinType
{
    Character = 0,
    Weapon = 1,
}
