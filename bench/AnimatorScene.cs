namespace Drovane.Bench;

/// <summary>Sixty figures that run, aim and shoot.</summary>
internal sealed class AnimatorScene() : BenchScene("animators")
{
    private const int Figures = 60;

    /// <summary>Numbers that the clips of one running and aiming figure ask for.</summary>
    private const int Channels = 24;

    private readonly List<Animator> _animators = [];
    private readonly float[] _bare = new float[Figures * Channels];
    private Headless? _world;
    private int _steps;

    protected override void SetUp()
    {
        _world = new Headless();
        for (var i = 0; i < Figures; i++)
        {
            var figure = new SceneObject("Model");
            figure.Add(new Figure { Art = Assets.Get<Sprite>("Vampire"), Animator = Assets.Get<AnimatorStates>("Hero") });
            var animator = figure.Require<Animator>();
            animator.SetWeight(animator.Layer("Aiming"), 1f);
            _animators.Add(animator);
        }
    }

    protected override void Round()
    {
        _steps++;
        for (var i = 0; i < Figures; i++)
        {
            var animator = _animators[i];
            animator.SetFloat("Speed", 5f);
            animator.SetBool("Airborne", (_steps + i) % 60 > 40);
            animator.SetFloat("WeaponAimPosition", (_steps + i) % 100 * 0.01f);
            if ((_steps + i) % 20 == 0)
                animator.Trigger("Shoot");
        }
        _world!.Step();
    }

    protected override void BareRound()
    {
        _steps++;
        for (var i = 0; i < _bare.Length; i++)
            _bare[i] = 50f * MathF.Sin(_steps * 0.2f + i);
    }

    protected override void TakeDown() => _world!.Dispose();
}
