namespace Drovane.Run.Combat;

/// <summary>A component that will bring others into the room. What they need is made ready before the fight.</summary>
public interface IBringsOthers
{
    void AddTemplates(List<SceneObject> templates);
}
