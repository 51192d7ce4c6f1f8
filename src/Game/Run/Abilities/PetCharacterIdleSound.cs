using Drovane.Kit;

namespace Drovane.Run.Abilities;

/// <summary>Makes itself heard now and then.</summary>
public partial class PetCharacterIdleSound : CharacterAbility
{
    public void PlayIdleSoundNow() => Audio.Play($"PetIdle{Character.Object.Name}");
}
