using Drovane.Model.Run;

namespace Drovane.Screens.Run;

/// <summary>One side of a match in the arena.</summary>
public sealed record Duellist(string Name, Sprite? Icon, int Attack, int HitPoints, bool HasWon)
{
    public static Duellist Player(CoreGameModel run, bool hasWon) => new(
        S.PlayerModel.PlayerName is { Length: > 0 } name ? name : Texts.Get("Core.Arena.You"),
        FindIcon(run.CharacterId ?? S.PlayerModel.CurrentCharacter, run.CharacterSkin), run.StatsCalculator?.GetShotDamage() ?? 0,
        run.StatsCalculator?.GetHitPoints() ?? 0, hasWon);

    public static Duellist Opponent(CoreGameModel run, bool hasWon) => new(run.EnemyPlayerCharacter?.PlayerName ?? "",
        FindIcon(run.EnemyPlayerCharacter?.CharacterId, run.EnemyPlayerCharacter?.Character?.Skin),
        run.EnemyPlayerStatsCalculator?.GetShotDamage() ?? 0, run.EnemyPlayerStatsCalculator?.GetHitPoints() ?? 0, hasWon);

    private static Sprite? FindIcon(string? hero, string? skin) => hero is null ? null
        : string.IsNullOrEmpty(skin) ? CharactersConverters.GetCharacterIcon(hero)
        : EquipmentConverters.GetSkinIcon(hero, skin);
}
