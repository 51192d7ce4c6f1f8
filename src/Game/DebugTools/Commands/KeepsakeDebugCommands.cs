/*
 * Commands that unlock, grade and remove keepsakes, and give the fragments and keys for them.
 * Stars are set only on keepsakes the player already has, while fragments are given for each row
 * of the game data.
 */
using Drovane.Model;

namespace Drovane.DebugTools;

public sealed class UnlockAllKeepsakesDebugCommand : DebugCommand
{
    protected override void Change()
    {
        foreach (var row in S.GameData.Keepsakes)
            S.PlayerModel.KeepsakesModel.AddKeepsake(row.Id);
    }
}

public sealed class SetKeepsakesStarsDebugCommand(int stars) : DebugCommand
{
    public int Stars { get; set; } = stars;

    protected override void Change()
    {
        // The level is kept one above the stars: 0 stars give level 1, and 3 stars give level 4.
        foreach (var keepsake in S.PlayerModel.KeepsakesModel.Items)
            (keepsake.Level, keepsake.Stars) = (Stars + 1, Stars);
    }
}

public sealed class ResetAndLockKeepsakesDebugCommand : DebugCommand
{
    protected override void Change() => S.PlayerModel.KeepsakesModel.RemoveAll();
}

public sealed class GiveKeepsakeFragmentsDebugCommand(int amount) : DebugCommand
{
    public int Amount { get; set; } = amount;

    protected override void Change()
    {
        // The currency id is built from the row, so the prefix must match the inventory's naming.
        foreach (var row in S.GameData.Keepsakes)
            Give("Fragment" + row.Id, Amount);
    }
}

public sealed class GiveKeepsakeSummonKeysDebugCommand(int amount) : DebugCommand
{
    public int Amount { get; set; } = amount;

    protected override void Change() => Give(nameof(CurrencyType.KeyKeepsakes), Amount);
}
