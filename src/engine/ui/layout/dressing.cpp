#include "engine/ui/layout/dresser.h"

namespace engine::dressing {

const char* PivotName(Vec2 share)
{
    constexpr const char* names[] = {
        "BottomLeft", "Bottom", "BottomRight", "Left", "Center", "Right", "TopLeft", "Top", "TopRight"};
    return names[int(share.y * 2) * 3 + int(share.x * 2)];
}

Element::Part& AddWidget(Element& element, std::string_view type, Json::Object values)
{
    values.insert(values.end(), {{"width", "$width"}, {"height", "$height"}, {"fitsCollider", true}});
    if (element.pivot != Vec2(0.5f)) values.emplace_back("pivot", PivotName(element.pivot));
    return element.Add(type, std::move(values));
}
Element::Part& AddPlate(Element& element, std::string_view fill, float radius, Json::Object values)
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
Element& AddBox(Element& element, Flow flow, Vec2 padding)
{
    return element.children.emplace_back(
        Element{.flow = flow, .fills = {true, true}, .padding = padding, .gap = theme::gap});
}

Dresser::Dresser(Thing& thing, Element& element, const Surroundings& around, bool asSample)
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
    inside.areChoices = around.areChoices || thing.Is("choices");
    inside.size = &size;
    element.layer = inside.layer;
    element.active = !thing.Is("hidden");
    element.align = {Side("left", "right").value_or(0.5f), Side("bottom", "top").value_or(0.5f)};
}

Dressed Dresser::Dress()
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
    else if (kind == "check")
        CheckBox();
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

std::optional<float> Dresser::Side(const char* low, const char* high) const
{
    for (const std::string& option : thing.options) {
        if (option == low || option == high) return option == high ? 1.0f : 0.0f;
        if (option == "center" && std::string_view(low) == "left") return 0.5f;
    }
    return {};
}

std::string Dresser::Fill(const char* otherwise) const
{
    return thing.Is("bare") ? theme::clear : thing.settings["color"].Text(tone ? tone->plate : otherwise);
}

Json Dresser::Calls(Element& on)
{
    Json::Array calls;
    for (const Thing::Call& call : thing.calls) {
        calls.push_back(Json::Object{{"target", "#" + call.target}, {"call", call.method}, {"with", call.argument}});
        if (on.name.empty())
            on.name = call.method;
        else
            on.aliases.push_back(call.method);
    }
    return calls;
}

const ComponentType* Dresser::Take(Role role, Element& on)
{
    const auto name = std::ranges::find(thing.names, role, &Name::role);
    if (name == thing.names.end()) return nullptr;
    const ComponentType* type = name->type;
    if (name->scope) {
        name->scope->Bind(name->path, "#" + on.id);
        std::string other = ObjectName(name->path);
        if (named.insert(&on).second && on.id != "root") std::swap(on.name, other);
        const bool isOwnPart = &on != &element && on.id.ends_with("." + other);
        // In a table the object of an alias would count as a cell.
        if (!other.empty() && !isOwnPart && on.table == Element::Table::InPlace) on.aliases.push_back(other);
    }
    thing.names.erase(name);
    return type;
}

Element::Part& Dresser::TakePart(Role role, Element& on, std::string_view otherwise, Json::Object values)
{
    const ComponentType* type = Take(role, on);
    return on.Add(type ? type->name : otherwise, std::move(values));
}

void Dresser::AddPanel(Element& on, Json::Object values)
{
    values.emplace_back("depth", result.inside.depth);
    on.layer = result.inside.layer;
    TakePart(Role::Panel, on, "UIPanel", std::move(values));
}

void Dresser::TakeRest()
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
            if (name.type->name == "TweenPosition")
                for (const char* end : {"from", "to"}) tween.values.Set(end, "$position");
        }
        const bool isShared = name.role == Role::Button   ? has("UIButton")
                              : name.role == Role::Sprite ? has("UIPlate")
                                                          : name.role >= Role::Collider || name.role == Role::Widget ||
                                                                name.role == Role::Panel;
        if (!isShared) thing.line->Refuse("'" + name.path + "' needs a place of its own");
    }
    if (const Json* path = thing.settings.Find("use")) element.look.Set("use", *path);
    if (const auto& given = element.look["size"].Items(); given.size() == 2)
        element.least = {given[0].Number(), given[1].Number()};
}

void Dresser::Measure()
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
    if (covers) element.fills[0] = element.fills[1] = true, element.fixed = {Setting("width", 0), Setting("height", 0)};
    if (covers && (around.parent == Parent::Layers || !thing.Is("fill")))
        element.isOverlay = around.parent != Parent::None;
    if (around.parent != Parent::Screen) return;
    // An object around the element keeps to the screen's edge, since code may move the element's own object.
    Json::Object place{{"side", PivotName(element.align)}, {"size", "$size"}, {"margin", double(theme::screenMargin)},
        {"shrinks", true}};
    if (covers)
        element.Add("UIScreenPlace", {{"covers", true}});
    else
        result.place = std::move(place);
}

} // namespace engine::dressing

engine::Dressed engine::Dress(Thing& thing, Element& element, const Surroundings& around, bool asSample)
{
    return dressing::Dresser(thing, element, around, asSample).Dress();
}
