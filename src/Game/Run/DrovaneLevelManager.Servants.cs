using Drovane.Model.Features;
using Drovane.Model.Run;
using Drovane.Run.Servants;

namespace Drovane.Run;

// Servants who wait in the room with an offer.
public partial class DrovaneLevelManager
{
    private const string BoostAd = "RewardCoreBoost";
    private const float SecondsWithoutGambit = 2f;

    private readonly List<Servant> _servants = [];

    /// <summary>Servants whom the hero has yet to meet.</summary>
    public int TotalServants { get; set; }

    /// <summary>Servants whose screen was closed in this room.</summary>
    public int ServantsUsed { get; set; }

    /// <summary>One of them offers a gambit, before the fight begins.</summary>
    public bool HasGambitServant { get; set; }

    /// <summary>The gambit was taken.</summary>
    public void ServantRemoved() => TotalServants--;

    /// <summary>The first whose offer can be heard now. What is hidden has to be found.</summary>
    public Servant? FindWaitingServant() => _servants.Find(static servant =>
        servant is { IsWaiting: true, Object.Active: true, ServantType: not ServantType.ServantHiddenTreasure });

    private static bool OffersAdBoost(CoreGameModel run) => run is { AdBoostDone: false, AdBoostModel.CurrentAdBoostId: not null }
        && FeatureSwitch.IsEnabled("AdBoost") && S.PlayerModel.GetPlacement(BoostAd)?.CanWatchAd() == true
        && S.Mediation?.IsAdAvailable(BoostAd) == true;

    private static bool OffersWares(CoreGameModel run) =>
        run is { MerchantDone: false, MerchantModel.IsAvailableInRoom: true } && FeatureSwitch.IsEnabled("Merchant");

    // A room that is entered again after a restart has only those who were not met yet.
    private void InitializeServants()
    {
        Object.Root.GetAllBelow(_servants);
        TotalServants = _servants.Count;
        if (_servants.Count == 0 || CurrentRun is not { } run)
            return;

        var rolls = 0;
        foreach (var servant in _servants)
        {
            var type = servant.ServantType;
            servant.Object.Active = type == ServantType.ServantPerkRoll ? rolls++ >= run.PerkRollServantsCollected : IsDue(type, run);
            if (!servant.Object.Active || type == ServantType.ServantHiddenTreasure)
                TotalServants--;
            if (type == ServantType.ServantAngel && run.ShouldShowDevil)
                servant.ChangeToDevil();
            if (type == ServantType.ServantGambit)
                PrepareGambit(run);
        }
        ReportIfMissing(ServantType.ServantAdBoost, "AdBoost", run);
        ReportIfMissing(ServantType.ServantMerchant, "Merchant", run);
    }

    private static bool IsDue(ServantType type, CoreGameModel run) => type switch
    {
        // The Night Manager counts too: a room without servants is done at once, and would forget him.
        ServantType.ServantAngel => !run.AngelDone || run.ShouldShowDevil,
        ServantType.ServantMerchant => OffersWares(run),
        ServantType.ServantAdBoost => OffersAdBoost(run),
        ServantType.ServantHiddenTreasure => !run.HiddenTreasureDone,
        ServantType.ServantGambit => !run.GambitDone,
        ServantType.ServantGauntletCaretaker => !run.GauntletDone,
        _ => true,
    };

    private void PrepareGambit(CoreGameModel run)
    {
        HasGambitServant = true;
        if (run.GambitDone)
            Run(SpawnWithoutGambit());
    }

    private IEnumerator<Wait> SpawnWithoutGambit()
    {
        yield return Wait.Seconds(SecondsWithoutGambit);
        TriggerSpawn();
    }

    private void ReportIfMissing(ServantType type, string name, CoreGameModel run)
    {
        if (IsDue(type, run) && !_servants.Exists(servant => servant.ServantType == type))
            S.Log.Error($"DrovaneLevelManager: No {name} servant configured in level {Object.Root.Name}");
    }
}
