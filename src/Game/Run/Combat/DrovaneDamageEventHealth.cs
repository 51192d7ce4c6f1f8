namespace Drovane.Run.Combat;

/// <summary>In a race for damage the boss never weakens: only what it takes counts.</summary>
public sealed class DrovaneDamageEventHealth : Health
{
    protected override void OnCurrentHealthChange(int previousHealth)
    {
        if (Get<DrovaneCharacter>() is { IsEnemy: true, IsBoss: true }
            && Maybe.PlayerModel?.LiveEventsModel.PlayedEventData is { Category: "DamageEvent" })
            CurrentHealth = MaximumHealth;
    }
}
