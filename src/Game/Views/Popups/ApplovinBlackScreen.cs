namespace Drovane.Views;

public sealed class BlackScreenViewModel(string placement) : ViewModelBase
{
    public string Placement => placement;
}

/// <summary>Stands for an ad while ads are simulated.</summary>
public sealed class ApplovinBlackScreen : ViewBase<BlackScreenViewModel>
{
    public static async Task ShowAsync(string placement)
    {
        await Wait.Real(0.5f);
        Maybe.ViewManager?.Open<ApplovinBlackScreen>(new BlackScreenViewModel(placement));
        await Wait.Real(1f);
        Maybe.ViewManager?.Close<ApplovinBlackScreen>();
    }
}
