namespace ORV.Services;

/// <summary>The game's side of buying with real money. No store is connected, so it only knows which one it would use.</summary>
public class PaymentService
{
    /// <summary>Whether purchases are tests or real.</summary>
    public enum Enviroment
    {
        Staging,
        Production,
    }

    /// <summary>None until the start-up has got this far.</summary>
    public Enviroment? Environment { get; private set; }

    public virtual void InitOnStartup(Enviroment environment) => Environment = environment;
}
