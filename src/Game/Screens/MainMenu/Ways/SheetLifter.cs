namespace Drovane.Screens.MainMenu;

/// <summary>Shows its dust sheet while that is on, and lets it fly off with a puff when it no longer is.</summary>
public sealed class SheetLifter : Component
{
    public const float LiftSeconds = 0.4f;

    private const float Rise = 120f;
    private const int Puffs = 9;

    private bool? _wasOn;

    [Authored("The sheet.", Required = true)] public Widget? Sheet { get; init; }
    [Authored("Whether it lies there.")] public bool IsOn { get; set; }

    // What changes while nobody looks needs no show.
    protected override void OnDisabled() => _wasOn = null;

    protected override void OnLateUpdate(float seconds)
    {
        if (IsOn == _wasOn)
            return;

        if (_wasOn == true)
            Run(Lift(Sheet!));
        else
            PutBack(Sheet!);
        _wasOn = IsOn;
    }

    private void PutBack(Widget sheet)
    {
        sheet.Visible = IsOn;
        sheet.Alpha = 1f;
        sheet.Shift = Vector2.Zero;
    }

    private IEnumerator<Wait> Lift(Widget sheet)
    {
        Audio.Play("RewardFine");
        for (var i = 0; i < Puffs; i++)
            Puff(sheet.Area.Center + Rng.InCircle() * new Vector2(sheet.Area.Width, sheet.Area.Height) / 2f);
        _ = Tween.Shift(sheet.Object, new Vector2(30f, Rise), LiftSeconds).Ease(Ease.OutQuad);
        _ = Tween.Scale(Object, 1.12f, LiftSeconds).From().Ease(Ease.OutBack);
        yield return Wait.For(Tween.Fade(sheet.Object, 0f, LiftSeconds).Ease(Ease.InQuad));

        PutBack(sheet);
    }

    private void Puff(Vector2 place)
    {
        var puff = Assets.Template("MainMenu/DustPuff")!.Copy(Object);
        var offset = place - Sheet!.Area.Center;
        puff.Require<Widget>().Shift = offset;
        _ = Tween.Shift(puff, offset * 0.5f + new Vector2(0f, 40f), LiftSeconds * 1.5f).Ease(Ease.OutQuad);
        DestroyAfter(puff, Tween.Scale(puff, 0f, LiftSeconds * 1.5f).Ease(Ease.InQuad)).WrapErrors();
    }

    private static async Task DestroyAfter(SceneObject puff, Tween tween)
    {
        await Wait.For(tween);
        if (puff.Exists())
            puff.Destroy();
    }
}
