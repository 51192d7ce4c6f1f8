namespace Drovane.Screens.MainMenu;

/// <summary>On a sign beside a list: it is seen until the list has been moved to its end.</summary>
public sealed class ScrollsOn : Component
{
    private const float AtEnd = 0.02f;

    [Authored("The list.", Required = true)] public Scroll? List { get; init; }

    protected override void OnUpdate(float seconds) => Get<Widget>()!.Alpha = List!.Offset > AtEnd ? 1f : 0f;
}
