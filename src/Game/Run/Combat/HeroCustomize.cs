using Drovane.Model.Progression;

namespace Drovane.Run.Combat;

/// <summary>On a hero's figure: puts on the armour that its owner has equipped.</summary>
public sealed class HeroCustomize : Component
{
    /// <summary>What can be seen of an armour. Nothing over a skin, which has clothes of its own.</summary>
    public static Sprite? GetArmor(string? armorId, string? skin) =>
        string.IsNullOrEmpty(armorId) || !string.IsNullOrEmpty(skin) ? null : Assets.Get<Sprite>($"Armor/{armorId}Worn");

    public void UpdateCustomizations()
    {
        if (Maybe.PlayerModel is not { } player)
            return;

        var run = player.CoreGameModel;
        var lent = GetAbove<DrovaneCharacter>() is { IsEnemyPlayer: true } ? run?.EnemyPlayerCharacter : run?.BorrowedCharacter;
        var equipment = lent is null ? player.EquipmentModel : lent.GetEquipmentModel();
        var skin = lent is null ? run?.CharacterSkin : lent.Character?.Skin;
        Get<Figure>()!.Worn = GetArmor(equipment?.GetEquippedItem(EquipmentType.Armor)?.Id, skin);
    }

    protected override void OnStart() => UpdateCustomizations();
}
