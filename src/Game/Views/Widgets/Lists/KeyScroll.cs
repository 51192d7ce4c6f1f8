namespace Drovane.Views;

/// <summary>Up and Down move a page that has no controls for the focus to follow.</summary>
public sealed class KeyScroll : Component
{
    private Scroll _page = null!;

    [Authored("Units a second.")] public float Speed { get; init; } = 700f;

    protected override void OnCreated() => _page = Require<Scroll>();

    protected override void OnUpdate(float seconds)
    {
        var way = (Input.IsDown("Down") ? 1 : 0) - (Input.IsDown("Up") ? 1 : 0);
        if (way != 0 && Ui.CanReach(_page))
            _page.Offset += way * Speed * Time.RealDelta;
    }
}
