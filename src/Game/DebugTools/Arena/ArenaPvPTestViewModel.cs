using Drovane.Data;
using Drovane.Model;
using Drovane.Model.Commands;
using Drovane.Model.LiveOps;
using Drovane.Model.Progression;
using Drovane.Model.Run;
using Drovane.Screens.Heroes;
using Drovane.Screens.MainMenu;
using Drovane.Screens.Shop;
using Drovane.Social;

namespace Drovane.DebugTools;

/// <summary>A match against the player's own set-up, carried by any hero. It counts for nothing.</summary>
public sealed class ArenaPvPTestViewModel : ViewModelBase
{
    private static readonly EquipmentType[] MirroredEquipmentSlots =
        [EquipmentType.Weapon, EquipmentType.Armor, EquipmentType.GearLeft, EquipmentType.GearRight, EquipmentType.Gloves,
            EquipmentType.Boots];

    private readonly Dictionary<string, BorrowedCharacter> _opponentsByCharacterId = [];

    public ArenaPvPTestViewModel()
    {
        var (player, skins) = (S.PlayerModel, S.PlayerModel.SkinsModel);
        var equipment = CreateMirroredEquipmentModel();
        var pet = player.PetCharactersModel.Get(player.EquipmentModel.GetEquippedPet());
        foreach (var (order, row) in S.GameData.Characters.Index())
        {
            var hero = CreateMirroredCharacterItemModel(row, player.CharactersModel.Get(PlayerCharacterId));
            var mirror = _opponentsByCharacterId[row.Id] = BorrowedCharacter.CreateArenaMirror(
                hero, skins.GetCharacterSkin(row.Id), pet, skins.GetCharacterSkin(pet?.Id), equipment, skins.GetCurrentWeaponSkin());
            CharacterItemViewModels.Add(new(row.Id, hero.Stars, hero.Level, mirror.Character?.Skin)
            {
                CollectionOrder = order,
                Picked = cell => UpdateCharacter(cell.Id),
            });
        }
        UpdateCharacter(_opponentsByCharacterId.ContainsKey(PlayerCharacterId) ? PlayerCharacterId
            : S.GameData.Characters.FirstOrDefault()?.Id);
    }

    public string PlayerCharacterId { get; } = S.PlayerModel.CurrentCharacter;

    public List<CharacterItemWithInfoNoButtonViewModel> CharacterItemViewModels { get; } = [];

    public BorrowedCharacter? SelectedOpponent { get; private set; }

    public string OpponentName { get; private set; } = "";

    public List<StatLineViewModel> Stats { get; private set; } = [];

    public PerkFacts? Perk { get; private set; }

    public void UpdateCharacter(string? id)
    {
        if (id is null || id == SelectedOpponent?.CharacterId || !_opponentsByCharacterId.TryGetValue(id, out var mirror))
            return;

        SelectedOpponent = mirror;
        foreach (var cell in CharacterItemViewModels)
            cell.IsShown = cell.Id == id;
        var card = new CharacterItemViewModel(id);
        mirror.CreateModels();
        card.RebuildStatsForBorrowedCharacter(mirror);
        OpponentName = card.Name;
        Stats = card.GetStats();
        Perk = PerkFacts.Of(card);
    }

    public void OnPlay()
    {
        if (SelectedOpponent is null || ArenaPvPLeague.Current is not { LiveEventModel: not null, LiveEventData: { } row })
            return;

        S.ModelCommandManager.Execute(new AddArenaPvPDevAttemptsCommand(row.Id, 1), updateUiBinders: false);
        var result = S.ModelCommandManager.Execute(new StartCoreGameCommand(row.WorldId, launchedFrom: ArenaPvPTestView.Origin)
        {
            LiveEventId = row.Id,
            ArenaPvPCharacterOpponent = SelectedOpponent,
        });
        // Taken back also when no match begins, or each refusal would leave an attempt behind.
        S.ModelCommandManager.Execute(new DecreaseLiveEventAttemptCommand(row.Id), updateUiBinders: false);
        if (result == ModelCommandErrorType.NotEnoughCurrency)
            ShopScreens.OpenRecharge(CurrencyType.Energy, outOfCurrency: true);
        if (result != ModelCommandErrorType.Ok)
            return;

        ArenaPvPTestView.Register();
        View?.Close();
        MainMenuView.OnGameCoreStart(S.PlayerModel.CurrentWorld, StartCoreGameCommand.GetEnergyToStart(row.WorldId)).WrapErrors();
    }

    private static EquipmentModel CreateMirroredEquipmentModel()
    {
        var mirror = new EquipmentModel(MirroredEquipmentSlots);
        foreach (var (slot, type) in MirroredEquipmentSlots.Index())
        {
            if (S.PlayerModel.EquipmentModel.GetEquippedItem(type) is not { } item)
                continue;

            mirror.EquipmentItems.Add(new EquipmentItemModel(slot + 1, item.Id, item.Rarity) { Level = item.Level });
            mirror.Equip(slot + 1, slot);
        }
        return mirror;
    }

    private static CharacterItemModel CreateMirroredCharacterItemModel(CharacterData row, CharacterItemModel? own)
    {
        var tree = new SkillTreeModel(row.SkillTreeId);
        if (own?.SkillTreeModel is { } learned)
            tree.Learned = [.. learned.Learned];
        return new() { Id = row.Id, Level = own?.Level ?? 1, Stars = own?.Stars ?? 0, SkillTreeModel = tree };
    }
}
