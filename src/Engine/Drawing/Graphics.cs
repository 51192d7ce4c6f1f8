using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Graphics;

namespace Drovane.Engine;

/// <summary>The graphics card: pages of pixels, and the runs of quads drawn with them. The only place that speaks to it.</summary>
internal static class Graphics
{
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

    private static readonly List<Texture2D?> Pages = [];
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
        _effect?.Dispose();
        _vertices?.Dispose();
        _indices?.Dispose();
        (_device, _effect, _vertices, _indices) = (null, null, null, null);
    }

    public static int AddPage()
    {
        Pages.Add(new Texture2D(Device, PageSize, PageSize));
        return Pages.Count - 1;
    }

    public static void DropPages()
    {
        foreach (var page in Pages)
            page?.Dispose();
        Pages.Clear();
    }

    public static void Upload(int page, int x, int y, int width, int height, byte[] pixels) =>
        Pages[page]!.SetData(0, new Rectangle(x, y, width, height), pixels, 0, width * height * 4);

    /// <summary>Clears the whole window, so that what lies outside the view is black.</summary>
    public static void BeginFrame()
    {
        DrawCalls = 0;
        Device.SetRenderTarget(null);
        Device.Clear(Microsoft.Xna.Framework.Color.Black);
    }

    public static (int Width, int Height, byte[] Pixels) ReadScreen()
    {
        var (width, height) = (Device.PresentationParameters.BackBufferWidth, Device.PresentationParameters.BackBufferHeight);
        var pixels = new byte[width * height * 4];
        Device.GetBackBufferData(pixels);
        return (width, height, pixels);
    }

    /// <summary>Draws what the painter took, in its order.</summary>
    /// <param name="units">Size of the view in the painter's units.</param>
    /// <param name="view">The pixels of the window that show it.</param>
    public static void Draw(Painter painter, System.Numerics.Vector2 units, in Box view)
    {
        painter.Close();
        if (painter.Runs.Count == 0)
            return;

        Device.Viewport = new Viewport((int)view.Left, (int)view.Bottom, (int)view.Width, (int)view.Height);
        Device.DepthStencilState = DepthStencilState.None;
        Device.RasterizerState = RasterizerState.CullNone;
        Device.SamplerStates[0] = SamplerState.LinearClamp;
        _effect!.Projection = Matrix.CreateOrthographicOffCenter(0f, units.X, 0f, units.Y, -2f, 2f);
        Send(painter);
        foreach (var run in painter.Runs)
            Draw(run);
        painter.Clear();
    }

    private static void Draw(in PaintRun run)
    {
        Device.BlendState = run.Multiplies ? Multiply : BlendState.AlphaBlend;
        _effect!.Texture = Pages[run.Page];
        _effect.FogColor = new Microsoft.Xna.Framework.Color(run.Flash).ToVector3();
        _effect.CurrentTechnique.Passes[0].Apply();
        Device.DrawIndexedPrimitives(PrimitiveType.TriangleList, 0, run.First / 4 * 6, run.Count / 2);
        DrawCalls++;
    }

    private static void Send(Painter painter)
    {
        var count = painter.Vertices.Length;
        if (_vertices is null || _vertices.VertexCount < count)
        {
            var capacity = painter.Buffer.Length;
            _vertices?.Dispose();
            _indices?.Dispose();
            _vertices = new DynamicVertexBuffer(Device, VertexLayout, capacity, BufferUsage.WriteOnly);
            _indices = new IndexBuffer(Device, IndexElementSize.ThirtyTwoBits, capacity / 4 * 6, BufferUsage.WriteOnly);
            _indices.SetData(Indices(capacity / 4));
        }
        _vertices.SetData(painter.Buffer, 0, count, SetDataOptions.Discard);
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
