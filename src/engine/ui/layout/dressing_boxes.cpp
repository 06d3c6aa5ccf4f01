/*
 * Turns boxes that hold other things into elements: plain containers, tables, scrolling lists,
 * boards and screens. Arrange comes first in each flow, because Pack and Table read the direction,
 * gap and alignment that it writes into the box. What the children need to know goes into result:
 * the box for the content, the table and the surroundings in result.inside. Values such as "$size"
 * stay open here, since they depend on the final place.
 */
#include "engine/ui/layout/dresser.h"

namespace engine::dressing {

void Dresser::Arrange(Element& box)
{
    const std::string& kind = thing.kind;
    const bool isRow = kind == "row" || kind == "cell" || kind == "tabs" || kind == "buttons" || thing.Is("across") ||
                       (kind.empty() && thing.Named(Role::Grid));
    const bool isLayers = kind == "layers" || kind == "pages";
    // Layers win over everything, and "down" turns a row into a column. A cell is therefore a row
    // until it says "down".
    box.flow = isLayers ? Flow::Layers : isRow && !thing.Is("down") ? Flow::Row : Flow::Column;
    Surroundings& inside = result.inside;
    // The flag is inherited, so a column nested deeper in a cell is still tight. Screen and Board
    // reset it.
    inside.inCell = inside.inCell || kind == "cell";
    const bool isTight = inside.inCell && box.flow == Flow::Column;
    box.gap = Setting("gap", isTight ? 4 : kind == "tabs" ? 8 : theme::gap);
    box.isEven = kind == "tabs" || kind == "buttons";
    // Side counts from the lower left while justify counts from the start, which is the top in a
    // column, hence the 1 - x. Without a side a column gets 1 - 1 = 0, the top, and a tight one 1
    // - 0.5 = 0.5, the middle.
    if (box.flow == Flow::Row)
        box.justify = Side("left", "right").value_or(kind == "buttons" ? 0.5f : 0);
    else
        box.justify = 1 - Side("bottom", "top").value_or(isTight ? 0.5f : 1);
    inside.parent = kind == "tabs"          ? Parent::Tabs
                    : isLayers              ? Parent::Layers
                    : box.flow == Flow::Row ? Parent::Row
                                            : Parent::Column;
    // The remainder keeps the number between 2'000'000 and 1'001'999'999, which fits an int.
    // Toggles in a tabs box use it as their common group.
    inside.tabGroup = 2'000'000 + int(std::hash<std::string>()(thing.line->place + element.id) % 1'000'000'000);
}

void Dresser::Container(bool isButton)
{
    const std::string& kind = thing.kind;
    const bool isTable = thing.Named(Role::Table) || thing.Named(Role::Grid);
    const bool hasPlate =
        kind == "cell" || kind == "panel" || isButton || thing.Named(Role::Sprite) || thing.Is("shade");
    const bool hasTexture = thing.Named(Role::Texture);
    // A named side means that the element keeps its own size in that direction and lies at that
    // side; without one it fills its slot.
    element.fills[0] = !Side("left", "right");
    element.fills[1] = !Side("bottom", "top");
    // A packed panel follows the height of its children at run time, unless it grows or has a set
    // height.
    const bool fits = kind == "panel" && thing.Is("packed") && !thing.Is("grow") && !thing.settings.Find("height");
    if (fits) element.pivot.y = Side("bottom", "top").value_or(1);
    // A texture takes precedence over a plate: the sprite field then stays untaken here, and texts
    // inside keep their outline if they had one.
    if (hasTexture) {
        AddWidget(element, Take(Role::Texture, element)->name);
    } else if (hasPlate) {
        const char* fill = thing.Is("shade") ? theme::shade : kind == "panel" ? theme::panel : theme::cell;
        AddPlate(element, Fill(fill), theme::radius, {{"raised", isButton}});
        Take(Role::Sprite, element);
        if (!thing.Is("bare")) result.inside.overTerrain = false;
    }
    // Padding scales with the font, so a box whose font is 1.5 times the first size gets 1.5 times
    // the padding.
    const Vec2 padding(hasPlate && !thing.Is("bare") ? theme::padding * size.font / theme::sizes[0].font : 0);
    // The table can share the element's object when no plate, widget or collider needs that object
    // and it isn't the root. Otherwise it gets an inner box of its own.
    if (isTable && !hasPlate && !thing.Named(Role::Widget) && !thing.Named(Role::Collider) && element.id != "root") {
        Arrange(element);
        Table(element);
    } else if (isTable) {
        element.padding = padding;
        Arrange(AddInner(element, "table"));
        Table(element.children.back());
    } else {
        element.padding = padding;
        Arrange(element);
        if (thing.Is("packed") || kind == "buttons") Pack(element);
        // fits implies "packed", so Pack has just run and the last part is its UIFlow.
        if (fits) element.parts.back().values.Set("fits", true);
        if (HasCaption()) Caption(element, LabelStyle());
    }
}

// Copies the values of the box at this moment, so flow, gap, justify and padding must be final
// before the call. Just the horizontal padding is used as margin.
void Dresser::Pack(Element& box)
{
    box.Add("UIFlow", {{"across", box.flow == Flow::Row}, {"gap", double(box.gap)}, {"justify", double(box.justify)},
                          {"size", "$size"}, {"margin", double(box.padding.x)}});
    result.inside.isPacked = true;
}

void Dresser::Table(Element& table)
{
    // Read before the flow changes below: a grid becomes a column, but its pivot and growth still
    // go by the direction that Arrange chose.
    const bool across = table.flow == Flow::Row, scrolls = table.scrolls;
    table.isGrid = thing.Named(Role::Grid);
    table.columns = int(Setting("columns", 0));
    table.table = thing.kind == "grid" || table.columns > 1 ? Element::Table::Grid : Element::Table::List;
    if (table.table == Element::Table::Grid) table.flow = Flow::Column;
    // A centred grid centres its cells if they don't fill a row.
    const bool centres = thing.kind == "grid" && thing.Is("center");
    table.pivot = {centres ? 0.5f : across && !scrolls ? table.justify : 0, 1};
    table.fills[0] = table.fills[1] = true;
    if (thing.Named(Role::Template) && !scrolls) table.grow[across ? 0 : 1] = 1;
    if (table.isGrid) {
        TakePart(Role::Grid, table, "UIGrid",
            {{"maxPerLine", "$columns"}, {"cellWidth", "$cellWidth"}, {"cellHeight", "$cellHeight"}});
    } else {
        // A single row outside a packed box shrinks when code adds more cells than fit. Scrolling
        // tables don't need this, as their content may be longer than the view.
        if (across && !scrolls && !around.isPacked && table.table == Element::Table::List &&
            thing.Named(Role::Template))
            table.Add("UIRowSqueeze", {{"size", "$size"}});
        TakePart(Role::Table, table, "UITable", {{"columns", "$columns"}, {"padding", "$padding"}});
    }
    while (thing.Named(Role::Table)) Take(Role::Table, table);
    // Must come before the splice, after which the last part may be one of the table's extra
    // parts.
    table.parts.back().values.Set("pivot", PivotName(table.pivot));
    // The splice moves the parts, so thing.tableParts is empty afterwards.
    table.parts.splice(table.parts.end(), thing.tableParts);
    result.content = result.table = &table;
    result.inside.isPacked = true;
    if (&table != &element) result.inner.push_back(&table);
}

// Builds the frame, the clipped view and the scroll bar, and returns the view for the caller to
// fill. The frame flows at right angles to the scrolling, which puts the bar below a view that
// scrolls across and to the right of one that scrolls down.
Element& Dresser::View()
{
    const bool across = thing.Is("across");
    element.least = {across ? 400 : 300, across ? 0 : 240};
    element.grow = {1, across ? 0 : 1};
    element.flow = across ? Flow::Column : Flow::Row;
    element.padding = Vec2(thing.Is("bare") ? 0 : 10);
    element.gap = 4;
    AddPlate(element, Fill(theme::well));
    Take(Role::Sprite, element);
    element.Add("BoxCollider");
    Take(Role::Collider, element);
    Element& view = AddInner(element, "scroll");
    view.grow = {1, across && !thing.settings.Find("height") ? 0 : 1};
    element.Add("UIDragForwarder", {{"scrollView", "#" + view.id}});
    Element& bar = AddInner(element, "bar");
    // Index 1 is the height and index 0 the width, so this sets the thickness of the bar in either
    // direction.
    bar.fixed[across] = theme::scrollBar;
    AddPlate(bar, theme::tab, theme::scrollBar, {{"color", theme::clear}});
    AddPlate(AddOverlay(bar, "thumb"), theme::inputRim, theme::scrollBar, {{"color", theme::clear}});
    TakePart(Role::ScrollBar, bar, "UIScrollBar",
        {{"direction", across ? "LeftToRight" : "TopToBottom"}, {"background", "#" + bar.id},
            {"foreground", "#" + bar.id + ".thumb"}});
    TakePart(Role::ScrollView, view, "UIScrollView",
        {{"movement", across ? "Horizontal" : "Vertical"},
            {across ? "horizontalScrollBar" : "verticalScrollBar", "#" + bar.id}});
    AddPanel(view, {{"clipping", "Soft"}, {"region", "$region"}});
    view.padding = Vec2(4);
    result.inner.push_back(&view);
    if (!thing.Is("bare")) result.inside.overTerrain = false;
    return view;
}

void Dresser::List()
{
    // Code can't show and hide a text that has no field, so the list does.
    const bool hidesText = thing.Named(Role::Template) && !thing.Named(Role::Label);
    Element& table = AddInner(View(), "table");
    table.id = element.id + ".table";
    // Table reads this: a scrolling table neither grows, shifts its pivot nor gets a UIRowSqueeze.
    table.scrolls = true;
    Arrange(table);
    // Replaces the gap from Arrange, so that entries without a setting lie 10 apart.
    table.gap = Setting("gap", 10);
    Table(table);
    // A field for the object that holds the cells gets the table.
    while (thing.Named(Role::Holder)) Take(Role::Holder, table);
    if (thing.Named(Role::Widget)) {
        Element& bounds = AddOverlay(element, "bounds");
        AddWidget(bounds, Take(Role::Widget, bounds)->name);
    }
    if (HasCaption()) { // the text that is shown while the list has no entries
        Element& label = Caption(element, {theme::sizes[0].font, 0.5f, theme::tones[5].text});
        label.isOverlay = label.fills[1] = true;
        label.active = !asSample;
        if (hidesText) label.Add("UIWhenEmpty", {{"list", "#" + table.id}});
    }
}

void Dresser::Scroll()
{
    Element& content = AddInner(View(), "content");
    content.scrolls = true;
    Arrange(content);
    // Overrides any side that was asked for, and must precede Pack, which copies it.
    content.justify = 0;
    content.padding = Vec2(8);
    Pack(content);
    if (content.flow == Flow::Column) result.inside.parent = Parent::Scroll;
    result.content = &content;
}

void Dresser::Screen()
{
    element.flow = Flow::Screen;
    element.isAtOrigin = true;
    // A screen directly inside another screen shares its panel unless a field asks for one.
    if (around.parent != Parent::Screen || thing.Named(Role::Panel)) AddPanel(element);
    result.inside.parent = Parent::Screen;
    result.inside.overTerrain = true;
    result.inside.inCell = false;
}

void Dresser::Board()
{
    element.flow = Flow::Screen;
    element.isAtOrigin = true;
    AddPanel(element);
    if (!thing.Is("modeless")) {
        Element& shade = AddInner(element, "shade");
        AddPlate(shade, theme::shade, 0);
        shade.Add("BoxCollider");
        shade.Add("UIScreenPlace", {{"covers", true}});
    }
    Element& board = AddInner(element, "board");
    board.flow = Flow::Column;
    board.least.x = Setting("width", size.board);
    board.least.y = Setting("height", 0);
    board.grownHeight = thing.settings.Find("height") ? 0 : theme::boardHeight;
    board.padding = Vec2(3);
    AddPlate(board, theme::board, theme::boardRadius, {{"rim", theme::boardRim}});
    board.Add("BoxCollider");
    board.Add("UIScreenPlace", {{"side", PivotName(element.align)}, {"size", "$size"}, {"margin", 12}});
    if (HasCaption() || !thing.calls.empty() || thing.Named(Role::Button)) TitleBar(board);
    Element& content = AddBox(board, Flow::Column, Vec2(theme::boardPadding));
    content.gap = Setting("gap", theme::gap * 1.3f);
    if (thing.settings.Find("height")) content.grow.y = 1;
    result.content = result.table = &content;
    // Starts the surroundings afresh: apart from the parent, just depth and layer carry over, so
    // flags such as inCell and isPacked don't leak into the board.
    result.inside = {.parent = Parent::Column, .depth = result.inside.depth, .layer = result.inside.layer};
}

void Dresser::TitleBar(Element& board)
{
    Element& bar = AddBox(board, Flow::Layers, {10, 8});
    // The padding of 8 above and below uses up the extra 16, which leaves titleHeight for the
    // close button.
    bar.least.y = theme::titleHeight + 16;
    // The board has a padding of 3, so a radius smaller by 3 keeps the corners of the bar parallel
    // to those of the board.
    AddPlate(bar, theme::titleBar, theme::boardRadius - 3, {{"raised", true}});
    // The same padding on both sides keeps the title centred and clear of the close button.
    if (HasCaption())
        Caption(AddBox(bar, Flow::Layers, {theme::titleHeight + 10, 0}), {40, 0.5f, theme::tones[1].text});
    if (thing.calls.empty() && !thing.Named(Role::Button)) return;
    Element& close = bar.children.emplace_back(
        Element{.id = element.id + ".close", .fixed = Vec2(theme::titleHeight), .align = {1, 0.5f}});
    AddPlate(close, theme::tones[2].plate, theme::titleHeight, {{"raised", true}});
    close.Add("BoxCollider");
    TakePart(Role::Button, close, "UIButton").values.Set("onClick", Calls(close));
    AddWidget(AddInner(close, "label"), "UILabel", {{"text", "✕"}, {"fontSize", 44}});
}

} // namespace engine::dressing
