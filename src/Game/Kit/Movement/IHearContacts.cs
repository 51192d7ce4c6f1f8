namespace Drovane.Kit;

/// <summary>A component on something solid that wants to know which controllers run into it or stand on it.</summary>
public interface IHearContacts
{
    /// <summary>Each frame in which they touch.</summary>
    void OnContact(Controller controller);
}
