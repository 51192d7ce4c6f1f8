using Drovane.Run.Combat;

namespace Drovane.Run.Arena;

/// <summary>Outlines everybody in the colour of their side. In rooms without one, registering does nothing.</summary>
public sealed class AuraMaskRenderer : Component
{
    private const float MinionShare = 0.65f;

    private readonly List<CharacterAura> _auras = [];

    public static AuraMaskRenderer? Instance { get; private set; }

    [Authored("The player's side.", Required = true)] public AuraProfile PlayerProfile { get; init; } = null!;
    [Authored("The opponent's side.", Required = true)] public AuraProfile EnemyProfile { get; init; } = null!;
    [Authored("The light behind a hero.", Required = true)] public Picture Halo { get; init; } = null!;

    public void Register(DrovaneCharacter hero, bool isEnemy) =>
        Register(hero.Object, isEnemy, 1f, Halo.Copy<Picture>(hero.Object));

    /// <summary>A pet or an ally.</summary>
    public static void RegisterCharacter(DrovaneCharacter? character)
    {
        if (character is not null)
            RegisterSpawn(character.Object, character);
    }

    /// <summary>A thing that fights for its owner.</summary>
    public static void RegisterSpawn(SceneObject spawn, DrovaneCharacter? owner) =>
        Instance?.Register(spawn, owner is { IsHostileToPlayer: true }, MinionShare, null);

    protected override void OnEnabled() => Instance = this;

    // Pooled helpers outlast the room.
    protected override void OnDisabled()
    {
        foreach (var aura in _auras)
            aura.OrNull()?.TakeOff();
        _auras.Clear();
        if (Instance == this)
            Instance = null;
    }

    private void Register(SceneObject owner, bool isEnemy, float share, Picture? halo)
    {
        var aura = owner.Get<CharacterAura>() ?? owner.Add<CharacterAura>();
        if (!_auras.Contains(aura))
            _auras.Add(aura);
        aura.Init(isEnemy ? EnemyProfile : PlayerProfile, share, halo);
    }
}
