using Drovane.Run.Combat;

namespace Drovane.Run.Rooms;

/// <summary>Spares slow computers some of the looks.</summary>
public sealed class LowQualityBehaviour : Component
{
    [Authored("What it spares.")] public AwakeBehaviour Behaviour { get; init; }
    [Authored("Times its size.")] public Vector2 ScaleMultiplier { get; init; } = Vector2.One;

    protected override void OnCreated()
    {
        if (Maybe.PlayerPrefs is not { } prefs || !prefs.GetBool("SettingsLowGraphicsQuality"))
            return;

        switch (Behaviour)
        {
            case AwakeBehaviour.DeleteChildren:
                foreach (var child in Object.Children.ToArray())
                    child.Destroy();
                break;
            case AwakeBehaviour.RemoveDeathEffectFromHealth:
                if (Get<Health>() is { } health)
                    health.DeathEffect = null;
                break;
            case AwakeBehaviour.DeleteSelf:
                Object.Destroy();
                break;
            case AwakeBehaviour.Scale:
                Object.LocalScale *= ScaleMultiplier;
                break;
        }
    }
}
