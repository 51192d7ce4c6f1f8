namespace Drovane.Screens.Season;

/// <summary>Below the best of what a pass brings: the way to all the rest.</summary>
public sealed class PassMoreViewModel(int count, Action show)
{
    public string Text => Texts.Get("Popup.PassDetails.More{Count}", count);

    public void OnClick() => show();
}
