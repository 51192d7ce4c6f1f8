using Drovane.Model;
using Drovane.Model.Commands;
using Drovane.Model.MiniGames;

namespace Drovane.Screens.MiniGames;

/// <summary>One throw. The face of a gold die is chosen before it.</summary>
public sealed class BoardGameRollDiceViewModel(LiveEventBoardGameView? boardGameView, bool isGoldDice) : ViewModelBase
{
    private const int Faces = 6;

    public BoardGameRollDiceViewModel() : this(null, isGoldDice: false) { }

    public enum ThrowStep
    {
        Ready,
        Rolling,
        Thrown,
    }

    public LiveEventBoardGameView? BoardGameView => boardGameView;

    public bool IsGoldDice => isGoldDice;

    public ThrowStep Step { get; set; }

    /// <summary>What the die shows.</summary>
    public int Face { get; set; } = 1;

    public bool IsReady => Step == ThrowStep.Ready;

    public bool IsThrown => Step == ThrowStep.Thrown;

    public bool CanChoose => isGoldDice && IsReady;

    public string Palette => isGoldDice ? "goldDie" : "";

    public CurrencyType Currency => isGoldDice ? CurrencyType.BoardGameGoldDice : CurrencyType.BoardGameDice;

    public IModelCommand Roll => new LiveEventBoardGameRollDiceCommand(Currency);

    public string Info => Step switch
    {
        ThrowStep.Rolling => Texts.Get("Popup.BoardGame.RollDice.Rolling.Text"),
        ThrowStep.Thrown => Texts.Get("Popup.BoardGame.RollDice.DiceRollResult{Value}", Face),
        _ => Texts.Get(isGoldDice ? "Popup.BoardGame.RollGoldDice.Icon.Text" : "Popup.BoardGame.RollDice.Icon.Text"),
    };

    /// <summary>The next face, or the one before; behind the last comes the first.</summary>
    public void StepFace(int by) => Face = (Face - 1 + by + Faces) % Faces + 1;
}
