using ORV.Models;

namespace ORV.Services;

/// <summary>Owns knowledge, which pays for skills. Gaining it is not built yet.</summary>
public class KnowledgepointService
{
    public virtual bool CanUseKnowledgePoint(KnowledgePointModel? knowledgePoint) => knowledgePoint is { Load: > 0 };

    public virtual void UseKnowledgePoint(KnowledgePointModel? knowledgePoint) => Unbuilt.Reached("Gaining knowledge");
}
