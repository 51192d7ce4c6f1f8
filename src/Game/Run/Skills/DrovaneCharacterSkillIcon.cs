namespace Drovane.Run.Skills;

/// <summary>Tells which skill runs.</summary>
public sealed class DrovaneCharacterSkillIcon : Component
{
    private string _shown = "";
    private Vector2 _anchor;

    public void UpdateIcon(string skillId)
    {
        if (skillId == _shown)
            return;

        _shown = skillId;
        if (Assets.Get<Sprite>("SkillIcon" + skillId) is { } sprite)
            Require<Picture>().Sprite = sprite;
        else
            S.Log.Warning($"Skill Icon Sprite Not found for skill effect name {skillId}");
    }

    /// <summary>Makes room for what sits on the head.</summary>
    public void SetAnchorPositionYOffset(float offset) => Object.LocalPosition = _anchor + new Vector2(0f, offset);

    protected override void OnCreated() => _anchor = Object.LocalPosition;
}
