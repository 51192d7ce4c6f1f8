namespace Drovane.EngineTests.Markup;

public sealed class TemplateTests : IDisposable
{
    private readonly Headless _world = new();

    public void Dispose() => _world.Dispose();

    [Fact]
    public void A_tree_is_built_with_values_parts_and_references()
    {
        Assets.Add("Shots/Pea.xml", """<Object Layer="Projectiles"/>""");
        var beetle = Files.Template("""
            <Object Name="Beetle" Tag="Bug" Layer="Enemies">
              <ToyVigor Points="120" Mood="Cross" Fears="Player, PlayerHitbox"/>
              <ToyGun Mouth="#Mouth" Shot="Pea" Speed="0.5..1" Targets="0 0, 0 6"/>
              <ToyHolster First="#Beetle"/>
              <Object Name="Head" At="0.4 0.3" Turn="90" Scale="2"><Object Name="Mouth"/></Object>
              <ToyMind>
                <ToyIdea Name="Stroll"><ToyWalk Pace="2"/><ToyJump/><ToyDoubt After="1.5"/></ToyIdea>
              </ToyMind>
            </Object>
            """);

        Assert.True(beetle.IsTemplate);
        Assert.Equal(("Beetle", "Bug", 13), (beetle.Name, beetle.Tag, beetle.Layer));
        var vigor = beetle.Require<ToyVigor>();
        Assert.Equal((120, ToyMood.Cross, LayerMask.Of("Player, PlayerHitbox")), (vigor.Points, vigor.Mood, vigor.Fears));
        var gun = beetle.Require<ToyGun>();
        Assert.Equal((new FloatRange(0.5f, 1f), new Vector2(0f, 6f)), (gun.Speed, gun.Targets[1]));
        Assert.Same(beetle.Child("Head/Mouth"), gun.Mouth);
        Assert.Same(Assets.Template("Shots/Pea"), gun.Shot);
        Assert.Same(gun, beetle.Require<ToyHolster>().First);
        var head = beetle.Child("Head")!;
        Assert.Equal((new Vector2(0.4f, 0.3f), 90f, new Vector2(2f)), (head.LocalPosition, head.LocalRotation, head.LocalScale));
        var idea = beetle.Require<ToyMind>().Ideas[0];
        Assert.Equal([beetle.Require<ToyWalk>(), beetle.Require<ToyJump>()], idea.Deeds);
        Assert.Equal(1.5f, idea.Doubt!.After);
    }

    [Fact]
    public void What_a_shorthand_stands_for_is_changed_and_inherited_like_anything_else()
    {
        Assets.Add("Herds/Two.xml", "<Object><ToyHerd Heads='2'/><Object Name='Head2' Turn='90'/></Object>");
        var herd = Files.Template("<Object Base='Herds/Two'><Remove Name='Head1'/><Object Name='Head2' Tag='Last'/></Object>");

        var head = Assert.Single(herd.Children);
        Assert.Equal(("Head2", "Last", 90f, new Vector2(2f, 0f)), (head.Name, head.Tag, head.LocalRotation, head.LocalPosition));
    }

    [Fact]
    public void What_starts_from_a_template_changes_adds_and_removes()
    {
        Assets.Add("Bugs/Walker.xml", """
            <Object Name="Walker" Tag="Bug">
              <ToyVigor Points="50" Mood="Cross"/>
              <ToyGun Mouth="#Mouth"/>
              <Object Name="Mouth" At="1 0"/>
              <Object Name="Tail" At="2 0"/>
              <ToyMind>
                <ToyIdea Name="Stroll"><ToyWalk/><ToyDoubt After="2"/></ToyIdea>
                <ToyIdea Name="Rest"/>
              </ToyMind>
            </Object>
            """);
        var bug = Files.Template("""
            <Object Name="Runner" Base="Bugs/Walker">
              <ToyVigor Points="70"/>
              <ToyVigor Points="5"/>
              <Remove Name="Mouth"/>
              <Object Name="Tail" Turn="45"/>
              <Object Name="Horn"/>
              <ToyMind>
                <Remove Name="Rest"/>
                <ToyIdea Name="Stroll"><ToyWalk Pace="9"/><ToyJump/></ToyIdea>
                <ToyIdea Name="Sleep"/>
              </ToyMind>
            </Object>
            """);

        Assert.Equal(("Runner", "Bug"), (bug.Name, bug.Tag));
        var vigors = new List<ToyVigor>();
        bug.GetAllBelow(vigors);
        Assert.Equal([(70, ToyMood.Cross), (5, ToyMood.Calm)], vigors.Select(v => (v.Points, v.Mood)));
        Assert.Null(bug.Require<ToyGun>().Mouth);
        Assert.Equal(["Tail", "Horn"], bug.Children.Select(c => c.Name));
        Assert.Equal((new Vector2(2f, 0f), 45f), (bug.Children[0].LocalPosition, bug.Children[0].LocalRotation));
        var ideas = bug.Require<ToyMind>().Ideas;
        Assert.Equal(["Stroll", "Sleep"], ideas.Select(i => i.Name));
        Assert.Equal((9f, 2f), (((ToyWalk)ideas[0].Deeds[0]).Pace, ideas[0].Doubt!.After));
        Assert.Equal(2, ideas[0].Deeds.Count);
        Assert.Equal(50, Assets.Template("Bugs/Walker")!.Require<ToyVigor>().Points);
    }

    [Fact]
    public void A_style_gives_an_element_of_a_class_below_its_own_what_it_has()
    {
        Assets.Add("Signs.xml", """
            <Templates>
              <ToySign Name="Plain" Height="30"/>
              <ToySign Name="Loud" Base="Signs/Plain" Color="#f00"/>
            </Templates>
            """);
        var board = Files.Template("""<Object><ToyBigSign Base="Signs/Loud" Words="Hi"/><Object Base="Loud" Name="Other"/></Object>""");

        var sign = board.Children[0].Require<ToyBigSign>();
        Assert.Equal(("Hi", 30f, new Color(1f, 0f, 0f)), (sign.Words, sign.Height, sign.Color));
        Assert.Single(board.Children[0].Components);
        Assert.Equal(30f, board.Children[1].Require<ToySign>().Height);
    }

    [Fact]
    public void Templates_may_refer_to_each_other_in_circles()
    {
        Assets.Add("Circle/Hen.xml", """<Object><ToyGun Shot="Circle/Egg"/><ToyVigor Points="1"/></Object>""");
        Assets.Add("Circle/Egg.xml", """<Object><ToyGun Shot="Circle/Hen"/><ToyHolster First="Circle/Hen"/></Object>""");
        var hen = Assets.Template("Circle/Hen")!;
        var egg = hen.Require<ToyGun>().Shot!;
        Assert.Same(hen, egg.Require<ToyGun>().Shot);
        Assert.Same(hen.Require<ToyGun>(), egg.Require<ToyHolster>().First);
    }

    [Fact]
    public void Definitions_are_assets_of_their_own_and_shared_by_copies()
    {
        Assets.Add("Tunes/All.xml", """
            <Templates>
              <ToyTune Name="Waltz" Tempo="90"><ToyTone Name="Low" Pitch="110"/><ToyTone Name="High" Pitch="880"/></ToyTune>
              <ToyTune Name="Polka" Base="Waltz"><ToyTone Name="High" Pitch="440"/></ToyTune>
            </Templates>
            """);
        var polka = Assets.Get<ToyTune>("Polka")!;
        Assert.Equal((90f, 110f, 440f), (polka.Tempo, polka.Tones[0].Pitch, polka.Tones[1].Pitch));
        var player = Files.Template("""<Object><ToyPlayer Tune="Waltz"/></Object>""").Copy().Require<ToyPlayer>();
        Assert.Same(Assets.Get<ToyTune>("Tunes/All/Waltz"), player.Tune);
        Assert.True(Assets.Has("ToyTune/Waltz"));
        Assert.False(Assets.Has("Template/Waltz"));
        Assert.Contains("Tunes/All/Polka", Assets.All("ToyTune"));
    }
}
