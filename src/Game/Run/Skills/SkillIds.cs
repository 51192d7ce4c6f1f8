namespace Drovane.Run.Skills;

/// <summary>The active skills, as skill trees name them.</summary>
public static class SkillIds
{
    public const string Shield = "Shield";
    public const string BlastShot = "BlastShot";
    public const string SniperShot = "SniperShot";
    public const string Decoy = "Decoy";
    public const string SuppressiveFire = "SuppressiveFire";
    public const string Rampage = "Rampage";
    public const string Fortune = "Fortune";
    public const string Heartsteal = "Heartsteal";
    public const string Delirium = "Delirium";

    public static IReadOnlyList<string> All { get; } =
        [Shield, BlastShot, SniperShot, Decoy, SuppressiveFire, Rampage, Fortune, Heartsteal, Delirium];
}
