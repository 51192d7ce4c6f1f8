/*
 * Draws the live particles of one component in up to three passes over the same array: ink, colour
 * and white core. Each pass calls the private Draw, which works out size and turn from the
 * particle's age and speed, while ColorOf multiplies the colours for the middle pass. Prepare
 * sends a single made-up particle down the same path.
 */
namespace Drovane.Engine;

// First the ink of all, then all colours: so a cloud has one outline.
public sealed partial class Particles
{
    internal override void Draw(Painter painter, in View view)
    {
        if (Sprite is null || _count == 0)
            return;

        var tint = Tint;
        // Local particles hold places relative to the object, so its matrix comes first; the
        // others are in world units already.
        var place = Local ? Object.Matrix * view.FromWorld : view.FromWorld;
        if (Ink > 0f)
            for (var i = 0; i < _count; i++)
                Draw(painter, _particles[i], place, tint with { Color = Color.Ink.WithAlpha(tint.Color.A) }, 1f, Ink / View.UnitsPerCell);
        for (var i = 0; i < _count; i++)
            Draw(painter, _particles[i], place, tint with { Color = ColorOf(_particles[i]) * tint.Color }, 1f, 0f);
        if (Core > 0f)
            for (var i = 0; i < _count; i++)
                Draw(painter, _particles[i], place, tint with { Color = Color.White.WithAlpha(tint.Color.A) }, Core, 0f);
    }

    internal override void Prepare(Painter painter, in View view)
    {
        // Life is 1, so the curve over life is read at 0.3, and the largest size is taken.
        if (Sprite is not null)
            Draw(painter, new Particle { Size = Size.Max, Life = 1f, Age = 0.3f }, view.FromWorld, Tint, 1f, 0f);
    }

    private void Draw(Painter painter, in Particle p, in Matrix3x2 place, in Tint tint, float share, float ink)
    {
        var width = p.Size * (SizeOverLife?.At(p.Age / p.Life) ?? 1f) * share;
        // Tested before the ink is added, so a particle shrunk to nothing leaves no outline
        // behind.
        if (width <= 0f)
            return;

        // Small ones have thinner ink.
        width += ink * 2f * MathF.Min(1f, width * 2f);
        // The ink is already in the width: at width 0.25 half of it was added, from 0.5 on all of
        // it. The height follows from the sprite's proportions.
        var size = new Vector2(width, width * Sprite!.Size.Y / Sprite.Size.X);
        var turn = Pointed ? MathF.Atan2(p.Speed.Y, p.Speed.X) : p.Turn * (MathF.PI / 180f);
        var (sin, cos) = MathF.SinCos(turn);
        painter.Picture(Sprite, Box.Around(Vector2.Zero, size), new Matrix3x2(cos, sin, -sin, cos, p.At.X, p.At.Y) * place, tint,
            View.UnitsPerCell);
    }

    private Color ColorOf(in Particle p)
    {
        var palette = Object.ShownPalette;
        var color = StartColor?.In(palette).At(p.Born, p.Chance) ?? Color.White;
        if (ColorOverLife is not null)
            color *= ColorOverLife.In(palette).At(p.Age / p.Life, p.Chance);
        // Maps the speed onto the gradient: with speeds from 2 to 6, a speed of 3 reads it at
        // 0.25.
        if (ColorBySpeed is not null)
            color *= ColorBySpeed.In(palette).At((p.Speed.Length() - ColorSpeeds.Min) / (ColorSpeeds.Max - ColorSpeeds.Min), p.Chance);
        return color;
    }
}
