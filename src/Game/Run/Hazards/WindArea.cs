using Drovane.Kit;
using Drovane.Run.Combat;

namespace Drovane.Run.Hazards;

/// <summary>Blows whoever is in its area along, shots too.</summary>
public sealed class WindArea : Component
{
    private readonly List<SceneObject> _inside = [];

    [Authored("Units a second for somebody on foot, along its own right axis.")] public float Force { get; set; } = 4f;

    [Authored("How much more shots feel it.")] public float ForceOnShots { get; init; } = 2f;

    [Authored("Staff on foot stands firm in it, and so do those who hang in their place.")] public bool SparesRooted { get; init; }

    protected override void OnTouchBegin(Collider other)
    {
        var o = other.GetAbove<Controller>()?.Object ?? other.GetAbove<ProjectileBase>()?.Object;
        if (o is not null && !_inside.Contains(o) && !(SparesRooted && IsRooted(o)))
            _inside.Add(o);
    }

    protected override void OnTouchEnd(Collider other)
    {
        if ((other.GetAbove<Controller>()?.Object ?? other.GetAbove<ProjectileBase>()?.Object) is { } o)
            _inside.Remove(o);
    }

    protected override void OnUpdate(float seconds)
    {
        var wind = Object.Right * (Force * MathF.Sign(Object.Scale.X));
        for (var i = _inside.Count - 1; i >= 0; i--)
        {
            if (_inside[i].Get<Controller>() is { } controller)
                controller.AddAdditionalForce(wind);
            else
                _inside[i].Position += wind * (ForceOnShots * seconds);
        }
    }

    private static bool IsRooted(SceneObject o) =>
        o.Get<DrovaneCharacter>() is { CharacterType: CharacterType.AI } staff && staff.FindAbility<FlyAbility>() is not { FlySpeed: > 0f };
}
