using Drovane.Model.Progression;

namespace Drovane.Views;

/// <summary>How gear and the parts for it are called and shown.</summary>
public static class EquipmentConverters
{
    private const string Component = "Component";

    [Converter]
    public static string GetEquipmentName(string? id) => string.IsNullOrEmpty(id) ? "" : S.Localization.GetText("Equipment.Name." + id);

    [Converter]
    public static Sprite? GetEquipmentIcon(string id) => Assets.Get<Sprite>(id);

    /// <summary>The plate of a rarity, to lie behind the icon. None below 0.</summary>
    [Converter]
    public static Sprite? GetEquipmentBg(int rarity) => rarity < 0 ? null : Assets.Get<Sprite>("EquipmentBg" + rarity);

    public static string GetEquipmentNameWithRarity(string id, int rarity) => $"{GetEquipmentName(id)} ({S.Localization.GetText("Rarity." + rarity)})";

    /// <summary>Parts look like what they are for: a place for gear, or one piece of it.</summary>
    [Converter]
    public static Sprite? GetComponentIcon(string componentId)
    {
        var target = GetTarget(componentId);
        return Enum.IsDefined(typeof(EquipmentType), target) ? Assets.Get<Sprite>("Icon_Equipment_" + target)
            : Assets.Get<Sprite>(componentId) ?? GetEquipmentIcon(target);
    }

    [Converter]
    public static string GetComponentName(string componentId) => componentId == EquipmentModel.ComponentRainbow
        ? S.Localization.GetText("Core.Component.Rainbow.Name")
        : S.Localization.GetText("Core.Component.Generic.Name{Component}", GetEquipmentName(GetTarget(componentId)));

    private static string GetTarget(string componentId) => componentId.Replace(Component, "");
}
