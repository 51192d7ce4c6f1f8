using Drovane.Data;
using Drovane.Model.Commands;
using Drovane.Model.LiveOps;

namespace Drovane.Screens.Shop;

/// <summary>A crate whose bonus is one particular skin. That one is shown first.</summary>
public sealed class ShopGetAllToGetBonus : ShopSkinCrate
{
    protected override int Direction => -1;

    protected override bool HasBonusLeft => Item!.AlreadyCollected?.Contains("bonus") != true;

    protected override List<GachaBoxData> GetLines(string box) =>
        [.. S.GameData.GetGachaBox(box + ShopGetAllToGetBonusGetBonusCommand.BonusGachaBoxSuffix), .. S.GameData.GetGachaBox(box)];

    protected override string DescribeBonus() => !HasBonusLeft ? "" : Texts.Get("Popup.Shop.ExtraInfo.SkinCrate{Num}{Outfit}{Character}",
        NumberToGetBonus, EquipmentConverters.GetSkinName(Lines[0].Item), EquipmentConverters.GetCharacterNameFromSkin(Lines[0].Item));

    protected override string DescribePosition() =>
        ItemIndex == 0 ? Texts.Get("Popup.Shop.SkinCrate.Bonus") : $"{ItemIndex}/{Lines.Count - 1}";

    protected override IModelCommand CreateBonusCommand(string shopItemId) => new ShopGetAllToGetBonusGetBonusCommand(shopItemId);
}
