namespace Drovane.Services;

/// <summary>Small jobs that earn credits, which the game turns into gems.</summary>
public interface IOfferWall
{
    void Connect();

    Task Show(string placement);

    void RequestCredits();

    Task RequestCreditsAsync();
}
