using Drovane.Screens.TopBar;

namespace Drovane.Screens.Catalogue;

public sealed class CatalogueView : ViewBase<CatalogueViewModel>
{
    [Authored] public ItemList? Entries { get; init; }

    public override bool NeedInitTopMenuBar => true;

    public void OnTabChanged()
    {
        if (GetBelow<Tabs>()!.SelectedIndex is >= 0 and var index && index != Context!.TabIndex)
            Context.ChangeViewByIndex(index);
    }

    public void ResetScrollPosition()
    {
        UpdateBindings();
        Entries?.Rewind();
    }

    protected override void SetupTopMenuBar(MenuTopBarViewModel model)
    {
        model.HideOptionsButton = true;
        model.ShowTitle = model.ShowEnergyBar = false;
    }
}
