using Drovane.Model;

namespace Drovane.Run.Hud;

// In a damage event every blow earns or costs chips.
public sealed partial class DrovaneGuiManager
{
    private const int MostEffects = 100;

    /// <summary>Chips are lost at a place in the room.</summary>
    public void ShowPointsReduction(int amount, Vector2 place)
    {
        PlaceEffect("CoinLose", place);
        S.FlyToUiManager?.AddFloatingTextToUi($"-{amount}", SoftCounter!.Icon!, up: false, icon: SoftCounter.Icon!.Sprite);
    }

    public static void ShowPointsGained(Vector2 place) => PlaceEffect("CoinWin", place);

    private static void PlaceEffect(string pool, Vector2 place)
    {
        if (S.PoolManager?.Spawn(pool) is { } effect)
            effect.Position = place;
    }

    private void InitDamageChips()
    {
        SoftCounter!.IsShown = true;
        SoftCounter.Icon!.Sprite = FindIcon($"Icon_{CurrencyType.DamageChip}");
        UpdateDamageChips();
        S.PoolManager?.CreatePoolIfNotExists(Assets.Template("CoinLose"), MostEffects, allowGrow: true);
        S.PoolManager?.CreatePoolIfNotExists(Assets.Template("CoinWin"), MostEffects, allowGrow: true);
    }

    private void UpdateDamageChips()
    {
        _softAmount = Model?.DamageCountdownEventModel.DamageChips ?? 0;
        SoftCounter!.Show(_softAmount);
    }

    private void ShowDamageChips(bool isPlayerHit)
    {
        if (Model?.DamageCountdownEventModel is not { } chips)
            return;

        if (isPlayerHit && chips.DamageChipsLost > 0)
        {
            ShowPointsReduction(chips.ChipsLostWhenHit, DrovaneLevelManager.Player?.Position ?? default);
            chips.ResetDamageChipsLost();
        }
        else if (!isPlayerHit && chips.DamageChipsGained > 0)
        {
            if (DrovaneLevelManager.Instance?.Enemies.Find(static enemy => enemy.IsBoss) is { } boss)
                ShowPointsGained(boss.Position);
            chips.ResetDamageChipsGained();
        }
        UpdateDamageChips();
        UpdateDamageDealtCounter();
    }
}
