using System.Runtime.CompilerServices;
using Drovane.Kit;
using Drovane.Run;
using Drovane.Services;

namespace Drovane.Screens.Effects;

/// <summary>
/// Keeps the texts of a fight readable: each gets a free place above or beside its body, and quick hits add up to one number.
/// </summary>
internal sealed class FightTextLayout
{
    private const float UnitsPerCell = 60f;
    private const float LetterWidth = 0.62f;
    private const float AddsUpSeconds = 0.4f;
    private const float UnderTheDisplays = 0.86f;
    private const float Margin = 0.2f;
    private const float Headgear = 0.15f;

    // In widths and heights of the text, from right above the head. The nearest come first.
    private static readonly Vector2[] Places =
    [
        new(0f, 0f), new(-1f, 0f), new(1f, 0f), new(0f, 1f), new(-1f, 1f), new(1f, 1f), new(-1f, -1f), new(1f, -1f),
        new(-2f, -1f), new(2f, -1f), new(-2f, -2f), new(2f, -2f), new(-2f, 0f), new(2f, 0f), new(0f, 2f),
    ];

    private readonly List<Entry> _shown = [];
    private readonly List<Box> _taken = [];

    /// <summary>The room that a text needs, with one more digit to grow by and its way up.</summary>
    public static Vector2 Measure(int letters, float fontSize, float rise) =>
        new((letters + 1) * LetterWidth * fontSize / UnitsPerCell, fontSize / UnitsPerCell + rise);

    /// <summary>Adds a hit to the number that has just appeared over the same body, if there is one.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public FloatingText? AddUp(CoreGameFloatingTextType type, SceneObject body, int amount, out int sum)
    {
        for (var i = 0; i < _shown.Count; i++)
        {
            var entry = _shown[i];
            if (entry.Body != body || entry.Type != type || !entry.Text.Object.Active || Time.Now - entry.Since > AddsUpSeconds)
                continue;

            sum = (int)Math.Min((long)entry.Sum + amount, int.MaxValue);
            _shown[i] = entry with { Sum = sum };
            return entry.Text;
        }
        sum = amount;
        return null;
    }

    /// <summary>Null when every place near by is taken. What happens to the hero may stand before staff.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public Box? FindPlace(Vector2 position, SceneObject? body, Vector2 size)
    {
        var isHeros = body is not null && body == DrovaneLevelManager.Player?.Object;
        NoteTaken(isHeros);
        var view = Camera.Main?.Bounds ?? new(default, Screen.CanvasSize);
        var top = view.Bottom + view.Height * UnderTheDisplays;
        var above = body.OrNull()?.Get<Character>() is { } fighter ? GetOutline(fighter).Top : position.Y;
        var first = new Vector2(position.X, above + size.Y / 2f + Margin / 2f);
        foreach (var place in Places)
        {
            var area = Box.Around(first + place * size, size);
            if (area.Left >= view.Left && area.Right <= view.Right && area.Top <= top && IsFree(area.Grown(-Margin / 4f)))
                return area;
        }
        return null;
    }

    public void Add(FloatingText text, Box area, CoreGameFloatingTextType type, SceneObject? body, int amount) =>
        _shown.Add(new(text, area, type, body, Time.Now, amount));

    /// <summary>Takes all texts away.</summary>
    public void Clear()
    {
        foreach (var entry in _shown)
            entry.Text.Object.Active = false;
        _shown.Clear();
    }

    // Drawings are a little larger than their bodies, and the bar belongs to them.
    private static Box GetOutline(Character fighter)
    {
        var body = fighter.Controller.Bounds.Grown(Margin);
        var bar = fighter.Health?.Bar is { } own ? fighter.Position.Y + own.Offset.Y + own.Headroom : body.Top;
        return new(body.Left, body.Bottom, body.Right, MathF.Max(body.Top + body.Height * Headgear, bar));
    }

    /// <summary>Once for all places that are tried: in a crowd those are many.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private void NoteTaken(bool mayCoverStaff)
    {
        _taken.Clear();
        foreach (var entry in _shown)
            if (entry.Text.Object.Active)
                _taken.Add(entry.Area);
        if (_taken.Count < _shown.Count)
            _shown.RemoveAll(static entry => !entry.Text.Object.Active);
        if (DrovaneLevelManager.Instance is not { } room)
            return;

        if (!mayCoverStaff)
            foreach (var enemy in room.Enemies)
                if (enemy.Exists() && enemy.Object.ActiveInScene)
                    _taken.Add(GetOutline(enemy));
        if (DrovaneLevelManager.Player is { } hero)
            _taken.Add(GetOutline(hero));
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private bool IsFree(in Box area)
    {
        foreach (var taken in _taken)
            if (taken.Meets(area))
                return false;

        return true;
    }

    private readonly record struct Entry(FloatingText Text, Box Area, CoreGameFloatingTextType Type, SceneObject? Body, double Since,
        int Sum);
}
