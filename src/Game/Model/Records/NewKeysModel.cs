/*
 * Remembers which kinds of keys are new to the player in a set of currency types. Only currencies
 * listed as keys get in, so callers may report any currency they grant without checking it first.
 * The overloads that take a name turn it into a currency type and pass it on.
 */
namespace Drovane.Model.Records;

/// <summary>Kinds of keys received since the player last looked at them. Forgotten when the program ends.</summary>
public sealed class NewKeysModel
{
    /// <summary>
    /// A new kind of key has to be listed here, or SetNewKey ignores it.
    /// </summary>
    private static readonly CurrencyType[] KeyCurrencyTypes =
    [
        CurrencyType.KeyWood, CurrencyType.KeyGold, CurrencyType.EKeyFire, CurrencyType.EKeyIce, CurrencyType.EKeyPoison,
        CurrencyType.EKeyLife, CurrencyType.EKeyMetal, CurrencyType.EKeyMagic, CurrencyType.EKeyBlack, CurrencyType.KeySummon,
        CurrencyType.KeyPetSummon, CurrencyType.EKeyLightning, CurrencyType.KeyHero, CurrencyType.KeyPet, CurrencyType.KeyCrate,
        CurrencyType.KeyKeepsakes, CurrencyType.EKeyVoid,
    ];

    private readonly HashSet<CurrencyType> _newKeys = [];

    public static bool IsKeyCurrencyType(CurrencyType currencyType) => KeyCurrencyTypes.Contains(currencyType);

    public static bool IsKeyCurrencyType(string? currencyName) => IsKeyCurrencyType(CurrencyTypes.Parse(currencyName));

    /// <summary>
    /// Hands out the list itself, in the order written above.
    /// </summary>
    public static IReadOnlyList<CurrencyType> GetAllKeyCurrencyTypes() => KeyCurrencyTypes;

    public void SetNewKey(CurrencyType currencyType)
    {
        // Keeps the set free of other currencies, which is why removing and asking need no such
        // check. A key reported twice is held once.
        if (IsKeyCurrencyType(currencyType))
            _newKeys.Add(currencyType);
    }

    public void SetNewKey(string? currencyName) => SetNewKey(CurrencyTypes.Parse(currencyName));

    /// <summary>
    /// Does nothing if the key isn't marked as new.
    /// </summary>
    public void ResetNewKey(CurrencyType currencyType) => _newKeys.Remove(currencyType);

    public void ResetNewKey(string? currencyName) => ResetNewKey(CurrencyTypes.Parse(currencyName));

    public bool IsNewKey(CurrencyType currencyType) => _newKeys.Contains(currencyType);

    public bool IsNewKey(string? currencyName) => IsNewKey(CurrencyTypes.Parse(currencyName));

    public void ResetAllNewKeys() => _newKeys.Clear();
}
