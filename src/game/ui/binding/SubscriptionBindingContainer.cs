using System.Reflection;
using ORV.Localization;

namespace ORV.Infrastructure.MVFramework;

/// <summary>Ties a view to a type of model: shows its members, follows each publication, and forwards widget events.</summary>
/// <remarks>A view chains its bindings, ends with <see cref="Finish"/>, and undoes all with <see cref="Unsubscribe"/>.</remarks>
public class SubscriptionBindingContainer<T> : ISubscriptionBindingContainer
{
    private const BindingFlags Public = BindingFlags.Public | BindingFlags.Instance;

    private readonly List<PropertyMap> _bindingMap = [];
    private readonly List<Action<T>> _modelChangeSubs = [];
    private readonly Subscriptions _subscriptions = new();
    private readonly ORVMessageBroker _messageBroker;
    private readonly ModelCache _modelCache;
    private readonly ViewLocalizationHelper _locaHelper;
    private readonly object _view;
    private string _prefix = "";
    private T _model;

    public SubscriptionBindingContainer(
        ORVMessageBroker messageBroker,
        ModelCache modelCache,
        ViewLocalizationHelper locaHelper,
        T model,
        object view)
    {
        _messageBroker = messageBroker;
        _modelCache = modelCache;
        _locaHelper = locaHelper;
        _model = model;
        _view = view;
        _subscriptions.Add(messageBroker.Listen<T>(view as EngineObject, UpdateView));
    }

    /// <summary>Source names of the following bindings count from this member.</summary>
    public SubscriptionBindingContainer<T> For(string sourceName)
    {
        _prefix = sourceName + ".";
        return this;
    }

    /// <summary>Shows a dotted member path in a text, toggle, slider or input field; the label gets its translation.</summary>
    public SubscriptionBindingContainer<T> Bind(Component widget, string sourceName, Text? label = null)
    {
        _locaHelper.Translate(label, sourceName);
        return BindFormat(widget, null, sourceName);
    }

    /// <summary>Shows the member that is named like the view's public field that holds the widget.</summary>
    public SubscriptionBindingContainer<T> Bind(Component widget, Text? label = null) =>
        Bind(widget, GetViewFieldName(widget), label);

    public SubscriptionBindingContainer<T> BindFormat(Component widget, string? format, params IEnumerable<string> sourceNames)
    {
        _bindingMap.Add(new PropertyMap(widget, [.. sourceNames.Select(ResolveSourceName)], format));
        return this;
    }

    /// <summary>Replaces all listeners that code has added to the button.</summary>
    public SubscriptionBindingContainer<T> BindButton(Button button, Action callback)
    {
        _subscriptions.Add(button.OnClick, callback);
        return this;
    }

    /// <summary>The callback gets the model as it is at the click.</summary>
    public SubscriptionBindingContainer<T> BindButton(Button button, Action<T> callback) =>
        BindButton(button, () => callback(_model));

    public SubscriptionBindingContainer<T> BindButton<TU>(Button button, TU parameter, Action<T, TU> callback) =>
        BindButton(button, () => callback(_model, parameter));

    public SubscriptionBindingContainer<T> BindToggle(Toggle toggle, Action<bool> callback, bool reverseOutput = false) =>
        Listen(toggle.OnValueChanged, reverseOutput ? isOn => callback(!isOn) : callback);

    public SubscriptionBindingContainer<T> BindInput(InputField input, Action<string> callback) =>
        Listen(input.OnValueChanged, callback);

    public SubscriptionBindingContainer<T> BindModelChangeAction(Action<T> callback)
    {
        _subscriptions.Add(_messageBroker.Listen(_view as EngineObject, callback));
        _modelChangeSubs.Add(callback);
        return this;
    }

    /// <summary>Applies the current model for the first time.</summary>
    public virtual void Finish()
    {
        if (_model is null)
            return;

        foreach (var callback in _modelChangeSubs)
            callback(_model);
        UpdateView(_model);
    }

    public virtual void Unsubscribe() => _subscriptions.End();

    private void UpdateView(T model)
    {
        _model = model;
        foreach (var binding in _bindingMap)
            binding.UpdateValues(model);
    }

    private SubscriptionBindingContainer<T> Listen<TValue>(Signal<TValue> signal, Action<TValue> callback)
    {
        _subscriptions.Add(signal, callback);
        return this;
    }

    private string GetViewFieldName(Component widget) =>
        Array.Find(_view.GetType().GetFields(Public), field => ReferenceEquals(field.GetValue(_view), widget))?.Name
        ?? throw new ArgumentException($"No public field of {_view.GetType().Name} holds {widget}.", nameof(widget));

    private MemberInfo[] ResolveSourceName(string sourceName)
    {
        var owner = _model?.GetType() ?? typeof(T);
        List<MemberInfo> path = [];
        foreach (string name in (_prefix + sourceName).Split('.'))
        {
            var member = _modelCache.GetMember(owner, name)
                ?? (MemberInfo?)owner.GetProperty(name, Public)
                ?? owner.GetField(name, Public)
                ?? throw new ArgumentException($"{owner.Name} has no public property or field '{name}'.", nameof(sourceName));
            path.Add(member);
            owner = member is PropertyInfo property ? property.PropertyType : ((FieldInfo)member).FieldType;
        }

        return [.. path];
    }
}
