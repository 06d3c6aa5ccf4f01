#pragma once
#include "engine/component.h"
#include "engine/json.h"

#include <list>
#include <optional>

namespace engine {

/// A box of a layout whose names have been looked up: what it is made of and how much room it wants. It becomes an
/// object of the template when it has a name or a part.
struct Element {
    /// A component. Values that depend on the place stand as "$width", "$height", "$region", "$columns", "$padding",
    /// "$cellWidth", "$cellHeight", "$position" and "$size"; a template of `cells` as its key.
    struct Part {
        const ComponentType* type = nullptr;
        Json values = Json::Object();
        bool isLook = true; // false for components that the game defines
    };
    /// A template whose objects code will put here.
    struct Cell {
        std::string key;
        std::shared_ptr<Element> root;
    };
    enum class Flow { Layers, Row, Column, Screen };
    /// How objects that code makes below the element are laid out. InPlace: each fills the element.
    enum class Table { InPlace, Natural, List, Grid };

    std::string id, name, tag;
    std::vector<std::string> aliases; // further names by which tests find the object
    std::list<Part> parts;
    Json look; // a tree written by hand, in place of parts
    std::list<Element> children;
    std::vector<Cell> cells;
    bool active = true;
    int layer = 0;

    Flow flow = Flow::Layers;
    Table table = Table::InPlace;
    int columns = 0;       // number of columns of a table; 0: one in a list, as many as have room in a grid
    bool isGrid = false;   // the object lies in the middle of the first cell
    Vec2 least{0};         // smallest size, even if the children need less
    float wanted = 0;      // width in which a caption's translation is whole; it gets this only in a row with free room
    Vec2 fixed{0};         // exact size; 0: as the content needs
    float grownHeight = 0; // smallest height if the element or a child grows
    Vec2 grow{0};          // the element's share of the free room
    bool fills[2] = {};    // whether the element fills its slot: across, down
    Vec2 align{0.5f};      // position in its slot, from the lower left
    Vec2 pivot{0.5f};      // the point of the element at which its object lies
    Vec2 padding{0};
    float gap = 0;
    float justify = 0;       // where the children lie if they leave room: 0 at the start, 1 at the end
    bool isEven = false;     // all children have the same length
    bool scrolls = false;    // the children may be longer than the element
    bool isOverlay = false;  // covers the parent, padding included, and takes no room
    bool liesBehind = false; // drawn behind its neighbours
    bool takesSpare = false; // also takes free room above and below, equally on both sides
    bool isAtOrigin = false; // lies in the middle of the window, wherever its parent is

    Part& Add(std::string_view type, Json::Object values = {});
};

/// The tree of an object template. With `asSample` it has no components of the game, and a few cells in each list.
Json Place(const Element& root, bool asSample);

} // namespace engine
