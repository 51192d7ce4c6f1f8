namespace Drovane.Model.LiveOps;

/// <summary>What the player did with messages, and the messages that the game itself wrote.</summary>
public sealed partial class InboxModel
{
    public List<string> Read { get; set; } = [];

    public List<string> NeedToClaim { get; set; } = [];

    public List<string> Claimed { get; set; } = [];

    public List<string> Deleted { get; set; } = [];

    public List<ClientSideInboxItem> ClientSideInboxItems { get; set; } = [];

    /// <summary>Adds the message unless the player has it or had it before.</summary>
    public void AddClientSideInboxItem(ClientSideInboxItem clientSideInboxItem)
    {
        var id = clientSideInboxItem.Id;
        if (!ClientSideInboxItems.Exists(item => item.Id == id) && !Read.Contains(id) && !Claimed.Contains(id) && !Deleted.Contains(id))
            ClientSideInboxItems.Add(clientSideInboxItem);
    }
}
