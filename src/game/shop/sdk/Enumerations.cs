namespace PaymentSDK;

/// <summary>The kinds of store that the payment library can be set up for.</summary>
public enum ConfigPaymentProvider { GooglePlay, Amazon, Samsung }

/// <summary>The service that books the payments.</summary>
public enum ConfigPaymentBackend { production, staging, develop, local }

/// <summary>What the library can report to a callback.</summary>
public enum QMPurchaseEvent
{
    QMPurchaseEventUnknown,
    QMPurchaseEventPurchasableProductsUpdated,
    QMPurchaseEventUnknownProductsFound,
    QMPurchaseEventRequestingProductsFailed,
    QMPurchaseEventPendingPurchasesUpdated,
    QMPurchaseEventCompleted,
    QMPurchaseEventFinished,
    QMPurchaseEventPurchased,
    QMPurchaseEventFailed,
    QMPurchaseEventFailedAsRestorable,
    QMPurchaseEventCancelled,
    QMPurchaseEventTracked,
    QMPurchaseEventConnectedToService,
    QMPurchaseEventFailedToConnectToService,
    QMPurchaseEventStoreFound = 94,
    QMPurchaseEventStoreMissing,
    QMPurchaseEventAutentificationFailed,
    QMPurchaseEventAuthentificated,
    QMPurchaseEventProductAlreadyInUse,
    QMPurchaseEventDidLostConnectivity,
}

/// <summary>Why a payment has failed.</summary>
public enum QMPaymentError
{
    QMPaymentErrorUnknown,
    QMPaymentErrorQuillPaymentInvalidResponse,
    QMPaymentErrorQuillPaymentNotReachable,
    QMPaymentErrorPaymentProviderNotReachable,
    QMPaymentErrorPaymentProviderInvalidProductId,
    QMPaymentErrorPaymentProviderUnavailableProductId,
    QMPaymentErrorPaymentProviderUserCancelled,
}
