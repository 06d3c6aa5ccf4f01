/*
 * Reads the method calls that a template attaches to an event, runs them when the event occurs and
 * carries them over when an object is copied. Read fills a Calls field from JSON, ReadArgument
 * turns the optional value into an Argument, and operator() sends each call to its target before
 * the plain subscribers run. FieldKind gives the field system the functions for reading and
 * copying.
 */
#include "engine/ui/calls.h"

#include "engine/json.h"
#include "engine/log.h"
#include "engine/scene_object.h"

#include <algorithm>

namespace engine {
namespace {

// "#id" becomes a reference to an object and other text stays text. Null, arrays and objects give
// the empty argument, for which operator() puts in the sender.
Argument ReadArgument(const Json& value, const FieldContext& context)
{
    if (value.IsBool()) return value.Bool();
    if (value.IsText()) {
        if (value.Text().starts_with('#'))
            return Ref<SceneObject>(context.Object(std::string_view(value.Text()).substr(1)));
        return value.Text();
    }
    if (!value.IsNumber()) return {};
    const double number = value.Number();
    const int whole = TruncateTo<int>(number);
    // A number without a fraction becomes an int, so 3 and 3.0 both give 3, while 2.5 stays a
    // float.
    if (static_cast<double>(whole) == number) return whole;
    return static_cast<float>(number);
}

bool Read(void* field, const Json& value, const FieldContext& context)
{
    // A value that is no array leaves the field as it was. A faulty item in an array is reported
    // and skipped, and the rest are still read.
    if (!value.IsArray()) return false;
    Calls& calls = *static_cast<Calls*>(field);
    calls.Clear();
    for (const Json& item : value.Items()) {
        const std::string& target = item["target"].Text();
        SceneObject* object = target.starts_with('#') ? context.Object(std::string_view(target).substr(1)) : nullptr;
        if (!object || item["call"].Text().empty())
            context.Complain("a call needs a target \"#id\" and the name of a method");
        else
            calls.Add(*object, item["call"].Text(), ReadArgument(item["with"], context));
    }
    return true;
}

} // namespace

void Calls::Add(SceneObject& target, std::string method, Argument argument)
{
    named.push_back({&target, std::move(method), std::move(argument)});
}

void Calls::Clear()
{
    named.clear();
    Event<>::Clear();
}

void Calls::operator()(SceneObject& sender) const
{
    // Works on a copy, since a callback may change the list.
    const std::vector<Named> first = named;
    const Event<> then = *this;
    const Argument standard = Ref<SceneObject>(&sender);
    for (const Named& call : first) {
        // The target may have been destroyed since the call was added, even by an earlier callback
        // of this round.
        if (!call.target) continue;
        const bool given = !std::holds_alternative<std::monostate>(call.argument);
        if (!call.target->Send(call.method, given ? call.argument : standard))
            Log(LogKind::Warning,
                sender.name + " calls " + call.method + ", which " + call.target->name + " doesn't have");
    }
    then();
}

bool Calls::Names(const Component& component, const MethodInfo& method) const
{
    // Compares the functions behind the names, so a method registered under two names is found by
    // either.
    return std::ranges::any_of(named, [&](const Named& call) {
        const MethodInfo* called =
            call.target == &component.object ? component.Type().FindMethod(call.method) : nullptr;
        return called && called->call == method.call;
    });
}

const FieldType& FieldKind<Calls>::Type()
{
    static const FieldType type{
        FieldType::Shape::Calls, &Read, [](void* to, const void* from, const ObjectCopies& copies) {
            Calls& copy = *static_cast<Calls*>(to);
            // Subscribers are not taken over. Targets and object arguments are passed through the
            // table of copies, so that a copied widget calls into its own copied tree.
            copy.named = static_cast<const Calls*>(from)->named;
            for (Calls::Named& call : copy.named) {
                call.target = call.target ? copies(call.target.Get()) : nullptr;
                if (auto* object = std::get_if<Ref<SceneObject>>(&call.argument); object && *object)
                    *object = copies(object->Get());
            }
        }};
    return type;
}

} // namespace engine
