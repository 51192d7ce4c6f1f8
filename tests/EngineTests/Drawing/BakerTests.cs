namespace Drovane.EngineTests;

public sealed class BakerTests
{
    private const string Square = "<svg viewBox='0 0 40 40'><style>.skin{fill:#c04020}</style>"
        + "<g id='a'><rect class='skin' x='10' y='10' width='20' height='20'/></g></svg>";

    [Theory]
    [InlineData(false, null, 0xc0, 0x40, 0x20)]
    [InlineData(false, 0x2040c0, 0x20, 0x40, 0xc0)]
    [InlineData(true, null, 0x58, 0x58, 0x58)]
    public void A_part_has_its_own_colour_that_of_the_palette_or_none(bool grey, int? other, int r, int g, int b)
    {
        var palette = other is { } rgb ? new Palette("other") : null;
        palette?.Set("skin", Color.FromHex(other!.Value));
        var baked = Baker.Bake(Art.Read(Square), null, new(PrintKind.Whole, 1f, palette, grey));
        AssertNear(baked, 20, 20, r, g, b);
    }

    [Fact]
    public void Ink_surrounds_the_part_and_its_box_says_where_it_lies()
    {
        var baked = Baker.Bake(Art.Read(Square), null, new(PrintKind.Whole, 2f));
        Assert.Equal(baked.Width, baked.Box.Width * 2f, 3);
        Assert.InRange(baked.Box.Left, 2f, 10f - Baker.OuterInk);
        AssertNear(baked, 5, 20, 0x1b, 0x14, 0x30);
        Assert.Equal(0, At(baked, baked.Box.Left + 0.3f, baked.Box.Bottom + 0.3f)[3]);
    }

    [Theory]
    [InlineData(false, 0xff, 0xff, 0xff)]
    [InlineData(true, 0x10, 0x20, 0x30)]
    public void A_part_has_two_faces(bool other, int r, int g, int b)
    {
        const string faces = "<g class='top'><rect fill='#ffffff' x='15' y='15' width='10' height='10'/></g>"
            + "<g class='top'><rect fill='#102030' x='15' y='15' width='10' height='10'/></g></g></svg>";
        var baked = Baker.Bake(Art.Read(Square.Replace("</g></svg>", faces, StringComparison.Ordinal)), null,
            new(PrintKind.Whole, 1f, OtherFace: other));
        AssertNear(baked, 20, 20, r, g, b);
    }

    [Fact]
    public void Silhouettes_are_solid_whichever_way_their_shapes_were_drawn()
    {
        var art = Art.Read("<svg viewBox='0 0 180 60'><g id='a'><path d='M12 16H24V44L40 24V16H52L24 56H12Z "
            + "M168 16H156V44L140 24V16H128L156 56H168Z'/></g></svg>");
        var baked = Baker.Bake(art, null, new(PrintKind.Ink, 1f));
        AssertNear(baked, 18, 14, 255, 255, 255);
        AssertNear(baked, 162, 14, 255, 255, 255);
    }

    [Fact]
    public void Every_drawing_of_the_game_can_be_baked()
    {
        var sprites = Assets.All("Sprite").Select(id => Assets.Get<Sprite>(id)!).ToList();
        Assert.NotEmpty(sprites);
        Parallel.ForEach(sprites, sprite =>
        {
            var baked = Baker.Bake(sprite.Art, null, new(PrintKind.Whole, 0.25f));
            Assert.True(baked.Pixels.AsSpan().ContainsAnyExcept((byte)0), sprite.Id + " shows nothing");
        });
    }

    private static void AssertNear(BakedPixels baked, float x, float y, int r, int g, int b)
    {
        var pixel = At(baked, x, y);
        Assert.True(Math.Abs(pixel[0] - r) + Math.Abs(pixel[1] - g) + Math.Abs(pixel[2] - b) < 6,
            $"#{pixel[0]:x2}{pixel[1]:x2}{pixel[2]:x2}");
    }

    /// <summary>A pixel at a place in the units of the drawing, from its lower left corner.</summary>
    private static byte[] At(BakedPixels baked, float x, float y)
    {
        var p = (new Vector2(x, y) - baked.Box.Min) / baked.Box.Size * new Vector2(baked.Width, baked.Height);
        var index = ((baked.Height - 1 - (int)p.Y) * baked.Width + (int)p.X) * 4;
        return baked.Pixels[index..(index + 4)];
    }
}
