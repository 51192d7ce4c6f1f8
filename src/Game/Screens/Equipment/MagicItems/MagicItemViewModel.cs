using Drovane.Model;
using Drovane.Model.Progression;

namespace Drovane.Screens.Equipment;

/// <summary>A magic item that the player holds: what the template MagicItemCell shows.</summary>
public sealed record MagicItemViewModel(CurrencyType CurrencyType, int Amount)
{
    /// <summary>Kits by kind and rarity, then what is for heroes and pets.</summary>
    public static IReadOnlyList<CurrencyType> All { get; } =
    [
        .. Enum.GetValues<CurrencyType>().Where(static type => MagicItemHelpers.GetRarity(type) >= 0),
        CurrencyType.MagicItemRecruitment, CurrencyType.MagicItemGymPass, CurrencyType.MagicItemGymSuperPass,
        CurrencyType.MagicItemRecruitmentPets, CurrencyType.MagicItemGymPassPets, CurrencyType.MagicItemGymSuperPassPets,
    ];

    public Sprite? Icon => AssetRepositoryConverters.GetIcon(MagicItemHelpers.GetIconString(CurrencyType));
    public string Name => MagicItemHelpers.GetName(CurrencyType);

    public string Usage =>
        Texts.Get("Popup.MagicItem.Usage." + MagicItemHelpers.GetIdWithoutRarity(CurrencyType),
            MagicItemHelpers.GetRarityText(CurrencyType));

    public static List<MagicItemViewModel> GetOwned(Func<CurrencyType, bool> isShown) =>
    [
        .. All.Select(static type => new MagicItemViewModel(type, S.PlayerModel.CurrencyInventory.GetAmount(type)))
            .Where(cell => cell.Amount > 0 && isShown(cell.CurrencyType)),
    ];

    /// <summary>Says what it is for, and leads on only if there is something to choose.</summary>
    public void OnClick()
    {
        var choice = new MagicItemSelectTargetViewModel(CurrencyType);
        var picture = MagicItemHelpers.GetIconString(CurrencyType);
        if (choice.Targets.Count > 0)
            NotificationViewHelpers.OpenGenericNotTranslated(Name, Usage, Texts.Get("Button.Use"),
                () => S.ViewManager.Open<MagicItemSelectTargetView>(choice), picture: picture);
        else
            NotificationViewHelpers.OpenGenericNotTranslated(Name, $"{Usage}<br>{Texts.Get("Popup.MagicItem.NoItemsFound")}",
                Texts.Get("Button.Ok"), picture: picture);
    }
}

/// <summary>The magic items above a list of heroes or pets, as one row of it.</summary>
public sealed class MagicItemShelf(Func<CurrencyType, bool> isShown)
{
    public List<MagicItemViewModel> Items => MagicItemViewModel.GetOwned(isShown);
}
