namespace Drovane.Run.Rooms;

/// <summary>Shows and hides pictures and particles together, at the events of a clip.</summary>
public sealed class VisualsEnabler : Component
{
    [Authored("The pictures.")] public List<Picture> SpriteRenderers { get; init; } = [];

    [Authored("The particles.")] public List<Particles> ParticleSystems { get; init; } = [];

    public void ShowVisuals() => SetVisibility(true);

    public void HideVisuals() => SetVisibility(false);

    private void SetVisibility(bool isVisible)
    {
        foreach (var picture in SpriteRenderers)
            picture.Visible = isVisible;
        foreach (var particles in ParticleSystems)
        {
            if (isVisible)
                particles.Play();
            else
                particles.Stop();
        }
    }
}
