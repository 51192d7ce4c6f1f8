namespace Drovane.Foundation;

public abstract class PlayerSupportServiceBase : IPlayerSupport
{
    public List<FAQDefinition> FaqDefinitions { get; } = [];

    public bool ServiceReady => true;

    public bool DestroyOnReload => true;

    /// <summary>The player's id on the server, or the last one known; empty without either.</summary>
    protected static string UserId => S.Nakama?.UserId ?? Maybe.PlayerPrefs?.GetString("UserId") ?? "";

    public abstract void ShowFAQs(string origin, PlayerSupportContactUsTypes contactUsType = PlayerSupportContactUsTypes.Always);

    public virtual void ShowFAQDefinition(string originalFaqId, string origin)
    {
        var definition = GetFaqDefinition(originalFaqId);
        var article = string.IsNullOrEmpty(definition?.AndroidFaqId) ? definition?.FAQId : definition.AndroidFaqId;
        if (string.IsNullOrEmpty(article))
            ShowFAQs(origin);
        else
            ShowFAQ(article, origin, definition!.ContactUsType);
    }

    public virtual void ShowFAQ(string id, string origin,
        PlayerSupportContactUsTypes contactUsType = PlayerSupportContactUsTypes.Always) { }

    public abstract void ContactUs(string info);

    public virtual void ContactUsImmediately(string info) => ContactUs(info);

    public void AddFaqDefinition(FAQDefinition faqDefinition) => FaqDefinitions.Add(faqDefinition);

    public FAQDefinition? GetFaqDefinition(string faqDefinitionId) => FaqDefinitions.Find(definition => definition.Id == faqDefinitionId);

    public void Reload() => throw new NotSupportedException();
}
