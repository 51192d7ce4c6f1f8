namespace Drovane.Model.Run;

public sealed partial class CoreGameModel
{
    public bool AdBoostDone { get; set; }

    public bool AngelDone { get; set; }

    public bool GauntletDone { get; set; }

    public bool MerchantDone { get; set; }

    public bool HiddenTreasureDone { get; set; }

    public bool GambitDone { get; set; }

    public bool ShouldShowDevil { get; set; }

    public int NumberOfDevilOffersAccepted { get; set; }

    public int PerkRollServantsCollected { get; set; }

    public MerchantModel? MerchantModel { get; set; }

    public AdBoostModel AdBoostModel { get; set; } = new();
}
