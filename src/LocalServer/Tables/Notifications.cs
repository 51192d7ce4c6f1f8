namespace Drovane.Embedded;

/// <summary>What waits for a player until he deletes it.</summary>
internal sealed class Notifications(Database database)
{
    public void Send(string userId, string subject, JsonObject content, long code, string? senderId) => database.Run(
        "INSERT INTO notifications VALUES (NULL, $0, $1, $2, $3, $4, $5, 1, $6)",
        database.NewId(), userId, subject, content, code, senderId ?? Store.SystemUser, database.Seconds);

    /// <summary>Oldest first. The cursor names the last one seen.</summary>
    public JsonObject List(string userId, Paging paging)
    {
        var rows = database.Rows("SELECT * FROM notifications WHERE userId = $0 AND position > $1 ORDER BY position LIMIT $2",
            userId, paging.Offset, paging.Limit);
        return new()
        {
            ["cacheableCursor"] = $"{rows.LastOrDefault()?["position"] ?? paging.Offset}",
            ["notifications"] = rows.ToJsonArray(),
        };
    }

    public void Delete(string userId, JsonNode? ids)
    {
        foreach (var id in ids.Items())
            database.Run("DELETE FROM notifications WHERE userId = $0 AND id = $1", userId, id.Id());
    }
}
