namespace ORV.Infrastructure.MVFramework;

/// <summary>What a view needs of its bindings, whatever their model.</summary>
public interface ISubscriptionBindingContainer
{
    void Finish();

    void Unsubscribe();
}
