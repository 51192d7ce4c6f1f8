namespace Drovane.Bench;

/// <summary>A thousand objects that swing to and fro.</summary>
internal sealed class TweenScene() : BenchScene("tweens")
{
    private const int Count = 1000;

    private readonly Vector2[] _from = new Vector2[Count];
    private readonly Vector2[] _to = new Vector2[Count];
    private readonly Vector2[] _at = new Vector2[Count];
    private readonly float[] _time = new float[Count];
    private Headless? _world;

    protected override void SetUp()
    {
        _world = new Headless();
        for (var i = 0; i < Count; i++)
        {
            (_from[i], _to[i]) = (Rng.Direction() * 10f, Rng.Direction() * 10f);
            Tween.Move(new SceneObject("Coin") { Position = _from[i] }, _to[i], 1f).Ease(Ease.InOutQuad).Loop(yoyo: true);
        }
    }

    protected override void Round() => _world!.Step();

    protected override void BareRound()
    {
        for (var i = 0; i < Count; i++)
        {
            var time = _time[i] = (_time[i] + Time.Step) % 2f;
            var part = time > 1f ? 2f - time : time;
            part = part < 0.5f ? 2f * part * part : 1f - 2f * (1f - part) * (1f - part);
            _at[i] = Vector2.Lerp(_from[i], _to[i], part);
        }
    }

    protected override void TakeDown() => _world!.Dispose();
}
