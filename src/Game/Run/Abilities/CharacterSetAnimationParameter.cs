using Drovane.Kit;

namespace Drovane.Run.Abilities;

/// <summary>Tells its animator one number, always the same.</summary>
public sealed class CharacterSetAnimationParameter : CharacterAbility
{
    [Authored("What the animator calls it.", Required = true)] public string ParameterName { get; init; } = "";

    [Authored("The number.")] public float Value { get; init; }

    protected internal override void UpdateAnimator() => Animator?.SetFloat(ParameterName, Value);
}
