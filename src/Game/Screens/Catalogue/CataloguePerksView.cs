using Drovane.Screens.TopBar;

namespace Drovane.Screens.Catalogue;

/// <summary>Every perk of the game, to read about.</summary>
public sealed class CataloguePerksView : ViewBase<CataloguePerksViewModel>
{
    [Authored] public ItemList? Perks { get; init; }

    public override bool NeedInitTopMenuBar => true;

    public override void SetContext(object? context)
    {
        base.SetContext(context);
        Perks!.Offset = 1f;
    }

    public void OnTabSelectionChanged(int index)
    {
        Context?.SetTabIndex(index);
        UpdateBindings();
        Perks!.Offset = 1f;
    }

    protected override void SetupTopMenuBar(MenuTopBarViewModel model) => (model.ShowTitle, model.HideOptionsButton) = (true, true);
}
