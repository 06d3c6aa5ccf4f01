#pragma once
#include "engine/event.h"
#include "engine/field.h"

namespace engine {

/// The callbacks of a widget: subscribers, as of an Event, and before them the methods that its template names:
///     "onClick": [ { "target": "#root", "call": "OnClickClose" }, { "target": "#list", "call": "Show", "with": 3 } ]
/// A named method that takes a value and is given none gets the widget's object.
class Calls : private Event<> {
public:
    struct Named {
        Ref<SceneObject> target;
        std::string method;
        Argument argument;
    };

    using Event<>::Add;
    using Event<>::Remove;
    using Event<>::RemoveAll;
    void Add(SceneObject& target, std::string method, Argument argument = {});
    /// Replaces all subscribers and named methods by this closure.
    void SetOnly(const Tracked& owner, std::function<void()> closure)
    {
        Clear();
        Add(owner, std::move(closure));
    }
    template <auto Method, class T> void SetOnly(T& object)
    {
        Clear();
        Add<Method>(object);
    }
    void Clear();
    bool Empty() const { return named.empty() && Event<>::Empty(); }

    void operator()(SceneObject& sender) const;
    /// Whether the template names this method of the component, under any of its names.
    bool Names(const Component& component, const MethodInfo& method) const;

private:
    friend struct FieldKind<Calls>;
    std::vector<Named> named;
};

template <> struct FieldKind<Calls> {
    static const FieldType& Type();
};

} // namespace engine
