using Drovane.Model.MiniGames;
using Drovane.Screens.Rewards;

namespace Drovane.Screens.MiniGames;

/// <summary>Plays and collects all that an ended cycle has left, and lists what it gave.</summary>
public sealed class MiniGameEventAutoCollectViewModel : ViewModelBase
{
    public MiniGameEventAutoCollectViewModel(MiniGameEventModelType kind = MiniGameEventModelType.MiniGame)
    {
        MiniGameEventModel = S.PlayerModel.LiveOpsModel.GetMiniGameEvent(kind)!;
        Title = Texts.Get("Popup.MiniGameAutoCollect.Title", kind == MiniGameEventModelType.GamifiedGacha
            ? MiniGameEventConverters.GetGamifiedGachaEventName()
            : MiniGameEventConverters.GetName());
        RewardItemViewModels = MiniGameCycleCollector.Collect(kind).CreateSummaryViewModels();
        RewardsListDone = true;
    }

    public MiniGameEventModel MiniGameEventModel { get; }

    public string Title { get; }

    public string Message { get; } = Texts.Get("Popup.MiniGameAutoCollect.Info");

    public IReadOnlyList<RewardItemViewModel> RewardItemViewModels { get; }

    public bool RewardsListDone { get; }

    public bool AreFew => RewardGrid.AreFew(RewardItemViewModels.Count);

    public Vector2 SizeOfCards => RewardGrid.ScaleOfCards(RewardItemViewModels.Count);

    public int Columns => RewardGrid.Columns(RewardItemViewModels.Count);

    public Vector2 Size => RewardGrid.Scale(RewardItemViewModels.Count);
}
