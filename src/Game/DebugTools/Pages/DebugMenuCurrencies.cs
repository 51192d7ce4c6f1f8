/*
 * Sets currencies to given amounts and moves the shop's timers. Single entries name a currency and
 * often an amount in their attribute, and SetCurrencyValue turns the pair into a
 * SetCurrencyDebugCommand. The bulk entries keep their currencies as names in space-separated
 * strings, which SetEach splits, parses and sends through the same method one by one.
 * AdvanceShopTimers stands apart and runs two commands whose order matters.
 */
using Drovane.Model;
using Drovane.Model.LiveOps;
using static Drovane.DebugTools.DebugPage;

namespace Drovane.DebugTools;

/// <summary>Sets what is in the purses.</summary>
public static class DebugMenuCurrencies
{
    /// <summary>
    /// Shared by Plenty and ZeroAll, which append it to their own names. The text before it must
    /// therefore end in a space, and each word must be the exact name of a CurrencyType member.
    /// EKeyBlack is not among them; ZeroAll names it separately.
    /// </summary>
    private const string CastleKeys = "EKeyFire EKeyIce EKeyLife EKeyMagic EKeyMetal EKeyPoison EKeyVoid EKeyLightning";

    /// <summary>
    /// Each row pairs several currency names with one amount, and rows are applied from top to
    /// bottom. "Soft Hard" with 999,999 becomes two calls of SetCurrencyValue. A currency named in
    /// two rows would end with the amount of the later one.
    /// </summary>
    private static readonly (string Currencies, int Amount)[] Plenty =
    [
        ("Soft Hard", 999_999), ("Energy Gambit", 100), ("Revival", 5), ("KeyWood KeyGold KeySummon " + CastleKeys, 2),
        ("KeyHero KeyCrate KeyPet", 15), ("FreePerkReRoll CharacterRevive", 1), ("Skin Ring", 10_000), ("TowerPoints", 20_000),
            ("PiggyBank", 40),
    ];

    /// <summary>
    /// Entries that give only a currency leave the amount to be supplied when they are run. The
    /// fixed amounts are separate from those in Plenty: Hard gets 9,999,999 from its own entry but
    /// 999,999 from the common one, and Energy gets 999,999 here but 100 there.
    /// </summary>
    [DebugMenu("Currencies/Soft/Zero", CurrencyType.Soft, 0, AutoHierarchyGoUp = true)]
    [DebugMenu("Currencies/Soft/Max out", CurrencyType.Soft, 999999, AutoHierarchyGoUp = true)]
    [DebugMenu("Currencies/Soft/Set", CurrencyType.Soft, AutoHierarchyGoUp = true)]
    [DebugMenu("Currencies/Hard/Zero", CurrencyType.Hard, 0, AutoHierarchyGoUp = true)]
    [DebugMenu("Currencies/Hard/Max out", CurrencyType.Hard, 9999999, AutoHierarchyGoUp = true)]
    [DebugMenu("Currencies/Hard/Set", CurrencyType.Hard, AutoHierarchyGoUp = true)]
    [DebugMenu("Currencies/Energy/Zero", CurrencyType.Energy, 0)]
    [DebugMenu("Currencies/Energy/Max out", CurrencyType.Energy, 999999)]
    [DebugMenu("Currencies/Energy/Set", CurrencyType.Energy, AutoHierarchyGoUp = true)]
    [DebugMenu("Currencies/Damage Chip/Set", CurrencyType.DamageChip, AutoHierarchyGoUp = true)]
    [DebugMenu("Currencies/Keys/Key Wood/Zero", CurrencyType.KeyWood, 0)]
    [DebugMenu("Currencies/Keys/Key Wood/Set", CurrencyType.KeyWood, AutoHierarchyGoUp = true)]
    [DebugMenu("Currencies/Keys/Key Gold/Zero", CurrencyType.KeyGold, 0)]
    [DebugMenu("Currencies/Keys/Key Gold/Set", CurrencyType.KeyGold, AutoHierarchyGoUp = true)]
    [DebugMenu("Currencies/Keys/Key Hero/Zero", CurrencyType.KeyHero, 0)]
    [DebugMenu("Currencies/Keys/Key Hero/Set", CurrencyType.KeyHero, AutoHierarchyGoUp = true)]
    [DebugMenu("Currencies/Keys/Key Summon/Zero", CurrencyType.KeySummon, 0)]
    [DebugMenu("Currencies/Keys/Key Summon/Set", CurrencyType.KeySummon, AutoHierarchyGoUp = true)]
    [DebugMenu("Currencies/Keys/Key Pet/Zero", CurrencyType.KeyPet, 0)]
    [DebugMenu("Currencies/Keys/Key Pet/Set", CurrencyType.KeyPet, AutoHierarchyGoUp = true)]
    [DebugMenu("Currencies/Keys/Key Pet Summon/Zero", CurrencyType.KeyPetSummon, 0)]
    [DebugMenu("Currencies/Keys/Key Pet Summon/Set", CurrencyType.KeyPetSummon, AutoHierarchyGoUp = true)]
    [DebugMenu("Currencies/Keys/Key Crate/Zero", CurrencyType.KeyCrate, 0)]
    [DebugMenu("Currencies/Keys/Key Crate/Set", CurrencyType.KeyCrate, AutoHierarchyGoUp = true)]
    [DebugMenu("Currencies/Keys/Keepsakes/Set", CurrencyType.KeyKeepsakes)]
    [DebugMenu("Currencies/Mastery Points/Max out", CurrencyType.MasteryPoint, 150, AutoHierarchyGoUp = true)]
    [DebugMenu("Currencies/Mastery Points/Set", CurrencyType.MasteryPoint, AutoHierarchyGoUp = true)]
    [DebugMenu("Currencies/Piggy Bank/Set", CurrencyType.PiggyBank, AutoHierarchyGoUp = true)]
    [DebugMenu("Currencies/Shovels/Set", CurrencyType.Shovel, AutoHierarchyGoUp = true)]
    [DebugMenu("Currencies/Arena Chips/Zero", CurrencyType.ArenaChip, 0)]
    [DebugMenu("Currencies/Arena Chips/Set", CurrencyType.ArenaChip, AutoHierarchyGoUp = true)]
    [DebugMenu("Currencies/Guild Coins/Zero", CurrencyType.GuildCoin, 0)]
    [DebugMenu("Currencies/Guild Coins/Set", CurrencyType.GuildCoin, AutoHierarchyGoUp = true)]
    [DebugMenu("Currencies/Gambit/Zero", CurrencyType.Gambit, 0)]
    [DebugMenu("Currencies/Gambit/Set", CurrencyType.Gambit, AutoHierarchyGoUp = true)]
    [DebugMenu("Currencies/Buttons/Set", CurrencyType.Skin, AutoHierarchyGoUp = true)]
    [DebugMenu("Currencies/EventFreeRecharge/Set", CurrencyType.EventFreeRecharge, AutoHierarchyGoUp = true)]
    [DebugMenu("Currencies/Wheel tickets/Max", CurrencyType.LuckyWheel, 10, AutoHierarchyGoUp = true)]
    [DebugMenu("Progression/Characters/Set to 10 Rings", CurrencyType.Ring, 10)]
    [DebugMenu("Progression/Characters/Set to 10000 Rings", CurrencyType.Ring, 10000)]
    public static void SetCurrencyValue(CurrencyType currency, int amount) => Execute(new SetCurrencyDebugCommand(currency, amount));

    [DebugMenu("Currencies/Max out")]
    public static void MaxOut() => Array.ForEach(Plenty, row => SetEach(row.Currencies, row.Amount));

    /// <summary>
    /// This list is written out by hand and not derived from Plenty, so a currency added to one is
    /// not picked up by the other. Only the castle keys are shared.
    /// </summary>
    [DebugMenu("Currencies/Zero All")]
    public static void ZeroAll() => SetEach("Soft Hard Energy Revival KeyWood KeyGold EKeyBlack TowerPoints PiggyBank " + CastleKeys, 0);

    /// <summary>
    /// The amounts are seconds: a day is 24 * 3,600 = 86,400 and a week seven times that, 604,800.
    /// </summary>
    [DebugMenu("Currencies/Shop/Advance timers 1 minute", 60, AutoClose = true)]
    [DebugMenu("Currencies/Shop/Advance timers 1 day", 86_400, AutoClose = true)]
    [DebugMenu("Currencies/Shop/Advance timers 1 week", 604_800, AutoClose = true)]
    public static void AdvanceShopTimers(int seconds)
    {
        // The timers move first so that UpdateShop sees the advanced time. In the other order the
        // shop would be updated against the old timers.
        Execute(new AdvanceTimersDebugCommand { Seconds = seconds });
        Execute(new UpdateShop());
    }

    /// <summary>
    /// Split keeps empty parts and Enum.Parse is case-sensitive, so a doubled space or a misspelt
    /// name throws an ArgumentException. Currencies before the bad name have been set by then and
    /// those after it have not, because each name runs its own command.
    /// </summary>
    private static void SetEach(string currencies, int amount) =>
        Array.ForEach(currencies.Split(' '), name => SetCurrencyValue(Enum.Parse<CurrencyType>(name), amount));
}
