using Drovane.Data;

namespace Drovane.Views;

public static class ElementConverters
{
    [Converter]
    public static Sprite? GetElementIcon(ElementalTypes element) =>
        AssetRepositoryConverters.Find($"BadgeElement{element}_1") ?? CharactersConverters.GetElementalIcon(element);

    [Converter] public static string GetElementName(ElementalTypes element) => Texts.Get($"Elemental.{element}");

    [Converter]
    public static string GetColoredElementName(ElementalTypes element) => Texts.Colored(GetColors(element).Text, GetElementName(element));

    internal static (string Main, string Gradient, string Text) GetColors(ElementalTypes element) => element switch
    {
        ElementalTypes.Fire => ("#da632e", "#f08631", "FCBB23"),
        ElementalTypes.Ice => ("#2eb1db", "#31cdf0", "69DDFF"),
        ElementalTypes.Poison => ("#47b454", "#58d06e", "92F80B"),
        ElementalTypes.Metal => ("#748399", "#8f9eb4", "C1CCE3"),
        ElementalTypes.Magic => ("#903cd0", "#af47e6", "C078F9"),
        ElementalTypes.Lightning => ("#e7b736", "#fbd137", "E3D627"),
        _ => ("#FF0000", "#FF0000", "FFFFFF"),
    };
}
