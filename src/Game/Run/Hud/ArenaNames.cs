namespace Drovane.Run.Hud;

/// <summary>Who fights whom in the arena.</summary>
public sealed class ArenaNames : Component
{
    [Authored("The player.", Required = true)] public Label? Player1Name { get; init; }
    [Authored("The other player.", Required = true)] public Label? Player2Name { get; init; }
    [Authored("The other side's portrait, bars and perks.", Required = true)] public Widget? Rival { get; init; }

    protected override void OnStart()
    {
        Rival!.Visible = true;
        Player1Name!.Text = Maybe.PlayerModel?.PlayerName is { Length: > 0 } name ? name : Texts.Get("Core.Arena.You");
        Player2Name!.Text = Maybe.PlayerModel?.CoreGameModel?.EnemyPlayerCharacter?.PlayerName;
    }
}
