using Drovane.Kit;
using Drovane.Run.Ai;
using Drovane.Run.Combat;
using Drovane.Run.Hazards;
using Drovane.Run.Weapons;

namespace Drovane.GameTests.Run.Ai;

/// <summary>The tricks of the gallery, the ice house, and of pets.</summary>
public sealed class TrickTests : IDisposable
{
    private const string Idle =
        """<AIState Name="Idle"><AITransition To="Act"><AIDecisionTimeInState Seconds="0.1"/></AITransition></AIState>""";

    private readonly AiRoom _room = new();

    public TrickTests() => Assets.Add("Tests/Tricks.xml", """
        <Templates>
          <Object Name="TrickGun"><ProjectileWeapon TimeBetweenUses="0.5" Spread="0"/><WeaponAim/>
            <ObjectPooler Template="TrickShot"/></Object>
          <Object Name="TrickShot" Layer="EnemyProjectiles"><ProjectileBase Speed="90" LifeTime="3"/></Object>
        </Templates>
        """);

    public void Dispose() => _room.Dispose();

    [Fact]
    public void A_portrait_shoots_where_its_line_held_still()
    {
        var brain = AiRoom.Fighter("""<CharacterHandleWeapon InitialWeapon="TrickGun"/><Line Name="Look"/>""", Idle + """
            <AIState Name="Act"><AIActionTakeAim Line="#Look" Seconds="1" HoldSeconds="0.3"/>
              <AITransition To="Shoot"><AIDecisionDone/></AITransition></AIState>
            <AIState Name="Shoot"><AIActionShoot UpdateAim="false" FaceTarget="false"/></AIState>
            """);
        var target = AiRoom.Dummy(6f);
        brain.Target = target;
        _room.Run(0.5f);
        target.Position = new(6f, 6.5f);
        _room.Run(0.35f);
        var line = brain.Object.GetBelow<Line>()!;
        Assert.Equal(MathF.PI / 4f, MathF.Atan2(line.To.Y, line.To.X), 0.02f);
        target.Position = new(-6f, 0.5f);
        _room.World.Until(() => Scenes.First<ProjectileBase>() is not null, 1d);
        Assert.Equal(MathF.PI / 4f, MathF.Atan2(Scenes.First<ProjectileBase>()!.Direction.Y, Scenes.First<ProjectileBase>()!.Direction.X),
            0.02f);
        Assert.False(line.Visible);
    }

    [Fact]
    public void A_bust_moves_only_while_the_hero_aims_at_somebody_else()
    {
        var hero = _room.AddHero(10f);
        var brain = AiRoom.Fighter("""<HorizontalMovement MovementSpeed="2"/>""", """
            <AIState Name="Still"><AITransition Else="Slide"><AIDecisionIsAimedAt/></AITransition></AIState>
            <AIState Name="Slide"><AIActionMoveToTarget/><AITransition To="Still"><AIDecisionIsAimedAt/></AITransition></AIState>
            """);
        brain.Target = hero.Object;
        _room.Run(1f);
        Assert.Equal(2f, brain.Position.X, 0.2f);
        hero.CurrentTarget = brain.Require<Character>();
        _room.Run(1f);
        Assert.Equal(2f, brain.Position.X, 0.2f);
    }

    [Fact]
    public void A_tray_slides_faster_from_wall_to_wall_and_tips_over()
    {
        var brain = AiRoom.Fighter("""<HorizontalMovement/>""", Idle + """
            <AIState Name="Act"><AIActionCharge Speed="10" SpeedGain="4" Runs="4" DizzySeconds="2"/>
              <AITransition To="End"><AIDecisionDone/></AITransition></AIState>
            <AIState Name="End"/>
            """, -19f);
        var fastest = 0f;
        _room.World.Until(() =>
        {
            fastest = MathF.Max(fastest, MathF.Abs(brain.Require<Controller>().Speed.X));
            return brain.CurrentState?.Name == "End";
        }, 20d);
        Assert.Equal(22f, fastest, 0.1f);
        Assert.Equal(-19.5f, brain.Position.X, 0.1f);
    }

    [Fact]
    public void A_coat_takes_five_hits_for_the_nearest_friend()
    {
        var (near, far) = (AiRoom.Fighter("", "<AIState Name=\"A\"/>", 3f), AiRoom.Fighter("", "<AIState Name=\"A\"/>", 6f));
        var box = AiRoom.Fighter("", Idle + """<AIState Name="Act"><AIActionGiveCoat Hits="5"/></AIState>""");
        var colleague = AiRoom.Fighter("", Idle + """<AIState Name="Act"><AIActionGiveCoat Radius="2"/></AIState>""", -1.5f);
        foreach (var one in new[] { far, near, box, colleague })
            _room.Manager.EnemySpawned(one.Require<DrovaneCharacter>(), addToTotal: true);
        _room.Run(0.3f);
        Assert.Null(colleague.Get<HitCoat>());
        Assert.Null(box.Get<HitCoat>());
        Assert.Null(far.Get<HitCoat>());
        var (wearer, shot) = (near.Require<DrovaneCharacter>(), new SceneObject("Shot").Add<DrovaneProjectile>());
        for (var hit = 0; hit < 5; hit++)
            Assert.Equal(0, wearer.CharacterShield!.ApplyShield(shot, 70, Vector2.UnitX));
        Assert.Null(wearer.CharacterShield);
    }

    [Fact]
    public void A_fan_blows_back_whoever_comes_near()
    {
        var hero = _room.AddHero(3f);
        var fan = new SceneObject("Fan") { Layer = Layers.Index("Volumes"), Position = new(0f, 0.5f) };
        fan.Add(new BoxCollider { Size = new(8f, 2f), Offset = new(4f, 0f) });
        fan.Add(new WindArea { Force = 4f });
        _room.Run(1f);
        Assert.Equal(7f, hero.Position.X, 0.3f);
        fan.Active = false;
        _room.Run(1f);
        Assert.Equal(7f, hero.Position.X, 0.3f);
    }

    [Fact]
    public void A_snowball_grows_as_it_rolls_and_breaks_at_the_wall()
    {
        var o = new SceneObject("Snowball", active: false) { Position = new(10f, 0.5f) };
        o.Add(new BoxCollider { Size = new(0.8f) });
        var controller = o.Add<Controller>();
        o.Add(new Snowball { Speed = 4f, Growth = 0.1f });
        o.Active = true;
        controller.SetForce(new(1f, 0f));
        _room.Run(1.5f);
        Assert.Equal(1.6f, o.LocalScale.X, 0.1f);
        _room.World.Until(() => !o.Active, 2d);
        Assert.InRange(o.Position.X, 18f, 20f);
    }

    [Fact]
    public void A_pet_shoots_the_enemy_nearest_to_its_hero_that_it_can_see()
    {
        var hero = _room.AddHero(0f);
        AiRoom.Block(2f, 0f, 0.5f, 6f);
        var (hidden, seen) = (AiRoom.Fighter("", "<AIState Name=\"A\"/>", 4f), AiRoom.Fighter("", "<AIState Name=\"A\"/>", -8f));
        foreach (var enemy in new[] { hidden, seen })
            _room.Manager.EnemySpawned(enemy.Require<DrovaneCharacter>(), addToTotal: true);
        var pet = AiRoom.Fighter("""<CharacterHandleWeapon InitialWeapon="TrickGun"/>""", Idle + """
            <AIState Name="Act"><AIActionPetTargetAndShoot ShootAtPlayersTarget="false" ObstaclesLayer="Platforms"/></AIState>
            """, -1f);
        _room.Run(0.3f);
        Assert.Equal(seen.Require<Character>(), pet.Require<DrovaneCharacter>().CurrentTarget);
        Assert.Equal(-1f, Scenes.First<ProjectileBase>()!.Direction.X, 0.01f);

        hero.Health!.Kill();
        Assert.Equal(CharacterCondition.Dead, pet.Require<Character>().Condition.Current);
    }
}
