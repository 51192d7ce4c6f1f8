using Drovane.Model.MiniGames;
using Drovane.Screens.Rewards;

namespace Drovane.Screens.MiniGames;

/// <summary>Plays and collects all that an ended cycle has left, and lists what it gave.</summary>
public sealed class MiniGameEventAutoCollectViewModel : KeptRewardsViewModel
{
    public MiniGameEventAutoCollectViewModel(MiniGameEventModelType kind = MiniGameEventModelType.MiniGame)
    {
        MiniGameEventModel = S.PlayerModel.LiveOpsModel.GetMiniGameEvent(kind)!;
        var isStall = kind == MiniGameEventModelType.GamifiedGacha;
        Title = Texts.Get("Popup.MiniGameAutoCollect.Title",
            isStall ? MiniGameEventConverters.GetGamifiedGachaEventName() : MiniGameEventConverters.GetName());
        // Nobody opens the stall's boxes for the player: the keys are kept.
        Message = Texts.Get(isStall ? "Popup.MiniGameAutoCollect.Keys" : "Popup.MiniGameAutoCollect.Info");
        RewardItemViewModels = MiniGameCycleCollector.Collect(kind).CreateSummaryViewModels();
        RewardsListDone = true;
    }

    public MiniGameEventModel MiniGameEventModel { get; }

    public bool RewardsListDone { get; }
}
