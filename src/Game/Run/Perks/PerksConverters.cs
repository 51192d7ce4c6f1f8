using Drovane.Data;

namespace Drovane.Run.Perks;

/// <summary>How perks are called and described, with their values in their texts.</summary>
public static class PerksConverters
{
    [Converter]
    public static string GetPerkName(string? perkId) => string.IsNullOrEmpty(perkId) ? "" : S.Localization.GetText($"Core.Perks.Name.{perkId}");

    [Converter]
    public static string GetPerkDescription(string perkId) => Describe($"Core.Perks.Description.{perkId}", S.GameDataLoader.GameData.GetPerk(perkId));

    [Converter]
    public static string GetPetPerkDescription(string perkId) =>
        Describe($"Core.PetPerks.Description.{perkId}", S.GameDataLoader.GameData.GetPetPerk(perkId));

    private static string Describe(string textId, PerksData? row) => PerkTexts.FillIn(S.Localization.GetText(textId), row?.EffectsStats ?? []);
}
