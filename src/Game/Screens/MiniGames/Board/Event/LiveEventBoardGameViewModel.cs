using Drovane.Model;
using Drovane.Model.Commands;
using Drovane.Model.LiveOps;
using Drovane.Model.MiniGames;
using Drovane.Screens.Events;

namespace Drovane.Screens.MiniGames;

/// <summary>The board of a live event, and the dice that the player earns by spending energy.</summary>
public sealed class LiveEventBoardGameViewModel : ViewModelBase
{
    public LiveEventBoardGameViewModel()
        : this(new LiveEventItemViewModel(S.GameData.LiveEvents.First(static row => row.Category == LiveEventModel.CategoryBoardGame))) { }

    public LiveEventBoardGameViewModel(LiveEventItemViewModel card)
    {
        LiveEventItemViewModel = card;
        // The cycle of a mini-game may have left a board of its own.
        if (S.PlayerModel.BoardGameModel?.TimerModel is null)
            S.PlayerModel.BoardGameModel = BoardGameModel.CreateForEvent(card.LiveEventModel?.StartTime ?? ModelTimeHelpers.GetTimeNow());
        // The table is cleared when the event ends, which may be while the player looks at it.
        BoardGameModel = S.PlayerModel.BoardGameModel!;
        BoardGameModel.UpdateSpendInterval();
    }

    public string EventId => LiveEventItemViewModel.Id;

    public LiveEventItemViewModel LiveEventItemViewModel { get; }

    public BoardGameModel BoardGameModel { get; }

    public List<CurrencySpendItem> SpendItems => BoardGameModel.CurrencySpendItems;

    /// <summary>Until the dice can be earned again.</summary>
    public long ResetTime => BoardGameModel.TimerModel!.TimeLeft;

    public int Dice => S.PlayerModel.CurrencyInventory.GetAmount(CurrencyType.BoardGameDice);

    public int GoldDice => S.PlayerModel.CurrencyInventory.GetAmount(CurrencyType.BoardGameGoldDice);

    public override void Update() => LiveEventItemViewModel.Update();

    public void ResetTimer()
    {
        BoardGameModel.UpdateSpendInterval();
        S.ModelCommandManager.Execute(new EmptyCommand());
    }
}
