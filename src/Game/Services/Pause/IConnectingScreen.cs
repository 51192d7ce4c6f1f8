namespace Drovane.Services;

/// <summary>Covers everything while the game asks its server whether it may go on.</summary>
public interface IConnectingScreen : IService
{
    void Open(string textId);

    void CloseNow();
}
