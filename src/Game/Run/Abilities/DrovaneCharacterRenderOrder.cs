namespace Drovane.Run.Abilities;

/// <summary>Draws a fighter with another group for a while, as one who stands behind bars.</summary>
public sealed class DrovaneCharacterRenderOrder : Component
{
    private readonly List<(Drawable Drawing, string Sort, int Order)> _authored = [];

    public void SetLayerNameWithOrder(string sort, int order)
    {
        foreach (var (drawing, _, _) in _authored)
            (drawing.Sort, drawing.Order) = (sort, order);
    }

    public void SetLayerOrder(int order)
    {
        foreach (var (drawing, _, _) in _authored)
            drawing.Order = order;
    }

    public void SetDefault()
    {
        foreach (var (drawing, sort, order) in _authored)
            (drawing.Sort, drawing.Order) = (sort, order);
    }

    protected override void OnCreated()
    {
        List<Drawable> drawings = [];
        Object.GetAllBelow(drawings, inactive: true);
        _authored.AddRange(drawings.Select(drawing => (drawing, drawing.Sort, drawing.Order)));
        if (drawings.Count == 0)
            S.Log.Warning("You've assigned script to entity that does not have Sprite Renderers. "
                + "Setting custom layer order will not work!");
    }
}
