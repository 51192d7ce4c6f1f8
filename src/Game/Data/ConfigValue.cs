namespace Drovane.Data;

/// <summary>A setting that is asked for often: looked up once for each set of game data, and the default without any.</summary>
public sealed class ConfigValue<T>(string id, T byDefault)
{
    // Not the data itself: one value that is never asked for again would keep all old tables.
    private int _readFrom;
    private T? _read;

    public T Value
    {
        get
        {
            if (Maybe.GameData is not { } data)
                return byDefault;

            if (data.Edition != _readFrom)
                (_readFrom, _read) = (data.Edition, data.GetConfig(id, byDefault));
            return _read!;
        }
    }
}
