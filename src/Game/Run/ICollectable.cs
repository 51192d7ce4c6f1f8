namespace Drovane.Run;

/// <summary>Something of an event that counts when it is picked up.</summary>
public interface ICollectable
{
    void SetIcon(string spriteId);

    void AddExternalForce(float x, float y);
}
