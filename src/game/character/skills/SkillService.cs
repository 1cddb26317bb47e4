using ORV.Models;

namespace ORV.Services;

/// <summary>Knows the character's skills. Learning them is not built yet.</summary>
public class SkillService(ModelCache modelCache)
{
    public bool HasLearnedSkill(string skillId) => modelCache.Get<CharacterModel>().SkillIds.Contains(skillId);

    public virtual void LearnSkill(string skillId) => Unbuilt.Reached("Learning a skill");
}
