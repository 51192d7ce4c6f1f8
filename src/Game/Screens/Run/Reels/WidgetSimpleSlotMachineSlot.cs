namespace Drovane.Screens.Run;

/// <summary>One place on a reel.</summary>
public sealed class WidgetSimpleSlotMachineSlot : Component
{
    private SceneObject? _instance;

    [Authored("Shows the picture.", Required = true)] public Image? Icon { get; init; }
    [Authored("The ground of most pictures.")] public Widget? NormalBg { get; init; }
    [Authored("That of heroes' own tricks.")] public Widget? HeroBg { get; init; }

    public int IconIndex { get; private set; } = -1;

    /// <summary>Which row of the strip it shows.</summary>
    internal int Row { get; set; } = int.MinValue;

    internal Action<int>? Clicked { get; set; }

    internal void Forget() => Row = int.MinValue;

    internal void Show(int index, Sprite? icon, bool isHero)
    {
        Show(index, null);
        Icon!.Sprite = icon;
        if (NormalBg is not null)
            NormalBg.Visible = !isHero;
        if (HeroBg is not null)
            HeroBg.Visible = isHero;
    }

    internal void Show(int index, SceneObject? instance)
    {
        IconIndex = index;
        _instance?.Destroy();
        _instance = instance;
        Icon!.Visible = instance is null;
    }

    protected override void OnClick(PointerEvent e) => Clicked?.Invoke(IconIndex);
}
