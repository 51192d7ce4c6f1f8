namespace Drovane.Model.MiniGames;

/// <summary>The two mini-game events that can run side by side.</summary>
public enum MiniGameEventModelType
{
    MiniGame = 0,
    GamifiedGacha = 1,
}
