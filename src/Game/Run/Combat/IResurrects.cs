namespace Drovane.Run.Combat;

/// <summary>An ability that brings its fighter back after death.</summary>
public interface IResurrects
{
    bool AbilityPermitted { get; }

    /// <summary>Its fighter seems dead. Those who gain by deaths hear of it now.</summary>
    void OnResurrectionDeath();
}
