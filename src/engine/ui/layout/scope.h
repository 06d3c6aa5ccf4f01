#pragma once
#include "engine/ui/layout/element.h"

#include <functional>
#include <map>
#include <set>

namespace engine {

/// One component of the game in a layout, with the objects that its fields have been given so far. Fields are named by
/// paths: "title", "tabs[2]", "rows[0].name".
class Scope {
public:
    Scope(Element::Part& part, std::string objectId, Scope* outer)
        : part(part), objectId(std::move(objectId)), outer(outer)
    {
    }

    Element::Part& part;
    const std::string objectId;
    Scope* const outer;    // the component around this one, whose names can be used here, too
    bool fillsRest = true; // whether fields that the layout doesn't name get objects, too
    std::set<std::string> usedHandlers;

    struct Found {
        std::string path;
        const FieldType* type = nullptr;
    };
    /// A list that is named without an index stands for its next free item.
    std::optional<Found> Find(std::string_view written) const;
    bool IsBound(const std::string& path) const { return bound.contains(path); }
    void Bind(const std::string& path, Json value) { bound[path] = std::move(value); }

    using Fill = std::function<void(const Found&)>;
    /// Writes the fields into the part, after `fill` has been asked to bind each that has no object yet.
    void Close(const Fill& fill);

private:
    Json ValueOf(const Found& field, const Fill& fill);
    std::map<std::string, Json> bound;
};

} // namespace engine
