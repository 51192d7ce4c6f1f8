using Drovane.Model.MiniGames;
using Drovane.Screens.Rewards;

namespace Drovane.Screens.MiniGames;

/// <summary>Plays and collects all that an ended cycle has left, and lists what it gave.</summary>
public sealed class MiniGameEventAutoCollectViewModel : KeptRewardsViewModel
{
    public MiniGameEventAutoCollectViewModel(MiniGameEventModelType kind = MiniGameEventModelType.MiniGame)
    {
        MiniGameEventModel = S.PlayerModel.LiveOpsModel.GetMiniGameEvent(kind)!;
        Title = Texts.Get("Popup.MiniGameAutoCollect.Title", kind == MiniGameEventModelType.GamifiedGacha
            ? MiniGameEventConverters.GetGamifiedGachaEventName()
            : MiniGameEventConverters.GetName());
        Message = Texts.Get("Popup.MiniGameAutoCollect.Info");
        RewardItemViewModels = MiniGameCycleCollector.Collect(kind).CreateSummaryViewModels();
        RewardsListDone = true;
    }

    public MiniGameEventModel MiniGameEventModel { get; }

    public bool RewardsListDone { get; }
}
