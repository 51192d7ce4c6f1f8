namespace Drovane.Views;

public sealed class TutorialFullscreenInfoViewModel(string iconName, string messageId) : ViewModelBase
{
    public string IconName => iconName;

    public string MessageId => messageId;
}

/// <summary>Explains one thing by one picture.</summary>
public sealed class TutorialFullscreenInfoView : ViewBase<TutorialFullscreenInfoViewModel>;
