/*
 * Runs the particle components that are switched on through one StepList, with zero as time
 * because Step reads the clock itself.
 */
namespace Drovane.Engine;

/// <summary>Moves all particles on.</summary>
internal static class Emitters
{
    private static readonly StepList Playing = new("particles", static (c, _) => ((Particles)c).Step());

    public static void Add(Particles particles) => Playing.Add(particles);

    public static void Remove(Particles particles) => Playing.Remove(particles);

    public static void Step() => Playing.Run(0f);
}
