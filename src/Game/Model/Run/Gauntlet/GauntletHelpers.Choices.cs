using Drovane.Model.Progression;

namespace Drovane.Model.Run;

// The heroes, pets and equipment offered between rooms.
public static partial class GauntletHelpers
{
    private const int ChoicesOnOffer = 3;
    private const string LowTier = "B";
    private const string MiddleTier = "A";
    private const string HighTier = "S";

    private static readonly GauntletSlotType[] AllSlotTypes = Enum.GetValues<GauntletSlotType>();

    /// <summary>For testers: the next offer is this alone.</summary>
    public static GauntletChoiceModel? ForcedNextChoice { get; set; }

    public static bool IsNewSlotRoom(int roomNumber) => roomNumber is 0 or 3 or 6 or 13 or 16 or 23 or 26 or 33;

    public static bool IsUpgradeRoom(int roomNumber) => roomNumber is 10 or 20 or 30 or 36;

    /// <summary>The offer comes once the boss has fallen.</summary>
    public static bool IsBossUpgradeRoom(int roomNumber) => roomNumber is 10 or 20 or 30;

    public static bool IsActualAngelRoom(int roomNumber) => roomNumber is 9 or 19 or 29 or 39;

    public static bool IsEquipmentSlot(GauntletSlotType slotType) => slotType < GauntletSlotType.Hero;

    /// <summary>True when there is something to choose in this room.</summary>
    public static bool EnsurePendingChoicesForRoom(CoreGameModel run, int roomNumber)
    {
        if (!IsGauntletEvent(run))
            return false;

        var gauntlet = run.GauntletRunModel!;
        if (gauntlet.HasPendingChoices)
            return gauntlet.PendingChoiceRoomNumber == roomNumber;
        if ((!IsNewSlotRoom(roomNumber) && !IsUpgradeRoom(roomNumber)) || BuildChoices(run, roomNumber) is not { Count: > 0 } choices)
            return false;

        gauntlet.PendingChoiceRoomNumber = roomNumber;
        gauntlet.PendingChoices = choices;
        gauntlet.RerollsUsed = 0;
        return true;
    }

    /// <summary>Draws an offer for the room. Nothing is stored.</summary>
    public static List<GauntletChoiceModel> BuildChoices(CoreGameModel run, int roomNumber)
    {
        if (ForcedNextChoice is { } forced)
        {
            ForcedNextChoice = null;
            return [forced];
        }

        var draw = new ChoiceDraw(run.Random);
        return IsUpgradeRoom(roomNumber) ? BuildUpgradeChoices(run, draw) : BuildNewSlotChoices(run, draw, roomNumber);
    }

    // A weapon first, armour soon, then whatever is missing.
    private static List<GauntletChoiceModel> BuildNewSlotChoices(CoreGameModel run, ChoiceDraw draw, int roomNumber)
    {
        var missing = AllSlotTypes.Where(type => run.GauntletRunModel!.GetSlot(type) is null).ToList();
        List<GauntletSlotType> slotTypes = roomNumber switch
        {
            // After a restart the weapon is there already.
            0 => missing.FindAll(type => type == GauntletSlotType.Weapon),
            6 when missing.Contains(GauntletSlotType.Armor) => [GauntletSlotType.Armor],
            _ => missing,
        };
        draw.Shuffle(slotTypes);

        List<GauntletChoiceModel> choices = [];
        for (var before = -1; choices.Count < ChoicesOnOffer && choices.Count > before;)
        {
            before = choices.Count;
            foreach (var slotType in slotTypes)
                if (choices.Count < ChoicesOnOffer && draw.CreateChoice(slotType, LowTier) is { } choice)
                    choices.Add(choice);
        }

        if (roomNumber == 3)
            OfferArmor(choices, draw);
        return choices;
    }

    private static void OfferArmor(List<GauntletChoiceModel> choices, ChoiceDraw draw)
    {
        if (choices.Count == 0 || choices.Exists(choice => choice.SlotType == GauntletSlotType.Armor)
            || draw.CreateChoice(GauntletSlotType.Armor, LowTier) is not { } armor)
            return;

        // A hero is too good an offer to lose.
        if (choices[0].SlotType == GauntletSlotType.Hero && choices.Count > 1)
            choices[1] = choices[0];
        choices[0] = armor;
    }

    private static List<GauntletChoiceModel> BuildUpgradeChoices(CoreGameModel run, ChoiceDraw draw)
    {
        var upgrades = run.GauntletRunModel!.Slots.Select(slot => (slot.SlotType, Tier: GetNextTier(slot.SlotType, slot.Tier)))
            .Where(upgrade => upgrade.Tier is not null).ToList();
        draw.Shuffle(upgrades);
        List<GauntletChoiceModel> choices = [];
        foreach (var (slotType, tier) in upgrades)
            if (choices.Count < ChoicesOnOffer && draw.CreateChoice(slotType, tier!) is { } choice)
                choices.Add(choice);
        return choices;
    }

    private static string? GetNextTier(GauntletSlotType slotType, string? tier) => tier?.ToUpperInvariant() switch
    {
        LowTier => IsEquipmentSlot(slotType) ? HighTier : MiddleTier,
        MiddleTier when !IsEquipmentSlot(slotType) => HighTier,
        _ => null,
    };

    /// <summary>Draws items that were not offered yet.</summary>
    private sealed class ChoiceDraw(Random random)
    {
        private readonly HashSet<string> _used = [];

        public GauntletChoiceModel? CreateChoice(GauntletSlotType slotType, string tier)
        {
            var ids = GetCandidateIds(slotType, tier).Where(id => id != "" && !_used.Contains(id)).ToList();
            if (ids.Count == 0)
                return null;

            var id = ids[random.Next(ids.Count)];
            _used.Add(id);
            return new GauntletChoiceModel { SlotType = slotType, ItemId = id, SkinId = DrawSkin(id), Tier = tier };
        }

        public void Shuffle<T>(List<T> list)
        {
            for (var i = list.Count - 1; i > 0; i--)
            {
                var other = random.Next(i + 1);
                (list[i], list[other]) = (list[other], list[i]);
            }
        }

        // The default look is as likely as any other.
        private string? DrawSkin(string ownerId)
        {
            var skins = S.GameData.Skins.Where(row => row.Owner == ownerId).Select(row => row.Id).Distinct().ToList();
            return random.Next(skins.Count + 1) is > 0 and var drawn ? skins[drawn - 1] : null;
        }

        private static IEnumerable<string> GetCandidateIds(GauntletSlotType slotType, string tier) => slotType switch
        {
            GauntletSlotType.Hero => S.GameData.Characters.Where(row => row.Id != PlaceholderCharacterId
                && MatchesTier(row.Tier, tier)).Select(row => row.Id),
            GauntletSlotType.Pet => S.GameData.PetCharacters.Where(row => MatchesTier(row.Tier, tier)).Select(row => row.Id),
            GauntletSlotType.GearLeft => GetEquipment(EquipmentType.GearLeft, tier) is { Count: > 0 } left
                ? left
                : GetEquipment(EquipmentType.Gear, tier),
            GauntletSlotType.GearRight => GetEquipment(EquipmentType.GearRight, tier) is { Count: > 0 } right
                ? right
                : GetEquipment(EquipmentType.Gear, tier),
            _ => GetEquipment(GetSlotEquipmentType(slotType), tier),
        };

        private static List<string> GetEquipment(EquipmentType type, string tier) =>
            S.GameData.Equipments.Where(row => row.Type == type && MatchesTier(row.Tier, tier)).Select(row => row.Id).ToList();

        private static bool MatchesTier(string itemTier, string tier) =>
            itemTier.Equals(tier, StringComparison.OrdinalIgnoreCase) || (itemTier == "" && tier == LowTier);
    }
}
