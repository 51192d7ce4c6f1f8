namespace Drovane.Run.Abilities;

/// <summary>A poodle by day. Both drawings have the same parts.</summary>
public sealed class WerewolfCharacterSwitchModel : Component
{
    private Sprite? _normal;

    [Authored("Whose drawing changes.", Required = true)] public Figure Figure { get; init; } = null!;

    [Authored("How it looks when it is angry.", Required = true)] public Sprite BerserkArt { get; init; } = null!;

    public void SwitchToNormal() => Figure.Art = _normal;

    public void SwitchToBerserk() => Figure.Art = BerserkArt;

    protected override void OnCreated() => _normal = Figure.Art;
}
