using Drovane.Run.Combat;

namespace Drovane.Run;

/// <summary>How the two sides of an arena match are told apart. Outside of one everybody looks as drawn.</summary>
public interface IArenaLooks
{
    void Recolor(SceneObject o, bool isEnemy) { }

    /// <summary>Gives a fighter the outline of its side.</summary>
    void Register(DrovaneCharacter character) { }
}

public static class ArenaLooks
{
    private static readonly IArenaLooks AsDrawn = new Plain();

    public static IArenaLooks Current { get; private set; } = AsDrawn;

    /// <summary>Null when the match is over.</summary>
    public static void Use(IArenaLooks? looks) => Current = looks ?? AsDrawn;

    private sealed class Plain : IArenaLooks;
}
