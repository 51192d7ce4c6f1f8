namespace Drovane.Foundation;

/// <summary>Leads players who need help to someone who can.</summary>
public interface IPlayerSupport : IService
{
    List<FAQDefinition> FaqDefinitions { get; }

    /// <param name="origin">Where the question comes from, such as "settings".</param>
    void ShowFAQs(string origin, PlayerSupportContactUsTypes contactUsType = PlayerSupportContactUsTypes.Always);

    void ShowFAQDefinition(string originalFaqId, string origin);

    void ShowFAQ(string id, string origin, PlayerSupportContactUsTypes contactUsType = PlayerSupportContactUsTypes.Always);

    void ContactUs(string info);

    /// <summary>The same without asking first.</summary>
    void ContactUsImmediately(string info);

    void AddFaqDefinition(FAQDefinition faqDefinition);

    FAQDefinition? GetFaqDefinition(string faqDefinitionId);
}

/// <summary>When the answers offer to write to us.</summary>
public enum PlayerSupportContactUsTypes
{
    Always = 0,
    AfterReadingFaq = 1,
    Never = 2,
}

/// <summary>A question that players ask often, and the articles that answer it.</summary>
public sealed record FAQDefinition(
    string Id, string FAQId, string AndroidFaqId, string IOSFaqId, PlayerSupportContactUsTypes ContactUsType, List<string> FAQChildrenId)
{
    public FAQDefinition(string id, List<string> faqChildrenId, PlayerSupportContactUsTypes contactUsType)
        : this(id, "", "", "", contactUsType, faqChildrenId) { }
}
