namespace Drovane.Run.Servants;

/// <summary>The name is also the key of the setting that gives this kind another look.</summary>
public enum ServantType
{
    /// <summary>The Matron.</summary>
    ServantAngel = 0,

    /// <summary>Lost Property.</summary>
    ServantMerchant = 1,

    /// <summary>The tea trolley.</summary>
    ServantAdBoost = 2,

    /// <summary>The loose floorboard.</summary>
    ServantHiddenTreasure = 3,

    /// <summary>The Waiter.</summary>
    ServantPerkRoll = 4,

    /// <summary>The Twins.</summary>
    ServantGambit = 5,

    /// <summary>The Night Manager.</summary>
    ServantDevil = 6,

    /// <summary>The Bellhop.</summary>
    ServantGauntletCaretaker = 7,
}
