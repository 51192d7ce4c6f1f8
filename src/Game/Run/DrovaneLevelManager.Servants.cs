using Drovane.Run.Servants;

namespace Drovane.Run;

// Who waits in the room with an offer.
public partial class DrovaneLevelManager
{
    /// <summary>Servants whom the hero has yet to meet.</summary>
    public int TotalServants { get; set; }

    /// <summary>Servants whose screen was closed in this room.</summary>
    public int ServantsUsed { get; set; }

    /// <summary>One of them offers a gambit, before the fight begins.</summary>
    public bool HasGambitServant { get; set; }

    /// <summary>The gambit was taken.</summary>
    public void ServantRemoved() => TotalServants--;

    // A room that is entered again after a restart has only those who were not met yet.
    private void InitializeServants()
    {
        var servants = new List<Servant>();
        Object.Root.GetAllBelow(servants);
        TotalServants = servants.Count;
        if (CurrentRun is not { } run || servants.Find(static servant => servant.ServantType == ServantType.ServantAngel) is not { } angel)
            return;

        // The Night Manager counts too: a room without servants is done at once, and would forget him.
        if (run.ShouldShowDevil)
            angel.ChangeToDevil();
        else if (run.AngelDone)
        {
            angel.Object.Active = false;
            TotalServants--;
        }
    }
}
