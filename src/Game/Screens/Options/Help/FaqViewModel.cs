namespace Drovane.Screens.Options;

public sealed class FaqViewModel : ViewModelBase
{
    private readonly IPlayerSupport _support;
    private readonly string _origin;

    public FaqViewModel(IPlayerSupport support, string faqId, string origin)
    {
        (_support, _origin) = (support, origin);
        FaqDefinition = FirstPage(support.GetFaqDefinition(faqId) ?? support.GetFaqDefinition(PlayerSupportPages.Root)!);
    }

    /// <summary>The answer that is being read.</summary>
    public FAQDefinition FaqDefinition { get; private set; }

    public string TitleId => $"Faq.{FaqDefinition.Id}.Title";

    public string TextId => $"Faq.{FaqDefinition.Id}.Text";

    public Sprite? Icon => GetIcon(FaqDefinition.Id);

    public IReadOnlyList<FaqLine> Lines => [.. Topic.FAQChildrenId.Select(id => new FaqLine(id, this))];

    public bool CanWrite => GameConfig.SupportMail != "";

    public bool CanGoUp => Above(Topic) is not null;

    // Beside an answer stand the other questions of its topic.
    private FAQDefinition Topic => Above(FaqDefinition) ?? FaqDefinition;

    public static Sprite? GetIcon(string id) => Assets.Get<Sprite>("Glyphs/" + id switch
    {
        "Playing" => "Boot",
        "Controls" => "Hand",
        "Aiming" => "Target",
        "Stronger" => "Armor",
        "Saving" => "Book",
        "Money" => "Coin",
        "Trouble" => "Wrench",
        "LoadingError" => "Hourglass",
        "Slow" => "Slipper",
        "ForcedUpdate" => "Hatbox",
        "AccountSuspended" => "Lock",
        _ => "Help",
    });

    public bool HasChildren(string id) => _support.GetFaqDefinition(id) is { FAQChildrenId.Count: > 0 };

    public void OnButtonClicked(string id)
    {
        if (_support.GetFaqDefinition(id) is { } definition)
            FaqDefinition = FirstPage(definition);
        else
            S.Log.Error("Faq: faq definition not found. " + id);
        View?.UpdateBindings();
    }

    public void GoUp() => OnButtonClicked((Above(Topic) ?? Topic).Id);

    public void ContactUs() => _support.ContactUs(_origin);

    // A topic has no page of its own.
    private FAQDefinition FirstPage(FAQDefinition definition)
    {
        while (definition.FAQChildrenId is [var first, ..] && _support.GetFaqDefinition(first) is { } child)
            definition = child;
        return definition;
    }

    private FAQDefinition? Above(FAQDefinition child) => _support.FaqDefinitions.Find(topic => topic.FAQChildrenId.Contains(child.Id));
}

public sealed record FaqLine(string Id, FaqViewModel Faq)
{
    public string TitleId => $"Faq.{Id}.Title";

    public Sprite? Icon => FaqViewModel.GetIcon(Id);

    public bool HasChildren => Faq.HasChildren(Id);

    public bool IsSelected => Faq.FaqDefinition.Id == Id;

    public void OnClick() => Faq.OnButtonClicked(Id);
}
