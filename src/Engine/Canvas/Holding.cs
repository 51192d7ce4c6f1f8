namespace Drovane.Engine;

/// <summary>Values held under this id may change now; null releases all.</summary>
public readonly record struct Released(string? Id);

/// <summary>Shows changes of a value, which mean nothing once it belongs to another model.</summary>
internal interface IRemembers
{
    void Forget();
}

/// <summary>Decides whether a shown value may change yet: after the first one, each release lets one change through.</summary>
internal struct Holding()
{
    private bool _isOpen = true;

    public readonly bool Allows(string? id, bool up, bool holdUp, bool holdDown) => id is null || _isOpen || !(up ? holdUp : holdDown);

    public void Close() => _isOpen = false;

    public void Open() => _isOpen = true;

    public bool Open(string? id, in Released released)
    {
        if (id is null || (released.Id is not null && released.Id != id))
            return false;

        return _isOpen = true;
    }
}
