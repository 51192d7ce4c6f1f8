namespace Drovane.Kit;

/// <summary>What the bar over a fighter's head shows.</summary>
public class FloatingHealthBar : Component
{
    [Authored("Its place over the fighter.")] public Vector2 Offset { get; set; } = new(0f, 1.8f);

    public int Value { get; private set; }

    public int Maximum { get; private set; }

    public bool IsShown { get; private set; }

    public int InnerValue { get; private set; }

    public int InnerMaximum { get; private set; }

    public Color InnerColor { get; private set; }

    public bool IsInnerShown { get; private set; }

    /// <summary>Not showing it only brings it up to date.</summary>
    public virtual void Set(int value, int maximum, bool show)
    {
        (Value, Maximum) = (value, maximum);
        IsShown |= show;
    }

    /// <summary>The second bar, drawn over the first: over-health, a threshold, a charge.</summary>
    public virtual void SetInner(int value, int maximum, Color color, bool shown) =>
        (InnerValue, InnerMaximum, InnerColor, IsInnerShown) = (value, maximum, color, shown);
}
