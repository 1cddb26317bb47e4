using ORV.Game.Characters;

namespace ORV.Flow;

/// <summary>Sends a figure of the story walking; the script does not wait for it.</summary>
public static class Flow_Agent_SetTargetPosition
{
    public static void In(GameObject? agent, Vector3 targetPosition) =>
        agent.Acting<ScriptedAgentController>()?.SetTargetPosition(targetPosition);
}

/// <summary>Tells a figure of the story what to face while it stands.</summary>
public static class Flow_Agent_SetLookAt
{
    public static void In(GameObject? agent, GameObject? target) =>
        agent.Acting<ScriptedAgentController>()?.LookAt = target.OrNull()?.Transform;
}

/// <summary>Lets a figure of the story talk, or fall silent.</summary>
public static class Flow_Agent_SetTalking
{
    public static void In(GameObject? agent, bool isTalking) => agent.Acting<ScriptedAgentController>()?.IsTalking = isTalking;
}

/// <summary>Sends the parrot flying; the script does not wait for it.</summary>
public static class Flow_Didarura_SetTargetPosition
{
    public static void In(GameObject? parrot, Vector3 targetPosition) =>
        parrot.Acting<TutorialDidarura>()?.SetTargetPosition(targetPosition);
}

/// <summary>Tells the parrot what to face at rest.</summary>
public static class Flow_Didarura_SetLookAt
{
    public static void In(GameObject? parrot, GameObject? target) =>
        parrot.Acting<TutorialDidarura>()?.LookAt = target.OrNull()?.Transform;
}

/// <summary>Lets the parrot talk, or fall silent.</summary>
public static class Flow_Didarura_SetTalking
{
    public static void In(GameObject? parrot, bool isTalking) => parrot.Acting<TutorialDidarura>()?.IsTalking = isTalking;
}
