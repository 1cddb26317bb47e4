namespace ORV.Flow;

/// <summary>A lesson that the parrot gives.</summary>
public abstract class ParrotLesson : Lesson
{
    public Texture DidaruraImage = null!;
}
