using System.Text;

namespace Drovane.EngineTests;

/// <summary>Small drawings written in the tests themselves.</summary>
internal static class Art
{
    public static Sprite Sprite(string svg, string id = "Test") => new(id, Read(svg, id));

    public static Artwork Read(string svg, string id = "Test") => ArtReader.Read(id, new MemoryStream(Encoding.UTF8.GetBytes(svg)));

    /// <summary>A body at the hip of which an arm with a gun turns; drawn 200 × 200, so the ground is at y = 190.</summary>
    public static Sprite Gunner => Sprite("""
        <svg viewBox="0 0 200 200">
          <style>.skin{fill:#336699}</style>
          <g id="body" data-pivot="100,150"><rect class="skin" x="80" y="100" width="40" height="90"/></g>
          <g id="arm" data-pivot="100,130" data-parent="body" data-muzzle="160,130">
            <rect class="skin" x="100" y="120" width="60" height="20"/></g>
        </svg>
        """);
}
