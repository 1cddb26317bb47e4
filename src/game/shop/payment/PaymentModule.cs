using Com.QuillMoor.Core.Engine.Module.Api;

namespace Payment;

/// <summary>The module that will talk to a store. Payment is not built yet: it posts no event.</summary>
public sealed class PaymentModule() : AbsModule("paymentModuleVersion")
{
    public IMessageBusAdapter? MessageBusAdapter { get; private set; }

    public void SetMessageBusAdapter(IMessageBusAdapter adapter) => MessageBusAdapter = adapter;
}
