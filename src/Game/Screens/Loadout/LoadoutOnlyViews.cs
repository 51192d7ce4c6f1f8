using Drovane.Screens.Heroes;
using Drovane.Screens.Pets;

namespace Drovane.Screens.Loadout;

/// <summary>The page of one hero or pet, without tags: where a reward leads.</summary>
public abstract class LoadoutOnlyViewModel(CollectionViewModel page, bool showStars) : ViewModelBase
{
    public CollectionViewModel Page { get; } = page;
    public bool ShowStars { get; } = showStars;
}

public sealed class LoadoutOnlyCharactersViewModel(string characterId, bool showStars = false)
    : LoadoutOnlyViewModel(new CharacterItemDetailsViewModel(characterId), showStars);

public sealed class LoadoutOnlyPetsViewModel(string petId, bool isStarUpAction)
    : LoadoutOnlyViewModel(new PetsViewModel(petId, isStarUpAction), isStarUpAction);

public abstract class LoadoutOnlyView<TView, TPage> : PageFrame<LoadoutOnlyViewModel>
    where TView : CollectionView<TPage> where TPage : CollectionViewModel
{
    // In a frame of its own, as tabs do it: not while the views are being put in order.
    protected override void OnLateUpdate(float seconds)
    {
        base.OnLateUpdate(seconds);
        if (!IsOpen || IsClosing || Context is not { } model
            || (model.Page.View is { IsOpen: true } page && page.GetContext() == model.Page))
            return;

        var opened = OpenPage<TView>(model.Page);
        if (model.ShowStars)
            opened?.SelectStarsTab();
    }
}

public sealed class LoadoutOnlyCharactersView : LoadoutOnlyView<CharacterItemDetailsView, CharacterItemDetailsViewModel>
{
    public override string? OverrideTitle => Texts.Get("Popup.Characters.Title");
}

public sealed class LoadoutOnlyPetsView : LoadoutOnlyView<PetsView, PetsViewModel>
{
    public override string? OverrideTitle => Texts.Get("Buttons.Pets");
}
