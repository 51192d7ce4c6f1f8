namespace Drovane.Engine;

/// <summary>A rectangle of tiles with its solid box. Blocks of one sheet that never move are drawn as one piece of ground.</summary>
public sealed class Block : Drawable
{
    private (Vector2 Position, Color Color, Color Flash) _seen;

    [Authored("Width and height in world units.")] public Vector2 Size { get; set; } = Vector2.One;
    [Authored("The sheet of tiles.", Required = true)] public Sprite? Sprite { get; set; }

    [Authored("Another number puts what grows on it in other places.")] public int Pattern { get; set; }

    /// <summary>Where it stood at first: what grows on it stays the same when it moves.</summary>
    internal Vector2 Home { get; private set; }

    /// <summary>Has moved or changed its colour, so it is drawn by itself.</summary>
    internal bool IsAlone { get; private set; }

    internal BlockGroup? Group { get; set; }

    internal Box Area => Box.Around(Position, Size);

    protected override void OnCreated()
    {
        if (Get<Collider>() is null)
            Object.Add(new BoxCollider { Size = Size, Solid = true });
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        Home = Position;
        _seen = (Position, Color, Flash);
        IsAlone = false;
        Ground.Changed(this);
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        Ground.Changed(this);
    }

    internal void Watch()
    {
        if (IsAlone || _seen == (Position, Color, Flash))
            return;

        IsAlone = true;
        Ground.Changed(this);
    }

    // Which picture it is part of is only known once it is shown.
    internal override void Prepare(Painter painter, in View view) { }

    internal override void Draw(Painter painter, in View view) => Ground.Draw(this, painter, view);
}
