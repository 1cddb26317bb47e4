using ORV.Models;
using ORV.UI;

namespace ORV.Views;

/// <summary>Introduces the partner found in a stage. The popup is not built yet.</summary>
public class CoopPickUpView : BaseDataView<CoopPartnerModel>;
