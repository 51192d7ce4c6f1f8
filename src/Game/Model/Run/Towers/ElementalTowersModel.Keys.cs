namespace Drovane.Model.Run;

// The mark that tells of new keys.
public sealed partial class ElementalTowersModel
{
    private static readonly CurrencyType[] CastleKeys =
    [
        CurrencyType.EKeyFire, CurrencyType.EKeyIce, CurrencyType.EKeyLife, CurrencyType.EKeyMagic,
        CurrencyType.EKeyMetal, CurrencyType.EKeyPoison, CurrencyType.EKeyVoid, CurrencyType.EKeyLightning,
    ];

    // No castle asks for the key of life any more.
    private static readonly CurrencyType[] WatchedKeys = [CurrencyType.EKeyBlack, .. CastleKeys.Where(key => key != CurrencyType.EKeyLife)];

    public void InitNotifications()
    {
        foreach (var key in WatchedKeys)
            TryAddNewNotificationElementalType(key);
    }

    public void TryAddNewNotificationElementalType(CurrencyType elementalKey)
    {
        if (!NewNotifications.Exists(one => one.ElementalKey == elementalKey))
            NewNotifications.Add(new ElementalTowerNotification(elementalKey, GetKeys(elementalKey), canShowNotification: true));
    }

    /// <summary>Shown from the first key of a kind until the player has looked at the castles.</summary>
    public bool ShowNewElementalKeyNotification()
    {
        foreach (var notification in NewNotifications)
        {
            var keys = GetKeys(notification.ElementalKey);
            notification.CanShowNotification |= keys > 0 && notification.KeysAmount == 0;
            notification.KeysAmount = keys;
        }

        return NewNotifications.Exists(one => one.CanShowNotification);
    }

    /// <summary>The player is looking at the castles.</summary>
    public void UpdateNewElementalKeyNotification() => NewNotifications.ForEach(one => one.CanShowNotification = false);

    /// <summary>All castle keys together.</summary>
    public static int GetNotificationAmount() => GetKeys(CurrencyType.EKeyBlack) + CastleKeys.Sum(GetKeys);

    private static int GetKeys(CurrencyType key) => S.PlayerModel.CurrencyInventory.GetAmount(key);
}
