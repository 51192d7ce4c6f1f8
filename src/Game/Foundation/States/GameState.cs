namespace Drovane.Foundation;

/// <summary>One of the large states of the game, such as the main menu or a run. Its steps may take any time.</summary>
public abstract class GameState
{
    public GameStateManager GameStateManager { get; internal set; } = null!;

    /// <summary>Runs begin here: once one does, another can't until the player is back.</summary>
    public virtual bool StartsRuns => false;

    /// <summary>While the screen is still hidden.</summary>
    public virtual IEnumerator<Wait> OnEnter()
    {
        yield break;
    }

    public virtual IEnumerator<Wait> OnExit()
    {
        yield break;
    }

    /// <summary>Once the screen can be seen.</summary>
    public virtual IEnumerator<Wait> OnEnterAfterTransition()
    {
        yield break;
    }
}

/// <summary>Hides the screen while one state gives way to the next.</summary>
public abstract class GameStateTransition
{
    /// <summary>Shows the new state.</summary>
    public abstract IEnumerator<Wait> OnEnter();

    /// <summary>Hides the old state.</summary>
    public abstract IEnumerator<Wait> OnExit();
}
