using System.Globalization;
using Drovane.Data;

namespace Drovane.Screens.Tutorial;

/// <summary>Carries one step out, then lets the tutorial go on.</summary>
public abstract class TutorialAction(TutorialManager manager, TutorialData step)
{
    public TutorialData TutorialStep => step;

    /// <summary>It is the step under way. To be asked after every wait.</summary>
    public bool Used => manager.Running && manager.CurrentTutorialAction == this;

    protected TutorialManager Manager => manager;

    public abstract void Start();

    /// <summary>Undoes what it has done to the screen.</summary>
    public virtual void Release() { }

    protected static Widget? GetMarker(string markerId) => markerId == "" ? null : S.MarkerDatabase?.GetMarker(markerId)?.Get<Widget>();

    protected static float Seconds(string text) => float.TryParse(text, CultureInfo.InvariantCulture, out var seconds) ? seconds : 0f;

    protected void End()
    {
        if (!Used)
            return;

        Release();
        manager.NextStep();
    }

    protected async Task WaitForMarkerAsync(string markerId, float maxWaitTime, float stepWaitTime)
    {
        for (var left = maxWaitTime; left > 0f && Used && GetMarker(markerId) is null; left -= stepWaitTime)
            await Wait.Real(stepWaitTime);
    }
}
