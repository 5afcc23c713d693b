namespace Orvane.PaymentTermsPopups;

/// <summary>The view of the payment terms, whose text is in the template.</summary>
public sealed class PaymentTermsPopup : RootObject;
