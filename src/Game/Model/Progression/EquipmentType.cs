namespace Drovane.Model.Progression;

/// <summary>Kinds of equipment and of the slots it goes into. Saved by number.</summary>
public enum EquipmentType
{
    Weapon = 0,
    Armor = 1,
    Shoe = 2,
    RingEquipment = 3,
    Helmet = 4,
    Gear = 5,
    GearLeft = 6,
    GearRight = 7,
    Gloves = 8,
    Boots = 9,
    GlovesPremium = 10,
    BootsPremium = 11,
    Count = 12,
}
