using System.Runtime.InteropServices;

namespace Drovane.Engine;

/// <summary>
/// A corner as the graphics card takes it. The third number of the place says how far the colour goes towards the run's flash.
/// </summary>
[StructLayout(LayoutKind.Sequential)]
internal readonly record struct Vertex(Vector2 Place, float Flash, uint Color, Vector2 Uv);

/// <summary>What quads must have in common to be drawn by one call.</summary>
internal readonly record struct PaintState(int Page, bool Multiplies);

/// <summary>Quads that follow each other and need no other settings: one draw call.</summary>
internal readonly record struct PaintRun(PaintState State, uint Flash, int First, int Count);

/// <summary>Corners in the order in which they are drawn, four for each quad.</summary>
internal sealed class PaintList
{
    public const uint NoFlash = 0u;

    private Vertex[] _vertices = new Vertex[4 * 1024];
    private PaintState _state;
    private uint _flash;
    private int _first;

    public List<PaintRun> Runs { get; } = [];

    public int Count { get; private set; }

    public Vertex[] Buffer => _vertices;

    public Span<Vertex> Vertices => _vertices.AsSpan(0, Count);

    /// <summary>Says what the next corners need; a run goes on as long as it can.</summary>
    public void Begin(PaintState state, uint flash)
    {
        if (state != _state || (flash != NoFlash && _flash != NoFlash && flash != _flash))
        {
            Close();
            _state = state;
        }
        if (flash != NoFlash)
            _flash = flash;
    }

    public void Add(in Vertex vertex)
    {
        if (Count == _vertices.Length)
            Array.Resize(ref _vertices, Count * 2);
        _vertices[Count++] = vertex;
    }

    /// <summary>Ends the last run, so that all of them stand in <see cref="Runs"/>.</summary>
    public void Close()
    {
        if (Count > _first)
            Runs.Add(new(_state, _flash, _first, Count - _first));
        _first = Count;
        _flash = NoFlash;
    }

    public void Clear()
    {
        Runs.Clear();
        Count = 0;
        _first = 0;
        _flash = NoFlash;
    }
}
