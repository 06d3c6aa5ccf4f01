#pragma once
#include "engine/component.h"

#include <map>
#include <set>

namespace engine {

struct LayoutLine;

/// What a layout makes of a field. The controls come first.
enum class Role {
    Button,
    Toggle,
    Input,
    Popup,
    ScrollBar,
    Slider,
    Progress,
    Label,
    Sprite,
    Texture,
    Widget,
    Panel,
    ScrollView,
    Table,
    Grid,
    Collider,
    Tween,
    Other, // a component of the game
    Holder,
    Template,
    Value, // plain data without an object on the screen
};
constexpr bool IsControl(Role role) { return role <= Role::Progress; }

/// The class of the component that a layout creates for a field of this class: a subclass if it is abstract. Null if
/// there is none.
const ComponentType* Concrete(const ComponentType* type);
/// The first call for a class creates an object of it; then the class's fields and handlers are known, too.
Role RoleOf(const ComponentType& type);
Role RoleOf(const FieldType& field);

/// Converts a name to words: "Delete all" for "OnClickDeleteAllButton".
std::string InWords(std::string_view name);
/// Generates a layout for a class that has none: on a board, or as a part of something else.
LayoutLine Arrangement(const ComponentType& type, bool onBoard);

/// What the areas have set through plain_template.h.
struct PlainRules {
    std::map<const ComponentType*, std::string> looks;
    std::set<std::string, std::less<>> leftOut;
    // components that are added to each cell: of horizontal lists, and of vertical ones
    std::set<std::string> cellParts[2];
    static PlainRules& Get();
};

} // namespace engine
