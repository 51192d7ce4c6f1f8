using Drovane.Model.Run;
using Drovane.Run.Combat;

namespace Drovane.Run.Perks;

/// <summary>Switches perks on for one fighter. The hero's is a service; the opponent of an arena match carries its own.</summary>
public interface IPerksManager : IService, IStatsProvider
{
    void SetOwner(DrovaneCharacter owner);

    /// <param name="adding">It is new, rather than one from an earlier room.</param>
    /// <param name="picking">The player has just chosen it.</param>
    void EnablePerk(string id, bool adding, bool showText, bool picking);

    void TryActivateFusionEngine();
}

/// <summary>The same for a pet and its own perks.</summary>
public interface IPetPerksManager : IService, IStatsProvider
{
    void SetOwner(DrovaneCharacter pet);

    void EnablePerk(string id, bool adding, bool showText, bool picking);
}
