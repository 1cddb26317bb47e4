namespace ORV.Views;

/// <summary>What one action button in the world shows. Action buttons are not built yet.</summary>
public class UiDataActionbutton;
