#include "engine/ui/layout/thing.h"

#include "engine/text.h"
#include "engine/ui/ui_widget.h"

#include <cmath>

namespace engine {
namespace {

using Flow = Element::Flow;
using Parent = Surroundings::Parent;
using Name = Thing::Name;

const char* PivotName(Vec2 share)
{
    constexpr const char* names[] = {
        "BottomLeft", "Bottom", "BottomRight", "Left", "Center", "Right", "TopLeft", "Top", "TopRight"};
    return names[int(share.y * 2) * 3 + int(share.x * 2)];
}

Element::Part& AddWidget(Element& element, std::string_view type, Json::Object values = {})
{
    values.insert(values.end(), {{"width", "$width"}, {"height", "$height"}, {"fitsCollider", true}});
    if (element.pivot != Vec2(0.5f)) values.emplace_back("pivot", PivotName(element.pivot));
    return element.Add(type, std::move(values));
}
Element::Part& AddPlate(Element& element, std::string_view fill, float radius = theme::radius, Json::Object values = {})
{
    values.insert(values.end(), {{"fill", fill}, {"radius", double(radius)}});
    return AddWidget(element, "UIPlate", std::move(values));
}
void AddTouch(Element& element)
{
    element.Add("BoxCollider");
    element.Add("UIDragForwarder");
}
bool HasWidget(const Element& element)
{
    return std::ranges::any_of(
        element.parts, [](const auto& part) { return part.values.Find("fitsCollider") != nullptr; });
}
/// Over the whole of an element, taking no room.
Element& AddOverlay(Element& element, const char* name)
{
    return element.children.emplace_back(
        Element{.id = element.id + "." + name, .name = name, .fills = {true, true}, .isOverlay = true});
}
Element& AddInner(Element& element, const char* name)
{
    Element& inner = AddOverlay(element, name);
    inner.isOverlay = false;
    return inner;
}
/// No object: only a flow.
Element& AddBox(Element& element, Flow flow, Vec2 padding = Vec2(0))
{
    return element.children.emplace_back(
        Element{.flow = flow, .fills = {true, true}, .padding = padding, .gap = theme::gap});
}

class Dresser {
public:
    Dresser(Thing& thing, Element& element, const Surroundings& around, bool asSample)
        : thing(thing), element(element), around(around), asSample(asSample), tone(thing.Chosen(theme::tones)),
          size(thing.Chosen(theme::sizes) ? *thing.Chosen(theme::sizes) : *around.size),
          result{&element, &element, around, {&element}}
    {
        Surroundings& inside = result.inside;
        inside.depth = int(thing.settings["depth"].Int(around.depth));
        inside.layer = int(thing.settings["layer"].Int(around.layer));
        inside.parent = Parent::Layers;
        inside.isPacked = false;
        inside.stretches = thing.kind == "buttons" && thing.Is("fill");
        inside.size = &size;
        element.layer = inside.layer;
        element.active = !thing.Is("hidden");
        element.align = {Side("left", "right").value_or(0.5f), Side("bottom", "top").value_or(0.5f)};
    }

    Dressed Dress()
    {
        const auto control = std::ranges::find_if(thing.names, [](const Name& name) { return IsControl(name.role); });
        const Role role = control != thing.names.end() ? control->role : Role::Value;
        const std::string& kind = thing.kind;
        const bool isList = thing.Named(Role::ScrollView) && (thing.Named(Role::Table) || thing.Named(Role::Grid));
        if (kind == "board")
            Board();
        else if (kind == "screen")
            Screen();
        else if (kind == "list" || kind == "grid" || (kind.empty() && isList))
            List();
        else if (kind == "scroll" || thing.Named(Role::ScrollView))
            Scroll();
        else if (kind == "-")
            element.grow[around.parent == Parent::Column] = 1;
        else if (thing.Is("mark"))
            Mark();
        else if (role == Role::Toggle)
            Toggle();
        else if (role == Role::Input || role == Role::Popup)
            Input(role);
        else if (IsControl(role) && role != Role::Button)
            Gauge(role);
        else if (role == Role::Button || kind == "button" || !thing.calls.empty())
            Button();
        else if (kind.empty() && thing.Named(Role::Label) && !thing.Named(Role::Sprite))
            Label(element, Take(Role::Label, element), LabelStyle());
        else if (kind.empty() && thing.caption && !thing.Named(Role::Sprite) && !thing.Is("shade") && !thing.Is("bar"))
            Label(element, nullptr, LabelStyle());
        else if (IsPicture())
            Picture();
        else
            Container();
        TakeRest();
        element.name = thing.settings["name"].Text(element.name);
        Measure();
        return std::move(result);
    }

private:
    std::optional<float> Side(const char* low, const char* high) const
    {
        for (const std::string& option : thing.options) {
            if (option == low || option == high) return option == high ? 1.0f : 0.0f;
            if (option == "center" && std::string_view(low) == "left") return 0.5f;
        }
        return {};
    }
    float Setting(const char* name, float otherwise) const { return float(thing.settings[name].Number(otherwise)); }
    std::string Fill(const char* otherwise) const
    {
        return thing.Is("bare") ? theme::clear : thing.settings["color"].Text(tone ? tone->plate : otherwise);
    }
    Json Calls(Element& on)
    {
        Json::Array calls;
        for (const Thing::Call& call : thing.calls) {
            calls.push_back(
                Json::Object{{"target", "#" + call.target}, {"call", call.method}, {"with", call.argument}});
            on.name.empty() ? void(on.name = call.method) : on.aliases.push_back(call.method);
        }
        return calls;
    }

    /// Makes an element the object of the first field of this role; answers the field's class.
    const ComponentType* Take(Role role, Element& on)
    {
        const auto name = std::ranges::find(thing.names, role, &Name::role);
        if (name == thing.names.end()) return nullptr;
        const ComponentType* type = name->type;
        if (name->scope) {
            name->scope->Bind(name->path, "#" + on.id);
            std::string other = ObjectName(name->path);
            if (named.insert(&on).second && on.id != "root") std::swap(on.name, other);
            const bool isOwnPart = &on != &element && on.id.ends_with("." + other);
            // In a table an alias would be a cell.
            if (!other.empty() && !isOwnPart && on.table == Element::Table::InPlace) on.aliases.push_back(other);
        }
        thing.names.erase(name);
        return type;
    }
    Element::Part& TakePart(Role role, Element& on, std::string_view otherwise, Json::Object values = {})
    {
        const ComponentType* type = Take(role, on);
        return on.Add(type ? type->name : otherwise, std::move(values));
    }
    void AddPanel(Element& on, Json::Object values = {})
    {
        values.emplace_back("depth", result.inside.depth);
        on.layer = result.inside.layer;
        TakePart(Role::Panel, on, "UIPanel", std::move(values));
    }

    struct TextStyle {
        float font;
        float align;
        std::string color;
        bool hasEdge = false;
    };
    TextStyle LabelStyle() const
    {
        const bool isLeft = around.inCell || around.parent == Parent::Row || around.parent == Parent::Scroll;
        return {size.font, Side("left", "right").value_or(isLeft ? 0 : 0.5f),
            thing.settings["color"].Text((tone ? *tone : theme::tones[0]).text), around.overTerrain};
    }
    TextStyle CaptionStyle() const
    {
        const bool isBare = thing.Is("bare"),
                   isSign = thing.Is("round") && thing.caption && Utf16Length(*thing.caption) == 1;
        return {isSign ? size.font * 1.4f : std::min(size.font, 44.0f), 0.5f,
            (isBare && tone ? *tone : theme::tones[0]).text, isBare};
    }

    void Label(Element& label, const ComponentType* type, const TextStyle& style)
    {
        const bool isOwn = &label == &element, scrolls = isOwn && around.parent == Parent::Scroll;
        std::string text = thing.caption.value_or("");
        if (text.starts_with("DIC_")) label.Add("UICaption", {{"key", std::exchange(text, "")}});
        const float length = float(Utf16Length(text)) * style.font * theme::letterWidth + style.font * 0.4f;
        const float lines = isOwn ? Setting("lines", std::ceil(length / theme::longestCaption)) : 1;
        label.least = {text.empty() ? theme::labelWidth * style.font / theme::sizes[0].font
                                    : std::min(length, theme::longestCaption),
            std::max(lines, float(Split(text, "\n").size())) * style.font * theme::lineHeight};
        label.fills[0] = true;
        if (isOwn && (type || !thing.caption)) label.grow.x = 1;
        if (isOwn && (scrolls || thing.Is("top"))) label.pivot.y = 1;
        if (asSample && !thing.caption) text = label.name == "label" ? "Text" : InWords(label.name);
        Json::Object values{{"text", text}, {"fontSize", int(style.font)}, {"color", style.color},
            {"align", style.align == 0   ? "Left"
                      : style.align == 1 ? "Right"
                                         : "Center"}};
        if (scrolls) values.emplace_back("overflow", "GrowHeight");
        if (style.hasEdge)
            values.insert(values.end(),
                {{"effect", "Outline"}, {"effectColor", theme::outline}, {"effectDistance", Json::Array{2, 2}}});
        AddWidget(label, type ? type->name : "UILabel", std::move(values));
    }
    /// The text on a control: its caption, or the label that its line names.
    Element& Caption(Element& parent, const TextStyle& style)
    {
        Element& label = parent.children.emplace_back(Element{.id = element.id + ".label", .name = "label"});
        Label(label, Take(Role::Label, label), style);
        result.inner.push_back(&label);
        return label;
    }
    bool HasCaption() const { return thing.caption || thing.Named(Role::Label); }
    /// With a margin at its sides; what else lies on the control covers it.
    void PaddedCaption(const TextStyle& style, float margin = theme::padding)
    {
        Caption(AddBox(element, Flow::Layers, {margin, 0}), style);
    }

    void Button()
    {
        const ComponentType* type = Take(Role::Button, element);
        if (thing.kind != "button" && !thing.kind.empty() && thing.kind != "picture") {
            Container(true);
        } else if (!thing.caption && (thing.kind == "picture" || (!thing.Named(Role::Label) && IsPicture()))) {
            Picture();
        } else {
            const bool isRound = thing.Is("round");
            if (!HasCaption() && thing.children.empty() && !thing.Is("bare") && !thing.Is("shade"))
                thing.caption = InWords(thing.calls.empty() ? FirstName() : thing.calls.front().method);
            element.least = {isRound ? size.control : size.buttonWidth, size.control};
            if (isRound) element.fixed = element.least;
            if (around.parent == Parent::Tabs || around.stretches) element.grow.x = 1;
            if (thing.Is("shade") || thing.Is("bare"))
                AddPlate(element, Fill(theme::shade), 0);
            else
                AddPlate(element, Fill(around.parent == Parent::Tabs ? theme::tab : theme::tones[0].plate),
                    isRound ? size.control / 2 : theme::radius, {{"raised", true}});
            Take(Role::Sprite, element);
            if (HasCaption()) PaddedCaption(CaptionStyle(), isRound ? 6 : theme::padding);
            if (!thing.Is("bare")) result.inside.overTerrain = false;
        }
        AddTouch(element);
        Take(Role::Collider, element);
        element.Add(type ? type->name : "UIButton",
            {{"onClick", Calls(element)},
                {"disabled", Json::Object{{"color", Json::Array{0.5, 0.5, 0.5, thing.kind == "cell" ? 1 : 0.6}}}}});
    }
    std::string FirstName() const
    {
        const auto first = std::ranges::find_if(thing.names, [](const Name& name) { return name.scope; });
        return !element.name.empty() || first == thing.names.end() ? element.name : first->path;
    }

    void Toggle()
    {
        const ComponentType* type = Take(Role::Toggle, element);
        const bool isTab = around.parent == Parent::Tabs || !thing.kind.empty();
        if (!HasCaption() && isTab && thing.children.empty()) thing.caption = InWords(element.name);
        std::string mark;
        if (isTab) {
            AddPlate(element, Fill(theme::tab));
            Element& chosen = AddOverlay(element, "mark");
            AddPlate(chosen, theme::chosenTab, theme::radius, {{"raised", true}, {"color", theme::clear}});
            mark = chosen.id;
            element.least = {size.buttonWidth * 0.6f, size.control};
            if (around.parent == Parent::Tabs) element.grow.x = 1;
            if (HasCaption()) PaddedCaption(CaptionStyle(), 8);
            if (!thing.kind.empty() && thing.kind != "button")
                Arrange(*(result.content = &AddBox(element, Flow::Layers, Vec2(theme::padding))));
            result.inside.overTerrain = false;
        } else {
            AddWidget(element, "UIWidget");
            element.least.y = size.control * 0.85f;
            element.fills[0] = HasCaption();
            Element& row = AddBox(element, Flow::Row);
            Element& box = row.children.emplace_back(
                Element{.id = element.id + ".box", .fixed = Vec2(size.control * 0.64f), .padding = Vec2(10)});
            AddPlate(box, theme::well, 14, {{"rim", theme::inputRim}});
            Element& check = AddInner(box, "mark");
            AddPlate(check, theme::tones[1].text, 8, {{"color", theme::clear}});
            mark = check.id;
            if (HasCaption()) Caption(row, {size.font, 0, theme::tones[0].text, around.overTerrain}).grow.x = 1;
        }
        AddTouch(element);
        element.Add(type->name, {{"activeSprite", "#" + mark}, {"onChange", Calls(element)},
                                    {"group", around.parent == Parent::Tabs ? around.tabGroup : 0}});
    }

    /// Shows that what it lies in is chosen.
    void Mark()
    {
        AddPlate(element, Fill(theme::chosenTab), theme::radius, {{"raised", true}});
        element.fills[0] = element.fills[1] = element.isOverlay = element.liesBehind = true;
    }

    void Input(Role role)
    {
        const ComponentType* type = Take(role, element);
        const float lines = Setting("lines", 1);
        const bool isLong = lines > 1 || (thing.Is("grow") && around.parent != Parent::Row);
        element.least = {size.buttonWidth * 1.4f, size.control + (lines - 1) * size.font * theme::lineHeight};
        element.grow.x = 1;
        AddPlate(element, theme::well, theme::radius, {{"rim", theme::inputRim}});
        AddTouch(element);
        if (!thing.caption) thing.caption = "";
        Element& row = AddBox(element, Flow::Row, {theme::padding + 4, 12});
        Element& label = Caption(row, {size.font, 0, theme::tones[0].text});
        label.least.x = 0;
        label.grow.x = 1;
        label.fills[1] = true;
        if (isLong) label.pivot.y = 1, label.parts.back().values.Set("pivot", "Top");
        Element::Part& part = element.Add(type->name, {{"label", "#" + label.id}});
        part.values.Set(role == Role::Input ? "onSubmit" : "onChange", Calls(element));
        if (role == Role::Input && isLong) part.values.Set("onReturn", "NewLine");
        if (role == Role::Popup) {
            Element& arrow = row.children.emplace_back(Element{.fixed = Vec2(size.font)});
            AddWidget(arrow, "UILabel", {{"text", "▼"}, {"color", theme::inputRim}});
        }
    }

    void Gauge(Role role)
    {
        const ComponentType* type = Take(role, element);
        const bool isSlider = role != Role::Progress;
        element.least = {size.buttonWidth, isSlider ? size.control * 0.8f : size.gauge};
        element.grow.x = 1;
        AddWidget(element, "UIWidget");
        Element& track =
            AddInner(isSlider ? AddBox(element, Flow::Layers, {size.control * 0.3f, 0}) : element, "track");
        track.id = element.id + ".track";
        if (isSlider) track.fixed.y = size.gauge * 0.7f;
        AddPlate(track, theme::well, size.gauge);
        Element& front = AddOverlay(track, "front");
        AddPlate(front, Fill(theme::gauge), size.gauge, {{"raised", true}});
        Take(Role::Sprite, front);
        Element::Part& part = element.Add(
            type->name, {{"background", "#" + track.id}, {"foreground", "#" + front.id}, {"onChange", Calls(element)}});
        if (asSample) part.values.Set("value", 0.6);
        if (isSlider) {
            element.Add("BoxCollider");
            Element& thumb = element.children.emplace_back(
                Element{.id = element.id + ".thumb", .name = "thumb", .fixed = Vec2(size.control * 0.6f)});
            AddPlate(thumb, theme::thumb, size.control, {{"raised", true}});
            part.values.Set("thumb", "#" + thumb.id);
        }
        if (HasCaption()) Caption(element, {size.font * 0.8f, 0.5f, theme::tones[0].text, true});
        result.inside.overTerrain = true;
    }

    bool IsPicture() const
    {
        return thing.kind == "picture" ||
               (thing.kind.empty() &&
                   (thing.Named(Role::Sprite) || thing.Named(Role::Texture) || thing.Is("shade") || thing.Is("bar")));
    }
    void Picture()
    {
        element.least = Vec2(size.picture);
        result.inside.overTerrain = true;
        result.inside.size = around.size;
        if (thing.Named(Role::Texture)) {
            const ComponentType* type = Take(Role::Texture, element);
            asSample ? AddPlate(element, theme::well) : AddWidget(element, type->name);
        } else if (thing.Is("shade") || thing.Is("clock")) {
            element.least = Vec2(0);
            AddPlate(element, Fill(theme::shade), around.parent == Parent::Screen ? 0 : theme::radius);
            if (thing.Is("clock")) element.parts.back().values.Set("kind", "Filled").Set("isClock", true);
        } else if (thing.Is("bar")) {
            element.least = {size.buttonWidth, size.gauge};
            element.grow.x = 1;
            AddPlate(element, Fill(theme::gauge), size.gauge,
                {{"kind", "Filled"}, {"raised", true}, {"track", theme::well}});
        } else if (HasCaption()) { // a tag
            element.least = Vec2(size.font * 1.5f);
            AddPlate(element, Fill(theme::tones[0].plate), size.font);
        } else {
            const bool isColored = tone || thing.Is("bare") || thing.settings.Find("color");
            AddPlate(element, Fill(theme::well), thing.Is("round") ? size.picture : theme::radius,
                {{"standsIn", (!isColored && thing.Named(Role::Sprite)) || (asSample && thing.Is("bare"))}});
        }
        Take(Role::Sprite, element);
        if (HasCaption()) PaddedCaption(CaptionStyle(), size.font * 0.3f);
    }

    /// The flow that the thing's kind asks for.
    void Arrange(Element& box)
    {
        const std::string& kind = thing.kind;
        const bool isRow = kind == "row" || kind == "cell" || kind == "tabs" || kind == "buttons" ||
                           thing.Is("across") || (kind.empty() && thing.Named(Role::Grid));
        const bool isLayers = kind == "layers" || kind == "pages";
        box.flow = isLayers ? Flow::Layers : isRow && !thing.Is("down") ? Flow::Row : Flow::Column;
        Surroundings& inside = result.inside;
        inside.inCell = inside.inCell || kind == "cell";
        const bool isTight = inside.inCell && box.flow == Flow::Column;
        box.gap = Setting("gap", isTight ? 4 : kind == "tabs" ? 8 : theme::gap);
        box.isEven = kind == "tabs" || kind == "buttons";
        if (box.flow == Flow::Row)
            box.justify = Side("left", "right").value_or(kind == "buttons" ? 0.5f : 0);
        else
            box.justify = 1 - Side("bottom", "top").value_or(isTight ? 0.5f : 1);
        inside.parent = kind == "tabs"          ? Parent::Tabs
                        : isLayers              ? Parent::Layers
                        : box.flow == Flow::Row ? Parent::Row
                                                : Parent::Column;
        inside.tabGroup = 2'000'000 + int(std::hash<std::string>()(thing.line->place + element.id) % 1'000'000'000);
    }

    void Container(bool isButton = false)
    {
        const std::string& kind = thing.kind;
        const bool isTable = thing.Named(Role::Table) || thing.Named(Role::Grid);
        const bool hasPlate =
            kind == "cell" || kind == "panel" || isButton || thing.Named(Role::Sprite) || thing.Is("shade");
        const bool hasTexture = thing.Named(Role::Texture);
        element.fills[0] = !Side("left", "right");
        element.fills[1] = !Side("bottom", "top");
        if (hasTexture) {
            AddWidget(element, Take(Role::Texture, element)->name);
        } else if (hasPlate) {
            const char* fill = thing.Is("shade") ? theme::shade : kind == "panel" ? theme::panel : theme::cell;
            AddPlate(element, Fill(fill), theme::radius, {{"raised", isButton}});
            Take(Role::Sprite, element);
            if (!thing.Is("bare")) result.inside.overTerrain = false;
        }
        const Vec2 padding(hasPlate && !thing.Is("bare") ? theme::padding * size.font / theme::sizes[0].font : 0);
        if (isTable && !hasPlate && !thing.Named(Role::Widget) && !thing.Named(Role::Collider) &&
            element.id != "root") {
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
            if (HasCaption()) Caption(element, LabelStyle());
        }
    }
    void Pack(Element& box)
    {
        box.Add("UIFlow", {{"across", box.flow == Flow::Row}, {"gap", double(box.gap)},
                              {"justify", double(box.justify)}, {"size", "$size"}, {"margin", double(box.padding.x)}});
        result.inside.isPacked = true;
    }

    /// Makes an element with a flow the table whose cells code makes.
    void Table(Element& table)
    {
        const bool across = table.flow == Flow::Row, scrolls = table.scrolls;
        table.isGrid = thing.Named(Role::Grid);
        table.columns = int(Setting("columns", 0));
        table.table = thing.kind == "grid" || table.columns > 1 ? Element::Table::Grid : Element::Table::List;
        if (table.table == Element::Table::Grid) table.flow = Flow::Column;
        table.pivot = {across && !scrolls ? table.justify : 0, 1};
        table.fills[0] = table.fills[1] = true;
        if (thing.Named(Role::Template) && !scrolls) table.grow[across ? 0 : 1] = 1;
        if (table.isGrid) {
            TakePart(Role::Grid, table, "UIGrid",
                {{"maxPerLine", "$columns"}, {"cellWidth", "$cellWidth"}, {"cellHeight", "$cellHeight"}});
        } else {
            TakePart(Role::Table, table, "UITable", {{"columns", "$columns"}, {"padding", "$padding"}});
            while (thing.Named(Role::Table)) Take(Role::Table, table);
        }
        table.parts.back().values.Set("pivot", PivotName(table.pivot));
        table.parts.splice(table.parts.end(), thing.tableParts);
        result.content = result.table = &table;
        result.inside.isPacked = true;
        if (&table != &element) result.inner.push_back(&table);
    }

    /// A well whose content moves; answers the element that clips it.
    Element& View()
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
        view.grow = {1, across ? 0 : 1};
        element.Add("UIDragForwarder", {{"scrollView", "#" + view.id}});
        Element& bar = AddInner(element, "bar");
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
    void List()
    {
        Element& table = AddInner(View(), "table");
        table.id = element.id + ".table";
        table.scrolls = true;
        Arrange(table);
        table.gap = Setting("gap", 10);
        Table(table);
        // What is named to hold the cells is the table.
        while (thing.Named(Role::Holder)) Take(Role::Holder, table);
        if (thing.Named(Role::Widget)) {
            Element& bounds = AddOverlay(element, "bounds");
            AddWidget(bounds, Take(Role::Widget, bounds)->name);
        }
        if (HasCaption()) { // in place of the entries
            Element& label = Caption(element, {theme::sizes[0].font, 0.5f, theme::tones[5].text});
            label.isOverlay = label.fills[1] = true;
            label.active = !asSample;
        }
    }
    void Scroll()
    {
        Element& content = AddInner(View(), "content");
        content.scrolls = true;
        Arrange(content);
        content.justify = 0;
        content.padding = Vec2(8);
        Pack(content);
        if (content.flow == Flow::Column) result.inside.parent = Parent::Scroll;
        result.content = &content;
    }

    /// The whole screen, whatever its shape: each child has its own place on it.
    void Screen()
    {
        element.flow = Flow::Screen;
        element.isAtOrigin = true;
        if (around.parent != Parent::Screen || thing.Named(Role::Panel)) AddPanel(element);
        result.inside.parent = Parent::Screen;
        result.inside.overTerrain = true;
        result.inside.inCell = false;
    }

    void Board()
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
        result.inside = {.parent = Parent::Column, .depth = result.inside.depth, .layer = result.inside.layer};
    }
    void TitleBar(Element& board)
    {
        Element& bar = AddBox(board, Flow::Layers, {10, 8});
        bar.least.y = theme::titleHeight + 16;
        AddPlate(bar, theme::titleBar, theme::boardRadius - 3, {{"raised", true}});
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

    /// What is left shares the thing's own object.
    void TakeRest()
    {
        const bool needsWidget = thing.Named(Role::Collider) || thing.Named(Role::Widget) || thing.Is("fill") ||
                                 (around.isPacked && result.table->table == Element::Table::InPlace);
        if (needsWidget && !HasWidget(element) && element.flow != Flow::Screen) {
            const Name* widget = thing.Named(Role::Widget);
            AddWidget(element, widget ? widget->type->name : "UIWidget");
        }
        if (thing.Named(Role::Collider) && element.children.empty() && element.least == Vec2(0))
            element.least = Vec2(size.control);
        const auto has = [&](const char* type) {
            return std::ranges::count(element.parts, type, [](auto& part) { return part.type->name; });
        };
        while (!thing.names.empty()) {
            const Name name = thing.names.front();
            Take(name.role, element);
            if (name.role == Role::Collider && !has("BoxCollider")) AddTouch(element);
            if (name.role == Role::Panel && !has("UIPanel")) AddPanel(element);
            if (name.role == Role::Tween) {
                Element::Part& tween = element.Add(name.type->name, {{"enabled", !name.scope}});
                if (name.type->name == "TweenPosition") tween.values.Set("from", "$position").Set("to", "$position");
            }
            const bool isShared =
                name.role == Role::Button ? has("UIButton")
                : name.role == Role::Sprite
                    ? has("UIPlate")
                    : name.role >= Role::Collider || name.role == Role::Widget || name.role == Role::Panel;
            if (!isShared) thing.line->Refuse("'" + name.path + "' needs a place of its own");
        }
        if (const Json* path = thing.settings.Find("use")) element.look.Set("use", *path);
        if (const auto& given = element.look["size"].Items(); given.size() == 2)
            element.least = {given[0].Number(), given[1].Number()};
    }

    void Measure()
    {
        if (element.flow == Flow::Screen) return;
        element.fixed = {Setting("width", element.fixed.x), Setting("height", element.fixed.y)};
        if (thing.Is("grow") || thing.settings.Find("grow")) {
            const bool inRow = around.parent == Parent::Row || around.parent == Parent::Tabs;
            if (around.parent != Parent::Column) element.grow.x = Setting("grow", 1);
            if (!inRow) element.grow.y = Setting("grow", 1);
            element.fills[0] = element.fills[1] = true;
        }
        const bool covers = (thing.Is("fill") && thing.kind != "buttons") || thing.Is("shade") || thing.Is("clock");
        if (covers)
            element.fills[0] = element.fills[1] = true, element.fixed = {Setting("width", 0), Setting("height", 0)};
        if (covers && (around.parent == Parent::Layers || !thing.Is("fill")))
            element.isOverlay = around.parent != Parent::None;
        if (around.parent != Parent::Screen) return;
        // The object that code may move is not the one that keeps to the screen's edge.
        Json::Object place{{"side", PivotName(element.align)}, {"size", "$size"},
            {"margin", double(theme::screenMargin)}, {"shrinks", true}};
        if (covers)
            element.Add("UIScreenPlace", {{"covers", true}});
        else
            result.place = std::move(place);
    }

    Thing& thing;
    Element& element;
    const Surroundings& around;
    const bool asSample;
    const theme::Tone* const tone;
    const theme::Size& size;
    Dressed result;
    std::set<const Element*> named; // after a field
};

} // namespace

Dressed Dress(Thing& thing, Element& element, const Surroundings& around, bool asSample)
{
    return Dresser(thing, element, around, asSample).Dress();
}

} // namespace engine
