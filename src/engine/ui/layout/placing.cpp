/*
 * Turns a tree of elements into the Json of the objects that show it, with sizes and positions
 * worked out. Sizes are gathered upwards first: WishOf and ContentOf call each other down to the
 * leaves. Places are then given out downwards: Put writes an object, and PutChildren divides its
 * room and calls Put for the children. PutCells builds the cells of tables as templates, and
 * Filled sets these and the measured values where parts refer to them. Wishes are remembered by
 * the address of an element, so the tree must not change while a Placer works on it.
 */
#include "engine/ui/layout/element.h"

#include "engine/graphics/shapes.h"
#include "engine/ui/layout/theme.h"
#include "engine/ui/ui_stage.h"

#include <cmath>
#include <map>
#include <numeric>

namespace engine {
namespace {

using Flow = Element::Flow;
using Table = Element::Table;
using Values = std::map<std::string, Json, std::less<>>;

Json Numbers(std::initializer_list<float> numbers)
{
    Json::Array all;
    for (const float number : numbers) all.emplace_back(double(number));
    return all;
}

// Replaces texts such as "$size" at any depth; for an element of 200 by 40 that one becomes [200,
// 40]. The element's own values come before templates of the same name, and a name found in
// neither stays as it is.
Json Filled(const Json& value, const Values& own, const Values& templates)
{
    if (value.IsText() && value.Text().starts_with('$')) {
        for (const Values* values : {&own, &templates})
            if (const auto found = values->find(value.Text()); found != values->end()) return found->second;
    } else if (value.IsArray()) {
        Json::Array items;
        for (const Json& item : value.Items()) items.push_back(Filled(item, own, templates));
        return items;
    } else if (value.IsObject()) {
        Json::Object members;
        for (const auto& [name, member] : value.Members()) members.emplace_back(name, Filled(member, own, templates));
        return members;
    }
    return value;
}

// Overlays and elements at the origin are placed apart from the others. Share and PutChildren must
// skip the same children, as they match lengths to children by order alone.
bool TakesRoom(const Element& element) { return !element.isOverlay && !element.isAtOrigin; }
/// The axis along which the children lie: 0 across, 1 down; none for layers.
int AxisOf(const Element& element) { return element.flow == Flow::Row ? 0 : element.flow == Flow::Column ? 1 : -1; }

class Placer {
public:
    explicit Placer(bool asSample) : asSample(asSample) {}

    // The rectangle has its middle at 0. The root must be an element for which Put makes an
    // object, as the first one made is returned.
    Json Root(const Element& root, Vec2 size)
    {
        Json::Array made;
        Put(root, Rect::At(size * -0.5f, size), Vec2(0), made, {});
        return std::move(made.front());
    }

    struct Wish {
        Vec2 size{0}, grow{0};
    };
    // The returned reference stays valid while other wishes are added, because entries of a
    // std::map don't move.
    const Wish& WishOf(const Element& element)
    {
        if (const auto known = wishes.find(&element); known != wishes.end()) return known->second;
        Wish wish = element.flow == Flow::Screen ? Wish{} : ContentOf(element);
        for (const int axis : {0, 1}) {
            // What scrolls needs no room for its content in that direction. For layers the axis is
            // -1, so this doesn't apply to them.
            if (element.scrolls && axis == AxisOf(element)) wish.size[axis] = 0;
            wish.size[axis] = std::max(wish.size[axis] + 2 * element.padding[axis], element.least[axis]);
            // An element without a weight of its own grows if something in it does, but with a
            // weight of at most 1.
            wish.grow[axis] = element.grow[axis] > 0 ? element.grow[axis] : std::min(wish.grow[axis], 1.0f);
            if (element.fixed[axis] <= 0) continue;
            // A fixed size includes the padding and overrides the least size. With content of 100,
            // padding 10 and a least size of 150 the wish is 150; with 80 fixed it is 80.
            wish.size[axis] = element.fixed[axis];
            wish.grow[axis] = 0;
        }
        // An element wider than the screen is shrunk, so it may be higher by the same factor.
        const float highest = element.grownHeight * std::max(wish.size.x / theme::RoomAcross(), 1.0f);
        // Comes after the fixed sizes, which have set grow to 0, so a fixed height isn't raised
        // here.
        if (wish.grow.y > 0) wish.size.y = std::max(wish.size.y, highest);
        return wishes[&element] = wish;
    }

private:
    // Across the axis the largest child counts, along it the sum. A row of 100 and 60 with a gap
    // of 10 wishes for 170, or for 210 if it is even, since both then take 100. Layers have no
    // axis and keep the largest size in both directions.
    Wish ContentOf(const Element& element)
    {
        Wish all;
        const int axis = AxisOf(element);
        float count = 0, length = 0;
        for (const Element& child : element.children) {
            if (!TakesRoom(child)) continue;
            const Wish& wish = WishOf(child);
            all = {glm::max(all.size, wish.size), glm::max(all.grow, wish.grow)};
            if (axis >= 0) length += wish.size[axis];
            ++count;
        }
        if (axis >= 0 && count > 0)
            all.size[axis] = (element.isEven ? all.size[axis] * count : length) + element.gap * (count - 1);
        if (element.table == Table::Natural) return all;
        for (const Element::Cell& cell : element.cells) {
            if (!TakesRoom(*cell.root)) continue;
            const Wish& wish = WishOf(*cell.root);
            Vec2 size = wish.size;
            if (element.table == Table::InPlace)
                all.grow = glm::max(all.grow, wish.grow);
            else
                size.x = (size.x + element.gap) * float(std::max(element.columns, 1)) - element.gap;
            // Needs a row or column, since the axis of layers is no index.
            if (element.scrolls) size[axis] = 0;
            all.size = glm::max(all.size, size);
        }
        return all;
    }

    /// The part of its slot that a child takes.
    Rect Within(const Element& child, const Rect& slot, int along = -1)
    {
        const Wish& wish = WishOf(child);
        Vec2 size = slot.Size();
        for (const int axis : {0, 1}) {
            const bool fills = axis == along || wish.grow[axis] > 0 || (child.fills[axis] && child.fixed[axis] <= 0);
            if (!fills) size[axis] = child.fixed[axis] > 0 ? wish.size[axis] : std::min(size[axis], wish.size[axis]);
        }
        // The same fraction of slot and child coincide. In a slot from 0 to 100, a child of 40
        // lies from 30 to 70 with an alignment of 0.5, and from 60 to 100 with 1.
        return Rect::At(slot.At(child.align) - size * child.align, size);
    }

    float MissingWidth(const Element& caption)
    {
        const Wish& wish = WishOf(caption);
        // A fixed width is the layout's decision, and a growing caption gets its share of the free
        // room anyway, so neither asks for more.
        return caption.fixed.x > 0 || wish.grow.x > 0 ? 0 : std::max(caption.wanted - wish.size.x, 0.0f);
    }

    /// The lengths of the children of a row or column.
    std::vector<float> Share(const Element& element, int axis, float room)
    {
        std::vector<float> lengths, weights;
        float missing = 0; // room that translated captions lack
        for (const Element& child : element.children) {
            if (!TakesRoom(child)) continue;
            lengths.push_back(WishOf(child).size[axis]);
            weights.push_back(WishOf(child).grow[axis]);
            if (axis == 0) missing += MissingWidth(child);
        }
        if (lengths.empty()) return lengths;
        if (element.isEven) std::ranges::fill(lengths, std::ranges::max(lengths));
        room -= element.gap * float(lengths.size() - 1);
        const float weight = std::accumulate(weights.begin(), weights.end(), 0.0f);
        float needed = std::accumulate(lengths.begin(), lengths.end(), 0.0f);
        if (missing > 0 && needed < room) {
            // Elements that grow keep half of the free room.
            const float given = std::min(missing, (room - needed) * (weight > 0 ? 0.5f : 1));
            auto length = lengths.begin();
            for (const Element& child : element.children)
                if (TakesRoom(child)) *length++ += MissingWidth(child) * given / missing;
            needed += given;
        }
        // In a column that is too long, lists give way first: they scroll.
        float yielding = 0;
        for (std::size_t i = 0; i < lengths.size(); ++i)
            if (axis == 1 && weights[i] > 0) yielding += lengths[i];
        // Lists give way alone if they lose less than half of their height. With 100 fixed, a list
        // of 200 and room for 250, the list shrinks to 150. With room for 150 the lack is too
        // large and all are halved. Without lists this is false when room is short, which avoids a
        // division by 0.
        const bool listsSuffice = needed - room < yielding / 2;
        for (std::size_t i = 0; i < lengths.size(); ++i) {
            if (needed > room && !element.scrolls && listsSuffice)
                lengths[i] *= weights[i] > 0 ? 1 - (needed - room) / yielding : 1;
            else if (needed > room && needed > 0 && !element.scrolls)
                lengths[i] *= std::max(room, 0.0f) / needed;
            else if (needed < room && weight > 0)
                lengths[i] += (room - needed) * weights[i] / weight;
        }
        return lengths;
    }

    /// Heights of the free room above and below an element.
    struct Spare {
        float above = 0, below = 0;
    };

    void PutChildren(const Element& element, const Rect& rect, Vec2 origin, Json::Array& into, Spare spare)
    {
        // Padding larger than the element leaves an empty room in its middle, not a negative one.
        const Vec2 room = glm::max(rect.Size() - 2.0f * element.padding, Vec2(0));
        const Rect inner = Rect::At(rect.Center() - room * 0.5f, room);
        const int axis = AxisOf(element);
        const std::vector<float> lengths = axis < 0 ? std::vector<float>() : Share(element, axis, room[axis]);
        // Starting at minus one gap leaves n - 1 gaps for n lengths: 100 and 60 with a gap of 10
        // make 170. In a room of 300 with justify at 0.5, the first child then starts at 65.
        const float all = std::accumulate(lengths.begin(), lengths.end(), -element.gap) + element.gap * lengths.size();
        float at = axis < 0 ? 0 : std::max(room[axis] - all, 0.0f) * element.justify;
        auto length = lengths.begin();
        for (const Element& child : element.children) {
            if (child.isAtOrigin || element.flow == Flow::Screen) {
                // These ignore the rectangle of their parent and lie around the origin of the
                // whole root with the size they wish for.
                const Vec2 size = WishOf(child).size;
                Put(child, Rect::At(size * -0.5f, size), origin, into, {});
            } else if (child.isOverlay) {
                // Overlays may use the padding too, so they get the outer rectangle.
                Put(child, Within(child, rect), origin, into, spare);
            } else {
                Rect slot = inner;
                float top = rect.top + spare.above, bottom = rect.bottom - spare.below;
                if (axis == 0) {
                    slot.left += at;
                    slot.right = slot.left + *length;
                } else if (axis == 1) {
                    slot.top -= at;
                    slot.bottom = slot.top - *length;
                    // Neighbours in a column each get half of the gap between them, so that two
                    // elements that take their spare room don't overlap.
                    if (length != lengths.begin()) top = slot.top + element.gap / 2;
                    if (length != std::prev(lengths.end())) bottom = slot.bottom - element.gap / 2;
                }
                const Rect place = Within(child, slot, axis);
                Put(child, place, origin, into, {top - place.top, place.bottom - bottom});
                if (axis >= 0) at += *length++ + element.gap;
            }
        }
    }

    /// Makes the templates of the cells, and returns the room that each cell takes in the table.
    Vec2 PutCells(const Element& element, Vec2 room, Values& values, Json::Array& samples)
    {
        const bool isTable = element.table == Table::List || element.table == Table::Grid;
        const bool across = element.flow == Flow::Row;
        Vec2 step(0), padding(element.gap / 2);
        for (const Element::Cell& cell : element.cells) step = glm::max(step, WishOf(*cell.root).size + element.gap);
        for (const Element& child : element.children) step = glm::max(step, WishOf(child).size + element.gap);
        int columns = across ? 0 : std::max(element.columns, 1);
        // One gap is added to the room because each step includes one, but the last cell needs
        // none. With room for 500, cells of 90 and a gap of 10, 510 / 100 gives 5 columns, and
        // each step is then widened to 102.
        if (element.table == Table::Grid && element.columns == 0 && step.x > 0)
            columns = std::max(int((room.x + element.gap) / step.x), 1);
        if (columns > 0) step.x = (room.x + element.gap) / float(columns);
        if (across) step.y = room.y + element.gap;
        for (const Element::Cell& cell : element.cells) {
            Vec2 size = WishOf(*cell.root).size;
            if (element.table == Table::InPlace && TakesRoom(*cell.root))
                size = Within(*cell.root, Rect::At(Vec2(0), room)).Size();
            if (isTable && across) size.y = Within(*cell.root, Rect::At(Vec2(0), room)).Height();
            if (isTable && columns > 0) {
                size.x = Within(*cell.root, Rect::At(Vec2(0), step - element.gap)).Width();
                // Centres a cell in its column. In a step of 102, a cell of 92 gets a padding of
                // 5, which is half the gap, and one of 60 gets 21.
                padding.x = (step.x - size.x) / 2;
            }
            // Cells may contain tables themselves, whose templates are added to the same map
            // during this call. Filled finds a template only if its key starts with '$'.
            const Json& made = templates[cell.key] = Root(*cell.root, size);
            // A sample shows copies of the first kind of cell: three in a row, otherwise one line
            // of columns, or three lines if the table scrolls.
            if (!asSample || &cell != &element.cells.front() || element.table == Table::Natural) continue;
            const int lines = element.scrolls ? 3 : 1;
            for (int i = isTable ? (across ? 3 : columns * lines) : 1; i > 0; --i) samples.push_back(made);
        }
        values.merge(Values{{"$columns", columns}, {"$padding", Numbers({padding.x, padding.y})},
            {"$cellWidth", double(step.x)}, {"$cellHeight", double(step.y)}});
        return step;
    }

    void Put(const Element& element, Rect rect, Vec2 parent, Json::Array& into, Spare spare)
    {
        // An element that only arranges others gets no object. Its children go into the parent's
        // list and are positioned from the parent's origin. An inactive one needs an object, which
        // is what hides them.
        if (element.name.empty() && element.tag.empty() && element.parts.empty() && element.look.IsNull() &&
            element.active) {
            Values unused;
            if (!element.cells.empty()) PutCells(element, rect.Size(), unused, into);
            return PutChildren(element, rect, parent, into, spare);
        }
        // Both sides get the smaller of the two amounts, so the middle stays where it is: with 12
        // above and 5 below, each side grows by 5.
        if (const float more = std::min(spare.above, spare.below); element.takesSpare && more > 0) {
            rect.top += more;
            rect.bottom -= more;
        }
        const Vec2 size = glm::round(rect.Size());
        Values values{{"$width", int(size.x)}, {"$height", int(size.y)}, {"$size", Numbers({size.x, size.y})},
            {"$region", Numbers({0, 0, size.x, size.y})}};
        Json::Array children = element.look["children"].Items();
        Vec2 origin = rect.At(element.pivot);
        if (element.table == Table::List || element.table == Table::Grid) {
            // A table keeps half a gap around each cell; the origin of a grid is the middle of a cell.
            const Vec2 step = PutCells(element, size, values, children), outwards = element.pivot * 2.0f - 1.0f;
            // At pivot 0 outwards is -1. With a gap of 10 a list starts 5 further out, so that the
            // half gap around its first cell ends at the edge. In a grid with steps of 100 the
            // origin moves 45 inwards instead, to the middle of a cell of 90.
            origin += outwards * (element.gap - (element.isGrid ? step : Vec2(0))) * 0.5f;
        } else if (!element.cells.empty()) {
            PutCells(element, size, values, children);
        }
        // Rounded before the position and the children are worked out, so that both use the same
        // origin and positions stay whole numbers.
        origin = glm::round(origin);
        values["$position"] = Numbers({origin.x - parent.x, origin.y - parent.y, 0});
        // Inside a plate or a clipped area, children must not grow past its edge, so the free room
        // outside isn't passed on to them.
        const bool hasEdge = std::ranges::any_of(element.parts,
            [](const auto& part) { return part.type->name == "UIPlate" || part.values.Find("clipping"); });
        PutChildren(element, rect, origin, children, hasEdge ? Spare{} : spare);
        // An alias is an empty child with a special tag, by which the stage finds this object
        // under another name, such as that of its handler.
        for (const std::string& alias : element.aliases)
            children.push_back(Json::Object{{"name", alias}, {"tag", UIStage::aliasTag}});

        Json::Array components = element.look["components"].Items();
        for (const Element::Part& part : element.parts) {
            if (asSample && !part.isLook) continue;
            // By now the cells and the position are known, so all names that a part may use have
            // their values.
            components.push_back(Filled(part.values, values, templates));
            components.back().Set("type", part.type->name);
        }
        Json object = Json::Object{{"name", element.name.empty() ? "part" : element.name}};
        if (!element.id.empty()) object.Append("id", element.id);
        // Left out if the object is at its parent's origin.
        if (origin != parent) object.Append("position", values["$position"]);
        if (!element.tag.empty()) object.Append("tag", element.tag);
        if (!element.active) object.Append("active", false);
        if (element.layer != 0) object.Append("layer", element.layer);
        if (const Json* use = element.look.Find("use")) object.Append("use", *use);
        object.Append("components", std::move(components));
        if (!children.empty()) object.Append("children", std::move(children));
        into.push_back(std::move(object));
    }

    bool asSample;
    std::map<const Element*, Wish> wishes;
    Values templates;
};

} // namespace

// Looks the type up at once, so an unknown component fails here, and Put can use the type of a
// part without checking it.
Element::Part& Element::Add(std::string_view type, Json::Object values)
{
    const ComponentType* found = FindComponentType(type);
    if (!found) throw Error(ErrorKind::MissingKey, "layouts need the component " + std::string(type));
    return parts.emplace_back(Part{found, std::move(values)});
}

// The root gets exactly the size it wishes for. Each call has its own Placer, so wishes from an
// earlier state of the tree aren't used again.
Json Place(const Element& root, bool asSample)
{
    Placer placer(asSample);
    return placer.Root(root, placer.WishOf(root).size);
}

} // namespace engine
