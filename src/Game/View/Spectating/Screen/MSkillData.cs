namespace Tavrin.View;

/// <summary>A cell in the list of a watched player's skills.</summary>
public sealed class MSkillData
{
    /// <summary>A row of <c>RoleSkills</c>; 0 for an empty cell.</summary>
    public int skillID;
    public string imgName = "";
    public bool isSelect;
}
