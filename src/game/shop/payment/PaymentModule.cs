/*
 * Owns the practice store, the payment service and the receiver. Install puts the store behind the
 * object bridge before it makes the service, and creates the receiver last. An adapter can be set
 * only after that, because it is kept on the receiver.
 */
using Com.QuillMoor.Core.Engine.Module;
using Com.QuillMoor.Core.Engine.Module.Api;
using ORV.Store;
using RuntimeSDK;

namespace Payment;

/// <summary>Keeps the store, the service that drives it and the receiver of its answers across in-app restarts.</summary>
public sealed class PaymentModule() : AbsModule("paymentModuleVersion")
{
    public PracticeStore Store { get; } = new();
    public PaymentService PaymentService { get; private set; } = null!;
    public GameObject ReceiverObject { get; private set; } = null!;
    public PaymentReceiver PaymentReceiver { get; private set; } = null!;

    public override void Install()
    {
        Store.StandBehind(ObjectBridge.Current);
        PaymentService = new PaymentService();
        InstallPaymentReceiver();
    }

    public void InstallPaymentReceiver()
    {
        // The object must carry this very name: PaymentService writes it into its callbacks and
        // searches for it in GetMessageBus.
        ReceiverObject = ModularityUtils.CreateModularityChild(PaymentReceiver.PAYMENT_RECEIVER_ID);
        PaymentReceiver = ReceiverObject.AddComponent<PaymentReceiver>();
    }

    public void SetMessageBusAdapter(IMessageBusAdapter adapter) => PaymentReceiver.MessageBus = adapter;

    public void SetMessageBusAdapter<T>()
        where T : Component, IMessageBusAdapter, new() => SetMessageBusAdapter(ReceiverObject.AddComponent<T>());
}
