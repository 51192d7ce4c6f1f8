using Drovane.Data;

namespace Drovane.Screens.MiniGames;

/// <summary>Where one of the games stands on the event's screen. The game is built when it is first played.</summary>
public sealed class MiniGamePlace : Widget
{
    private IMiniGameEvent? _game;

    [Authored("The game that cycles name.")] public MiniGameType MiniGame { get; init; }

    [Authored("Its template. Its root has a component that is an IMiniGameEvent.", Required = true)] public SceneObject? Game { get; init; }

    public IMiniGameEvent GetGame() => _game ??= Game!.Copy(Object).Get<IMiniGameEvent>()!;
}
