namespace Drovane.Views;

public static class EnterTextViewHelpers
{
    public static EnterTextView OpenView(string titleTextId, string descriptionTextId) =>
        OpenViewNotTranslated(Texts.Get(titleTextId), Texts.Get(descriptionTextId));

    public static EnterTextView OpenViewNotTranslated(string title, string description) =>
        S.ViewManager.Open<EnterTextView>(new EnterTextViewModel(title, description))!;

    /// <summary>Empty if the player closed the popup without confirming.</summary>
    public static async Task<string> OpenGenericAndGetResult(string titleTextId, string descriptionTextId, int minLength = 0,
        string? minLengthErrorTextId = null)
    {
        var view = OpenView(titleTextId, descriptionTextId);
        if (minLengthErrorTextId is not null)
            view.SetMinimumLength(minLength, Texts.Get(minLengthErrorTextId));
        await view.WaitForPopupToCloseAsync();
        return view.Result;
    }
}
