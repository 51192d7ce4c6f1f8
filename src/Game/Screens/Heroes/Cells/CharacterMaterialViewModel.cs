using Drovane.Model;

namespace Drovane.Screens.Heroes;

/// <summary>Something that the next level takes, and how much of it the player has.</summary>
public sealed record CharacterMaterialViewModel(Sprite? Icon, string Amount, string Tooltip, bool IsShort = false)
{
    public Color AmountColor => IsShort ? new Color(1f, 0.69f, 0.66f) : Color.White;

    public static CharacterMaterialViewModel OfHero(string id, int have, int need) =>
        new(CharactersConverters.GetCharacterMaterialIcon(id), $"{have}/{need}", CharactersConverters.GetMaterialTooltip(id), have < need);

    public static CharacterMaterialViewModel Of(CurrencyType currency, int need)
    {
        var have = S.PlayerModel.CurrencyInventory.GetAmount(currency);
        return new(AssetRepositoryConverters.GetCurrency(currency), $"{have}/{need}",
            Texts.Find($"Tooltip.Currency.{currency}") ?? "", have < need);
    }
}
