namespace Drovane.Kit;

/// <summary>Shows one of several models.</summary>
public class CharacterSwitchModel : CharacterAbility
{
    [Authored("The models to choose from.", Required = true)] public List<SceneObject> CharacterModels { get; init; } = [];

    [Authored("The one shown now.")] public int CurrentIndex { get; set; }

    protected override void Initialization() => SwitchModel(CurrentIndex);

    /// <summary>The next one, after the last the first again.</summary>
    public void SwitchToNext() => SwitchModel(CharacterModels.Count == 0 ? 0 : (CurrentIndex + 1) % CharacterModels.Count);

    public virtual void SwitchModel(int index)
    {
        if (index < 0 || index >= CharacterModels.Count)
            return;

        CurrentIndex = index;
        for (var i = 0; i < CharacterModels.Count; i++)
            CharacterModels[i].Active = i == index;
        Character.ShowModel(CharacterModels[index]);
    }
}
