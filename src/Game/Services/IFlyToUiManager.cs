namespace Drovane.Services;

/// <summary>Lets rewards fly to the amounts they raise.</summary>
public partial interface IFlyToUiManager : IService
{
    /// <summary>The amount shown may be brought up to date.</summary>
    void FlyerArrived(string item);
}
