using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Graphics;

namespace Drovane.Engine;

/// <summary>The graphics card: pages of pixels, and the runs of quads drawn with them. The only place that speaks to it.</summary>
internal static class Graphics
{
    /// <summary>The page on which things are put together that fade as a whole.</summary>
    public const int SheetPage = -1;

    private static readonly VertexDeclaration VertexLayout = new(
        new VertexElement(0, VertexElementFormat.Vector3, VertexElementUsage.Position, 0),
        new VertexElement(12, VertexElementFormat.Color, VertexElementUsage.Color, 0),
        new VertexElement(16, VertexElementFormat.Vector2, VertexElementUsage.TextureCoordinate, 0));

    private static readonly BlendState Multiply = new()
    {
        ColorSourceBlend = Microsoft.Xna.Framework.Graphics.Blend.DestinationColor,
        ColorDestinationBlend = Microsoft.Xna.Framework.Graphics.Blend.InverseSourceAlpha,
        AlphaSourceBlend = Microsoft.Xna.Framework.Graphics.Blend.Zero,
        AlphaDestinationBlend = Microsoft.Xna.Framework.Graphics.Blend.One,
    };

    private static readonly List<Texture2D> Pages = [];

    // Pages that are drawn on have numbers from −1 down.
    private static readonly Dictionary<int, RenderTarget2D> Targets = [];

    private static GraphicsDevice? _device;
    private static BasicEffect? _effect;
    private static DynamicVertexBuffer? _vertices;
    private static IndexBuffer? _indices;

    /// <summary>False in headless runs: then nothing is baked, uploaded or drawn.</summary>
    public static bool IsOpen => _device is not null;

    /// <summary>Width and height of an atlas page.</summary>
    public static int PageSize { get; private set; } = 2048;

    /// <summary>Draw calls of the last picture.</summary>
    public static int DrawCalls { get; private set; }

    private static GraphicsDevice Device => _device ?? throw new InvalidOperationException("there is no window to draw in");

    public static void Open(GraphicsDevice device)
    {
        _device = device;
        PageSize = device.GraphicsProfile == GraphicsProfile.HiDef ? 4096 : 2048;
        // The fog of the built-in effect mixes in a second colour, as far as the third number of a vertex says.
        _effect = new BasicEffect(device)
        {
            TextureEnabled = true,
            VertexColorEnabled = true,
            FogEnabled = true,
            FogStart = 0f,
            FogEnd = -1f,
        };
        Atlas.Clear();
    }

    public static void Close()
    {
        DropPages();
        foreach (var target in Targets.Values)
            target.Dispose();
        Targets.Clear();
        _effect?.Dispose();
        _vertices?.Dispose();
        _indices?.Dispose();
        _device = null;
        _effect = null;
        _vertices = null;
        _indices = null;
    }

    public static int AddPage()
    {
        Pages.Add(new Texture2D(Device, PageSize, PageSize));
        ForgetBoundPage();
        return Pages.Count - 1;
    }

    public static void DropPages()
    {
        foreach (var page in Pages)
            page.Dispose();
        Pages.Clear();
    }

    public static void Upload(int page, int x, int y, int width, int height, byte[] pixels) =>
        Pages[page].SetData(0, new Rectangle(x, y, width, height), pixels, 0, width * height * 4);

    /// <summary>Shows what the painter took. What nothing covers has the main camera's background.</summary>
    public static void Show(Painter painter)
    {
        DrawCalls = 0;
        DrawSheet(painter);
        Device.SetRenderTarget(null);
        var back = Camera.Main?.Background ?? default;
        Device.Clear(new Microsoft.Xna.Framework.Color(back.R, back.G, back.B));
        Draw(painter.Quads, Screen.CanvasSize, Screen.View);
    }

    /// <summary>Draws what the painter took on a page of its own.</summary>
    /// <param name="units">Size of the page in the painter's units.</param>
    /// <param name="fineness">Its pixels, as a share of the screen's.</param>
    public static void DrawOn(int page, Painter painter, System.Numerics.Vector2 units, float fineness = 1f)
    {
        DrawSheet(painter);
        Draw(painter.Quads, page, units, fineness);
    }

    public static (int Width, int Height, byte[] Pixels) ReadScreen()
    {
        var (width, height) = (Device.PresentationParameters.BackBufferWidth, Device.PresentationParameters.BackBufferHeight);
        var pixels = new byte[width * height * 4];
        Device.GetBackBufferData(pixels);
        return (width, height, pixels);
    }

    // Making a texture binds it behind the device's back. Pictures that need only the page used last would be drawn from the new, empty
    // one.
    private static void ForgetBoundPage() => Device.Textures[0] = null;

    private static void DrawSheet(Painter painter)
    {
        if (painter.Layers.Count > 0)
            Draw(painter.Layers, SheetPage, painter.SheetSize);
    }

    private static void Draw(PaintList quads, int page, System.Numerics.Vector2 units, float fineness = 1f)
    {
        var size = units * (Screen.PixelsPerUnit * fineness);
        var (width, height) = (Math.Max(1, (int)MathF.Round(size.X)), Math.Max(1, (int)MathF.Round(size.Y)));
        if (!Targets.TryGetValue(page, out var target) || target.Width != width || target.Height != height)
        {
            target?.Dispose();
            Targets[page] = target = new RenderTarget2D(Device, width, height);
            ForgetBoundPage();
        }
        Device.SetRenderTarget(target);
        Device.Clear(Microsoft.Xna.Framework.Color.Transparent);
        Draw(quads, units, new Box(0f, 0f, width, height));
    }

    private static void Draw(PaintList quads, System.Numerics.Vector2 units, in Box pixels)
    {
        quads.Close();
        if (quads.Runs.Count == 0)
            return;

        Device.Viewport = new Viewport((int)pixels.Left, (int)pixels.Bottom, (int)pixels.Width, (int)pixels.Height);
        Device.DepthStencilState = DepthStencilState.None;
        Device.RasterizerState = RasterizerState.CullNone;
        Device.SamplerStates[0] = SamplerState.LinearClamp;
        _effect!.Projection = Matrix.CreateOrthographicOffCenter(0f, units.X, 0f, units.Y, -2f, 2f);
        Send(quads);
        foreach (var run in quads.Runs)
            Draw(run);
    }

    private static void Draw(in PaintRun run)
    {
        Device.BlendState = run.State.Multiplies ? Multiply : BlendState.AlphaBlend;
        _effect!.Texture = run.State.Page < 0 ? Targets[run.State.Page] : Pages[run.State.Page];
        _effect.FogColor = new Microsoft.Xna.Framework.Color(run.Flash).ToVector3();
        _effect.CurrentTechnique.Passes[0].Apply();
        Device.DrawIndexedPrimitives(PrimitiveType.TriangleList, 0, run.First / 4 * 6, run.Count / 2);
        DrawCalls++;
    }

    private static void Send(PaintList quads)
    {
        if (_vertices is null || _vertices.VertexCount < quads.Count)
        {
            var capacity = quads.Buffer.Length;
            _vertices?.Dispose();
            _indices?.Dispose();
            _vertices = new DynamicVertexBuffer(Device, VertexLayout, capacity, BufferUsage.WriteOnly);
            _indices = new IndexBuffer(Device, IndexElementSize.ThirtyTwoBits, capacity / 4 * 6, BufferUsage.WriteOnly);
            _indices.SetData(Indices(capacity / 4));
        }
        _vertices.SetData(quads.Buffer, 0, quads.Count, SetDataOptions.Discard);
        Device.SetVertexBuffer(_vertices);
        Device.Indices = _indices;
    }

    private static int[] Indices(int quads)
    {
        var indices = new int[quads * 6];
        for (var (quad, i) = (0, 0); quad < quads; quad++)
            foreach (var corner in (ReadOnlySpan<int>)[0, 1, 2, 0, 2, 3])
                indices[i++] = quad * 4 + corner;
        return indices;
    }
}
