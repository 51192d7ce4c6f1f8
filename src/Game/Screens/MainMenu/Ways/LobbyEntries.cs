using Drovane.Model.Features;
using Drovane.Model.Progression;
using Drovane.Screens.Loadout;
using Drovane.Screens.Pets;
using Drovane.Screens.Upgrades;

namespace Drovane.Screens.MainMenu;

/// <summary>The column on the left: what the player owns and improves.</summary>
public static class LobbyEntries
{
    public static IReadOnlyList<LobbyWay> All { get; } =
    [
        new("Heroes", "Glyphs/Helmet")
        {
            IsOwn = true,
            Sheet = static () => DustSheetText.AtLevel("Characters", "MainMenu.Locked.Heroes{Level}"),
            Feature = "Characters",
            Open = static () => LoadoutView.Open(LoadoutView.CharactersTabIndex),
            Count = static () => S.PlayerModel.CharactersModel.GetNumberCharacterUnlockableAndStarUpgradable(),
            Dot = static () => S.PlayerModel.CharactersModel.CurrentCharacter is { CanLearnNewSkill: true },
            Improves = static () =>
                S.PlayerModel.CharactersModel.CurrentCharacter is { CanUpgradeOrPromoteWithSoftNoCurrencyExchange: true },
        },
        new("Gear", "Glyphs/Gown")
        {
            IsOwn = true,
            Sheet = static () => new(Texts.Get("MainMenu.Sheet.FirstGear"), Texts.Get("MainMenu.Locked.Loadout"),
                FeatureSwitch.GetLevelFeatureUnlocksAt("Equipment")),
            Feature = "Equipment",
            When = static () => S.PlayerModel.CanDropEquipment(),
            Open = static () => LoadoutView.Open(LoadoutView.EquipmentTabIndex),
            Count = FuseEquipmentItemsModelHelpers.GetNumberFusesAvailable,
            Dot = static () => EquipmentNewNotification,
            Improves = static () => S.PlayerModel.EquipmentModel.GetNumberEquipmentUpgradable() > 0,
        },
        new("Pets", "Glyphs/Paw")
        {
            IsOwn = true,
            Sheet = static () => DustSheetText.AtLevel("Pets", "MainMenu.Locked.Pets{Level}"),
            Feature = "Pets",
            Open = static () => LoadoutView.Open(LoadoutView.PetsTabIndex),
            Dot = PetViewHelpers.IsPetUnlockOrStarUpgradeAvailable,
            Improves = PetViewHelpers.IsPetUpgradeOrNewSkillAvailableForCurrentlySelectedPet,
        },
        new("Upgrades", "Glyphs/Hammer")
        {
            IsOwn = true,
            Sheet = static () => DustSheetText.AtLevel("Upgrades", "MainMenu.Locked.Upgrades{Level}"),
            Feature = "Upgrades",
            Open = static () => S.ViewManager.Open<UpgradesView>(new UpgradesViewModel()),
            Dot = static () => S.PlayerModel.UpgradesModel.ShowBoostNotification || ShowKeepsakesNotification,
            Improves = static () => S.PlayerModel.UpgradesModel.CanUpgradeWithSoft,
        },
        new("Guild", "Glyphs/Shield")
        {
            Sheet = static () => DustSheetText.AtLevel("Guilds", "MainMenu.Locked.Guilds{Level}"),
            Feature = "Guilds",
            Open = static () => Guilds.GuildHelpers.OpenWithNameAsync().WrapErrors(),
            Dot = static () => Guilds.GuildNews.IsSomethingWaiting,
            NeedsServer = true,
        },
        new("Shop", "Glyphs/Chest")
        {
            Sheet = static () => DustSheetText.AtLevel("Shop", "MainMenu.Locked.Shop{Level}"),
            Feature = "Shop",
            EndsToday = true,
            Count = static () => S.PlayerModel.ShopModel.GetNumberFreeItems(shopType: "Shop"),
            Open = static () => Shop.ShopScreens.OpenMain(),
        },
    ];

    /// <summary>New gear comes first: as long as some waits, nothing asks for coins. Under its sheet it waits for nobody.</summary>
    private static bool EquipmentNewNotification => FeatureSwitch.IsUnlocked("Equipment") && S.PlayerModel.CanDropEquipment()
        && (S.PlayerModel.NewItemsModel.HasNewItems(EquipmentModel.NewItemsType) || S.PlayerModel.EquipmentModel.CanEquipEmpty());

    private static bool ShowKeepsakesNotification =>
        FeatureSwitch.IsUnlocked("Keepsakes") && S.PlayerModel.KeepsakesModel.CanUpgradeOrUnlockAnyKeepsake;
}
