using System.Globalization;
using Drovane.Model.MiniGames;

namespace Drovane.Screens.MiniGames;

/// <summary>The bed that the player digs in.</summary>
public sealed class DiggingGridViewModel : ViewModelBase
{
    private readonly Action<DiggingTileViewModel> _dig;

    public DiggingGridViewModel(Action<DiggingTileViewModel> dig)
    {
        _dig = dig;
        ShowBoard();
    }

    public DiggingBoard Board { get; private set; } = null!;

    public List<DiggingTileViewModel> DigTileItems { get; private set; } = [];

    public int BoardWidth => Board.Width;

    public bool HasRoomBeside => BoardWidth < 7;

    public string CurrentLevelLabelText => (Board.Level + 1).ToString(CultureInfo.InvariantCulture);

    /// <summary>Goes down to the next board once the way there lies open.</summary>
    public void ShowBoard()
    {
        Board = DiggingRules.GetBoard();
        // Each bed is planted differently, and the same at each opening.
        DigTileItems = [.. Board.Tiles.Select((tile, index) => new DiggingTileViewModel(tile,
            index * 7 + index / Board.Width * 3 + Board.Level * 5, _dig))];
    }

    public DiggingTileViewModel GetItem(DiggingTileData tile) => DigTileItems[Board.GetIndex(tile)];
}
