namespace Drovane.Screens.Run;

/// <summary>What reels are filled with.</summary>
internal interface IReelContent
{
    int Count { get; }

    void Show(WidgetSimpleSlotMachineSlot slot, int index);
}

internal sealed class ReelIcons(IReadOnlyList<Sprite?> icons, IReadOnlyList<bool>? isHero) : IReelContent
{
    public int Count => icons.Count;

    public void Show(WidgetSimpleSlotMachineSlot slot, int index) =>
        slot.Show(index, icons[index], isHero is not null && index < isHero.Count && isHero[index]);
}

internal sealed class ReelObjects(IReadOnlyList<SceneObject> templates) : IReelContent
{
    public int Count => templates.Count;

    // A copied view shows what the one it was made from shows.
    public void Show(WidgetSimpleSlotMachineSlot slot, int index)
    {
        var copy = templates[index].Copy(slot.Object);
        if (templates[index].Get<IViewBase>() is { } source && copy.Get<IViewBase>() is { } view)
        {
            view.Init();
            ((IModelView)view).SetContext(source.GetContext());
        }
        slot.Show(index, copy);
    }
}
