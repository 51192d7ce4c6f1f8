namespace Drovane.Screens.Shop;

/// <summary>On the stand of a chest, which wobbles while the pointer or the focus is there.</summary>
public sealed class ShopChestWobble : Component
{
    [Authored("Has the clip of one wobble.", Required = true)] public ClipPlayer? Wobble { get; init; }

    protected override void OnUpdate(float seconds)
    {
        if (!Wobble!.IsPlaying && Get<Widget>() is { } stand && Ui.IsAttended(stand))
            Wobble.Play();
    }
}
