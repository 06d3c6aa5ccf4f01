#pragma once
#include "engine/ui/layout/declared.h"
#include "engine/ui/layout/layout_text.h"
#include "engine/ui/layout/scope.h"
#include "engine/ui/layout/theme.h"

namespace engine {

/// How the elements around an item affect its look.
struct Surroundings {
    enum class Parent { None, Column, Row, Layers, Tabs, Scroll, Screen };
    Parent parent = Parent::None;
    bool inCell = false;
    bool overTerrain = false; // the item has no plate behind it
    bool isPacked = false;    // neighbours close the gap when the item is hidden
    bool stretches = false;   // buttons share the row's width
    bool areChoices = false;  // lit buttons show what is chosen: code leaves them normal and disables the others
    int depth = 0, layer = 0; // depth and layer of the panels that are created here
    int tabGroup = 0;
    const theme::Size* size = &theme::sizes[0];
};

/// Everything that the layouts say about one item, such as a button or a list: on its own line, and in the layouts of
/// the components that this line names.
struct Thing {
    struct Name {
        Scope* scope = nullptr;
        std::string path;
        Role role = Role::Holder;
        const ComponentType* type = nullptr;
    };
    struct Call {
        std::string target, method;
        Json argument;
    };
    struct Child {
        const LayoutLine* line;
        Scope* scope;
    };

    const LayoutLine* line = nullptr; // the line where the item begins
    std::string kind;
    std::vector<std::string> options; // if options contradict each other, the first one counts
    Json settings = Json::Object();
    std::optional<std::string> caption;
    std::vector<Name> names; // names whose fields have no object yet
    std::vector<Call> calls;
    std::vector<Child> children;
    std::list<Element::Part> tableParts; // components of the game that belong on a list's table

    bool Is(std::string_view option) const { return std::ranges::find(options, option) != options.end(); }
    /// The first name of this role.
    const Name* Named(Role role) const;
    /// The entry of one of the theme's tables that an option chooses.
    template <class T, std::size_t N> const T* Chosen(const T (&table)[N]) const
    {
        for (const std::string& option : options)
            if (const T* found = std::ranges::find(table, option, &T::name); found != table + N) return found;
        return nullptr;
    }
};

/// The name of the object for a field: "tabs2" for "tabs[2]".
std::string ObjectName(std::string_view path);

/// The result of Dress, which gives an element the components and the shape of an item, and the item's fields their
/// objects.
struct Dressed {
    Element* content = nullptr; // the element that takes the item's children
    Element* table = nullptr;   // the element that takes the item's templates
    Surroundings inside;
    std::vector<Element*> inner; // further elements of the item, whose fields its line may set as well
    Json::Object place;          // position and size of an item that lies directly on a screen
};
Dressed Dress(Thing& thing, Element& element, const Surroundings& around, bool asSample);

/// The elements of a class's template. Throws Error(Format) with file and line.
Element Compose(const ComponentType& type, bool asSample);

} // namespace engine
