namespace Drovane.Embedded;

/// <summary>The chat. Each change is told to everybody in the channel.</summary>
internal sealed class Messages(Database database, Presences presences)
{
    private const int Edited = 1;
    private const int Removed = 2;

    public JsonObject Send(string channelId, JsonObject content, string senderId, string username, bool persist)
    {
        var message = database.Row("INSERT INTO messages VALUES (NULL, $0, $1, $2, 0, $3, $4, $5, $6, $7, $7) RETURNING *",
            database.NewId(), channelId, Channel.GroupOf(channelId), senderId, username, content, persist, database.Seconds);
        if (!persist)
            database.Run("DELETE FROM messages WHERE position = $0", (long)message!["position"]!);
        return Tell(message, code: 0);
    }

    public JsonObject Update(string channelId, string messageId, JsonObject content, string senderId) => Tell(database.Row(
        "UPDATE messages SET content = $3, updateTime = $4 WHERE channelId = $0 AND messageId = $1 AND senderId = $2 RETURNING *",
        channelId, messageId, senderId, content, database.Seconds), Edited);

    public JsonObject Remove(string channelId, string messageId, string senderId)
    {
        var message = database.Row("DELETE FROM messages WHERE channelId = $0 AND messageId = $1 AND senderId = $2 RETURNING *",
            channelId, messageId, senderId);
        message?["content"] = "{}";
        return Tell(message, Removed);
    }

    /// <summary>A cursor is the position of the last message seen.</summary>
    public JsonObject List(string channelId, bool forward, Paging paging)
    {
        var rows = forward
            ? database.Rows("SELECT * FROM messages WHERE channelId = $0 AND position > $1 ORDER BY position LIMIT $2",
                channelId, paging.Offset, paging.Limit + 1)
            : database.Rows("SELECT * FROM messages WHERE channelId = $0 AND ($1 = 0 OR position < $1) ORDER BY position DESC LIMIT $2",
                channelId, paging.Offset, paging.Limit + 1);
        return new()
        {
            ["nextCursor"] = rows.Count > paging.Limit ? $"{rows[paging.Limit - 1]["position"]}" : null,
            ["messages"] = rows.Take(paging.Limit).ToJsonArray(),
        };
    }

    private JsonObject Tell(JsonObject? message, int code)
    {
        if (message is null)
            throw new Refusal(Code.Invalid, "No such message of yours");

        message["code"] = code;
        presences.Broadcast((string)message["channelId"]!, new() { ["channelMessage"] = message.DeepClone() });
        return message;
    }
}
