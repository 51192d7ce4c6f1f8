namespace Drovane.Embedded;

/// <summary>Which rows of a list are asked for. A cursor is the number of rows to skip.</summary>
internal readonly record struct Paging(int Limit, long Offset)
{
    public static Paging Of(JsonNode? limit, JsonNode? cursor, int most = 100)
    {
        var rows = limit.Number() ?? 100;
        if (rows < 1 || rows > most)
            throw new Refusal(Code.Invalid, $"A limit lies between 1 and {most}");

        return new((int)rows, cursor.OptionalText() is null or "" ? 0 : cursor.Number()!.Value);
    }
}
