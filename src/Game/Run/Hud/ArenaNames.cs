namespace Drovane.Run.Hud;

/// <summary>Who fights whom in the arena.</summary>
public sealed class ArenaNames : Component
{
    [Authored("The player.", Required = true)] public Label? Player1Name { get; init; }
    [Authored("The player's hero.", Required = true)] public Image? Player1Icon { get; init; }
    [Authored("The other player.", Required = true)] public Label? Player2Name { get; init; }
    [Authored("The other hero.", Required = true)] public Image? Player2Icon { get; init; }

    protected override void OnStart()
    {
        Player1Name!.Text = S.PlayerModel?.PlayerName;
        Player2Name!.Text = S.PlayerModel?.CoreGameModel?.EnemyPlayerCharacter?.PlayerName;
    }

    protected override void OnUpdate(float seconds)
    {
        Player1Icon!.Sprite ??= DrovaneLevelManager.Player?.GetBelow<Figure>()?.Art;
        Player2Icon!.Sprite ??= DrovaneLevelManager.EnemyPlayer?.GetBelow<Figure>()?.Art;
    }
}
