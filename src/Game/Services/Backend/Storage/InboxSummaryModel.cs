namespace Drovane.Services;

/// <summary>The ids of the messages that wait on the server.</summary>
public sealed class InboxSummaryModel
{
    private bool _isFiltered;

    public List<string>? MessageIds { get; set; }

    /// <summary>Without those that are not for this player. Judged once, when first asked.</summary>
    public List<string>? GetFilteredMessageIds()
    {
        if (!_isFiltered && MessageIds is not null)
        {
            MessageIds.RemoveAll(id => !InboxDataStorage.CanShowMessage(id));
            _isFiltered = true;
        }

        return MessageIds;
    }
}
