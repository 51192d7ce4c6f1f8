using Drovane.Social;

namespace Drovane.Model.Run;

public sealed partial class CoreGameModel
{
    /// <summary>The opponent. Only arena matches have one.</summary>
    public BorrowedCharacter? EnemyPlayerCharacter { get; set; }

    public bool IsEnemyPlayerSpawned { get; set; }

    public List<string> EnemyPlayerPerks { get; set; } = [];

    public string? EnemyPlayerStartingPerk { get; set; }

    public RoomToRoomState EnemyPlayerRoomToRoomState { get; set; } = new();

    public ArenaLevelModel EnemyPlayerArenaLevelModel { get; set; } = new();

    public StatModifier? EnemyPlayerAbsorbModifier { get; set; }

    public StatModifier? EnemyPlayerSuperAbsorbModifier { get; set; }

    public bool EnemyPlayerIsExtraLifeUsed { get; set; }

    public bool EnemyPlayerIsSuperStressShotUsed { get; set; }

    public bool EnemyPlayerIsSisuUsed { get; set; }

    public bool EnemyPlayerIsFuryUsed { get; set; }

    public bool EnemyPlayerEnlightenedPerkUsed { get; set; }

    public bool EnemyPlayerSuperEnlightenedPerkEnabled { get; set; }

    public int EnemyPlayerProtectiveMechaChargesUsed { get; set; }

    public int EnemyPlayerNumberOfGelatineBlobs { get; set; }
}
