/*
 * Turns the layout of a component class into a tree of elements. For each line, Gather resolves
 * the words into names, options and calls of a Thing, and Finish has Dress shape the element,
 * writes the settings and makes the children. Each component opens a Scope that notes which of its
 * fields have a place; when it closes, Fill puts the remaining ones into an unseen element.
 * Composer holds what the whole run shares: the counters for ids and template keys, the classes
 * being composed and the generated layouts.
 */
#include "engine/ui/layout/thing.h"

#include "engine/text.h"
#include "engine/ui/plain_template.h"

#include <ranges>
#include <span>

namespace engine {
namespace {

using Parent = Surroundings::Parent;
using Shape = FieldType::Shape;
using Word = LayoutLine::Word;

constexpr std::string_view kinds[] = {"board", "screen", "cell", "panel", "row", "column", "layers", "pages", "tabs",
    "buttons", "list", "grid", "scroll", "button", "check", "picture", "unseen", "none", "-"};
constexpr std::string_view options[] = {"left", "right", "top", "bottom", "center", "grow", "fill", "hidden", "packed",
    "bare", "round", "across", "down", "bar", "clock", "shade", "mark", "choices", "front", "modeless", "only"};
// Settings with these names describe the element and are collected by Gather, so WriteSettings
// passes over them. To set a component's field of the same name, write it with a dot: "width" is
// the measure, ".width" the field.
constexpr std::string_view measures[] = {
    "width", "height", "lines", "columns", "grow", "gap", "color", "depth", "layer", "use", "name"};

bool IsIn(std::span<const std::string_view> words, std::string_view word)
{
    return std::ranges::find(words, word) != words.end();
}
// A word marked as a name is never an option. The theme's sizes and tones are options too.
bool IsOption(const Word& word)
{
    return !word.isName &&
           (IsIn(options, word.text) || std::ranges::count(theme::sizes, word.text, &theme::Size::name) ||
               std::ranges::count(theme::tones, word.text, &theme::Tone::name));
}

// Searches from the innermost component outward, so a field or method hides one of the same name
// further out. Null when no scope has it.
Scope* OwnerOf(const std::string& name, Scope* scope)
{
    while (scope && !scope->Find(name) && !scope->part.type->FindMethod(name)) scope = scope->outer;
    return scope;
}

/// A field may have the name of a kind, such as "grid" or "button". Alone on its line the word means the field; in
/// "button button" the first one is the kind.
bool BeginsWithKind(const LayoutLine& line, Scope& scope)
{
    if (line.words.empty() || line.words[0].isName || !IsIn(kinds, line.words[0].text)) return false;
    if (!OwnerOf(line.words[0].text, &scope)) return true;
    if (line.words.size() > 1 && line.words[1].text == line.words[0].text) return true;
    // With a field "grid", the line "grid center" still means the field, because "center" is an
    // option, but "grid itemCell" or a "grid" with children means the kind. "button" stays the
    // field even then, unless it is doubled.
    return line.words[0].text != "button" &&
           (!line.children.empty() || (line.words.size() > 1 && !IsOption(line.words[1])));
}

/// Whether the line begins with an optional name ("name?") that this class doesn't have.
bool IsMissing(const LayoutLine& line, Scope& scope)
{
    return !line.words.empty() && line.words[0].optional && !OwnerOf(line.words[0].text, &scope);
}

/// Ids are unique in a file: when a tree is put in, the element's id goes before each of the tree's ids.
Json WithPrefix(const Json& json, const std::string& id)
{
    // In an element "n3", "#root" becomes "#n3" and "#icon" becomes "#n3.icon". Text that can be
    // read as a color is left alone, since it begins with "#" as well.
    if (json.IsText() && json.Text() == "#root") return "#" + id;
    if (json.IsText() && json.Text().starts_with('#') && !Color::Parse(json.Text()))
        return "#" + id + "." + json.Text().substr(1);
    if (!json.IsArray() && !json.IsObject()) return json;
    Json changed = json.IsArray() ? Json(Json::Array()) : Json(Json::Object());
    for (const Json& item : json.Items()) changed.Append(WithPrefix(item, id));
    for (const auto& [name, member] : json.Members())
        changed.Append(name, name == "id" ? Json(id + "." + member.Text()) : WithPrefix(member, id));
    // The name is taken from the id as written, so the prefix doesn't show up in object names.
    if (json.Find("id") && !json.Find("name")) changed.Append("name", json["id"]);
    return changed;
}

bool HasPanel(const Element& element)
{
    return std::ranges::any_of(element.parts, [](const auto& part) { return part.type->name == "UIPanel"; }) ||
           std::ranges::any_of(element.children, HasPanel);
}
bool HasWidget(const Element& element)
{
    // A ready-made look counts as a widget without being searched.
    return std::ranges::any_of(element.parts, [](const auto& part) { return part.values.Find("width") != nullptr; }) ||
           !element.look.IsNull() || std::ranges::any_of(element.children, HasWidget);
}

/// Puts an element into a new one, which takes its place.
Element& Wrap(Element& element)
{
    // The old element moves into a child, while the reference passed in now means the wrapper.
    // Whatever is meant for the original must therefore be written before. The overlay flag moves
    // to the wrapper, and id, name and tag stay with the inner element.
    Element outer{.fills = {true, true}, .isOverlay = element.isOverlay, .isAtOrigin = element.isAtOrigin};
    element.isOverlay = false;
    outer.children.push_back(std::move(element));
    return element = std::move(outer);
}

/// Resolves the names in layouts and makes their elements.
class Composer {
public:
    explicit Composer(bool asSample) : asSample(asSample) {}

    Element Root(const ComponentType& type)
    {
        Element root{.id = "root", .name = type.name};
        // Stands in for a line of a layout and says where a complaint comes from. Work keeps a
        // pointer to it, so it must outlive the Work.
        const LayoutLine line{.place = type.name};
        Work work{{&line}, root};
        AddComponent(work, type, nullptr, Content::OnBoard);
        Finish(work, {});
        return root;
    }

private:
    /// A template that a line names.
    struct Pattern {
        // `key` is the text, such as "$template1", that links the field's value with the cell made
        // for it in MakeTemplates.
        std::string name, key;
        const ComponentType* type;
    };
    /// An item of the layout while it is being turned into an element.
    struct Work {
        Thing thing;
        Element& element;
        // A list, because names, lines and children keep pointers to scopes while more are added.
        std::list<Scope> scopes;
        std::vector<Pattern> templates;
        std::vector<std::pair<const LayoutLine*, Scope*>> lines; // lines whose settings are still to be written
    };
    /// What shows a component's fields when its class has no layout: nothing, or a generated layout. With `Given`, the
    /// line that names the component shows them, even when its class has a layout.
    enum class Content { Nothing, Given, AsPart, OnBoard };

    bool IsBeingMade(const ComponentType* type) const { return std::ranges::find(around, type) != around.end(); }

    Scope& AddComponent(Work& work, const ComponentType& type, Scope* outer, Content content, bool onTable = false)
    {
        RoleOf(type);
        // Must be asked before the class itself is put on the stack. A class inside itself gets a
        // component, but no layout, and its unnamed fields aren't filled in, which ends the
        // recursion.
        const bool isEndless = IsBeingMade(&type);
        // There is one entry for each scope of the Work, and Finish takes the same number off
        // again.
        around.push_back(&type);
        auto& part = (onTable ? work.thing.tableParts : work.element.parts)
                         .emplace_back(Element::Part{&type, Json::Object(), false});
        Scope& scope = work.scopes.emplace_back(part, work.element.id + (onTable ? ".table" : ""), outer);
        scope.fillsRest = !isEndless;
        if (isEndless || content == Content::Given) return scope;
        // The component's lines are gathered into the same Work as the line that names it. A
        // written layout is preferred to a generated one.
        if (const LayoutLine* layout = FindLayout(type.name))
            Gather(work, *layout, scope);
        else if (content != Content::Nothing)
            Gather(work, arranged.emplace_back(Arrangement(type, content == Content::OnBoard)), scope);
        return scope;
    }

    /// Returns the scope of a component of the game, whose fields the line may set; none for anything else.
    Scope* AddName(Work& work, Thing::Name name, Content content, bool onTable)
    {
        if (name.role == Role::Template) {
            const std::string key = "$template" + std::to_string(++templateCount);
            // A template that serves a second list stays bound to its first key, but each list
            // gets a pattern of its own.
            if (!name.scope->IsBound(name.path)) name.scope->Bind(name.path, key);
            work.templates.push_back({ObjectName(name.path), key, name.type});
            return nullptr;
        }
        const auto look = PlainRules::Get().looks.find(name.type);
        const bool hasLook = look != PlainRules::Get().looks.end();
        if (name.scope) name.scope->Bind(name.path, "#" + work.element.id);
        // A class with a ready-made look isn't composed from its fields. Its look is put in with
        // prefixed ids, and it then counts as a holder.
        const ComponentType* type = name.role == Role::Other && !hasLook ? name.type : nullptr;
        // Only with `Given` can names be looked up in the surrounding component too. In other
        // cases a component's layout sees nothing but its own members.
        Scope* const outer = content == Content::Given ? name.scope : nullptr;
        if (hasLook) {
            work.element.look = WithPrefix(Json::Parse(look->second, name.type->name), work.element.id);
            name.role = Role::Holder;
        }
        if (type && onTable) name = {name.scope, name.path, Role::Table};
        work.thing.names.push_back(std::move(name));
        return type ? &AddComponent(work, *type, outer, content, onTable) : nullptr;
    }

    static Thing::Name NameOf(Scope& scope, const Scope::Found& field, const ComponentType* as = nullptr)
    {
        const ComponentType* type = as ? as : field.type->component ? Concrete(field.type->component()) : nullptr;
        const Role role = RoleOf(*field.type);
        return {&scope, field.path, as && role != Role::Template ? RoleOf(*as) : role, type};
    }

    static const ComponentType& ClassNamed(const std::string& name, const LayoutLine& line)
    {
        const ComponentType* type = Concrete(FindComponentType(name));
        // The next line relies on Refuse not returning, as `type` would be null there.
        if (!type) line.Refuse("no class " + name + " is registered");
        return *type;
    }

    /// None for a handler, and for an optional name that is missing.
    static std::optional<Thing::Name> LookUp(Thing& thing, const Word& word, const LayoutLine& line, Scope& scope)
    {
        // "+Class" adds a component that belongs to no field, so there is no scope and nothing to
        // bind.
        if (word.text.starts_with('+')) {
            const ComponentType& type = ClassNamed(word.text.substr(1), line);
            return Thing::Name{nullptr, "", RoleOf(type), &type};
        }
        Scope* owner = OwnerOf(word.text, &scope);
        if (!owner && word.optional) return {};
        if (!owner) line.Refuse(scope.part.type->name + " has no field or handler '" + word.text + "'");
        const auto field = owner->Find(word.text);
        // A name that is no field must be a method here, since OwnerOf found it. It is marked as
        // used and becomes a call of the thing.
        if (!field) {
            owner->usedHandlers.insert(word.text);
            thing.calls.push_back({owner->objectId, word.text, word.argument});
            return {};
        }
        // A template may serve several lists; the first one determines its size.
        if (owner->IsBound(field->path) && field->type->shape != Shape::Template)
            line.Refuse("'" + word.text + "' has a place already");
        Thing::Name name = NameOf(*owner, *field, word.as.empty() ? nullptr : &ClassNamed(word.as, line));
        if (name.role == Role::Value) line.Refuse("'" + word.text + "' is nothing that can be placed");
        return name;
    }

    void Gather(Work& work, const LayoutLine& line, Scope& scope)
    {
        Thing& thing = work.thing;
        const std::string kind = BeginsWithKind(line, scope) ? line.words[0].text : "";
        const bool isList = kind == "list" || kind == "grid";
        // The first line to give a kind, caption or measure wins. The line that names a component
        // is gathered before the component's layout and so takes precedence.
        if (thing.kind.empty()) thing.kind = kind;
        if (!thing.caption) thing.caption = line.caption;
        for (const auto& [name, value] : line.settings)
            if (IsIn(measures, name) && !thing.settings.Find(name)) thing.settings.Set(name, value);
        work.lines.emplace_back(&line, &scope);

        std::vector<const Word*> names;
        for (const Word& word : std::span(line.words).subspan(kind.empty() ? 0 : 1)) {
            // A field whose name is also an option, such as "left", is taken as a name at the
            // beginning of a line without a kind. Further on, the word is the option.
            const bool isField = &word == &line.words.front() && OwnerOf(word.text, &scope);
            if (isField || !IsOption(word))
                names.push_back(&word);
            else if (word.text == "only")
                scope.fillsRest = false;
            else
                thing.options.push_back(word.text);
        }
        Scope* inner = &scope;
        for (const Word* word : names) {
            const auto name = LookUp(thing, *word, line, scope);
            if (!name) continue;
            // In "row mail" with children, the children describe the component in `mail`, so it is
            // opened with `Given` and its own layout is passed over. A field alone on its line,
            // without kind or caption, may get a generated layout instead.
            const bool isGiven = !kind.empty() && !line.children.empty() && inner == &scope && name->scope;
            const bool isAlone = kind.empty() && word == names.front() && name->scope && !line.caption;
            Scope* opened = AddName(work, *name,
                isGiven && !isList && word == names.front() ? Content::Given
                : isAlone                                   ? Content::AsPart
                                                            : Content::Nothing,
                isList);
            // A scope has an outer one only if it was opened with `Given`. The children's names
            // are then searched for in that component first, and from there outward.
            if (opened && opened->outer) inner = opened;
        }
        for (const LayoutLine& child : line.children) thing.children.push_back({&child, inner});
    }

    Element& AddChild(Element& parent)
    {
        // One counter runs through the whole composition, templates included, so ids such as "n1"
        // and "n2" don't repeat.
        return parent.children.emplace_back(Element{.id = "n" + std::to_string(++count)});
    }

    void Make(const LayoutLine& line, Scope& scope, Element& parent, const Surroundings& surroundings)
    {
        Work work{{&line}, AddChild(parent)};
        Gather(work, line, scope);
        Finish(work, surroundings);
    }

    void MakeChildren(Work& work, const Dressed& dressed, Element& unseen)
    {
        bool isFirstPage = true;
        for (const auto& [line, scope] : work.thing.children) {
            const std::string kind = BeginsWithKind(*line, *scope) ? line->words[0].text : "";
            // These lines make no element themselves. Fields below "none" stay empty, and things
            // below "unseen" are made but put out of sight.
            if (kind == "none" || kind == "unseen") {
                for (const LayoutLine& child : line->children) {
                    for (int i = 0; i < child.repeat; ++i) {
                        if (kind == "none")
                            LeaveEmpty(child, *scope);
                        else
                            Make(child, *scope, unseen, dressed.inside);
                    }
                }
                continue;
            }
            // An optional name that the class lacks drops the line together with all its children.
            for (int i = 0; i < (IsMissing(*line, *scope) ? 0 : line->repeat); ++i) {
                Element& content = *dressed.content;
                const bool isStacked = content.flow == Element::Flow::Layers || content.flow == Element::Flow::Screen;
                // Has to be determined before Make adds the new child, or the child's own panel
                // would count as one to be covered.
                const bool coversPanel = isStacked && std::ranges::any_of(content.children, HasPanel);
                Make(*line, *scope, content, dressed.inside);
                Element& child = content.children.back();
                if (asSample && child.isAtOrigin) child.tag = std::string(samplePageTag) + work.element.id;
                if (work.thing.kind == "pages") {
                    // Only the first page starts out active, and only if it was to be active
                    // anyway.
                    child.active = std::exchange(isFirstPage, false) && child.active;
                    if (asSample && !dressed.inside.inCell) child.tag = std::string(samplePageTag) + work.element.id;
                } else if (child.liesBehind) {
                    // Moved before its siblings. Splicing doesn't invalidate `child` or other
                    // references to elements.
                    content.children.splice(
                        content.children.begin(), content.children, std::prev(content.children.end()));
                } else if (coversPanel && !HasPanel(child)) {
                    BringToFront(child, dressed.inside);
                }
            }
        }
    }

    static void LeaveEmpty(const LayoutLine& line, Scope& scope)
    {
        Thing ignored;
        // Each word is taken as a name here, so options have no place on such a line. Binding an
        // empty value marks the field as dealt with, and Close doesn't hand it to Fill.
        for (const Word& word : line.words)
            if (const auto name = LookUp(ignored, word, line, scope); name && name->scope)
                name->scope->Bind(name->path, {});
    }

    /// A panel is drawn over all widgets of the one around it, so an element that must cover it needs a panel of its
    /// own.
    static void BringToFront(Element& element, const Surroundings& surroundings)
    {
        // After Wrap, `element` is the wrapper, so both the panel and the layer are set on the
        // outside.
        Wrap(element).Add("UIPanel", {{"depth", surroundings.depth}});
        element.layer = surroundings.layer;
    }

    void MakeTemplates(const std::vector<Pattern>& templates, Element& table, Surroundings surroundings)
    {
        const bool inTable = table.table == Element::Table::List || table.table == Element::Table::Grid;
        // A template is the root of its own tree and so takes no placement from the element around
        // the table.
        surroundings.parent = Parent::None;
        surroundings.isPacked = false;
        for (const auto& [name, key, type] : templates) {
            const auto root = std::make_shared<Element>(Element{.id = "root", .name = name});
            const LayoutLine line{.place = root->name};
            Work work{{&line}, *root};
            if (type) AddName(work, {nullptr, "", RoleOf(*type), type}, Content::AsPart, false);
            // Dress thus treats each cell of a list or grid as something with a collider, even if
            // the template names none.
            if (inTable) work.thing.names.push_back({nullptr, "", Role::Collider});
            Finish(work, surroundings);
            if (inTable)
                for (const std::string& part : PlainRules::Get().cellParts[table.flow != Element::Flow::Row])
                    root->Add(part);
            table.cells.push_back({key, root});
        }
    }

    /// Places a field that the layout doesn't name.
    void Fill(Scope& scope, const Scope::Found& field, Element& unseen, const Surroundings& surroundings)
    {
        const Thing::Name name = NameOf(scope, field);
        // Stops the recursion for a class that contains a field of its own type, directly or by
        // way of others.
        if (IsBeingMade(name.type)) return;
        const LayoutLine line{.place = scope.part.type->name};
        Work work{{&line}, AddChild(unseen)};
        AddName(work, name, Content::Nothing, false);
        if (name.role == Role::Template) {
            // A template that no list uses still needs an element to hold it. AddName opened no
            // scope for it, so there is nothing for Finish to close.
            work.element.table = Element::Table::Natural;
            return MakeTemplates(work.templates, work.element, surroundings);
        }
        Finish(work, surroundings);
    }

    static Json ValueFor(
        const FieldType& field, const Json& value, const Work& work, const LayoutLine& line, Scope& scope)
    {
        // Turns a setting into the form its field expects. "$self", "$target" and "$call" stand
        // for this element and the first call of its thing. A single text for a list becomes a
        // list of one.
        const std::string& text = value.Text();
        if (text == "$self") return "#" + work.element.id;
        if (text == "$target") return work.thing.calls.empty() ? Json() : Json("#" + work.thing.calls.front().target);
        if (text == "$call") return work.thing.calls.empty() ? "" : work.thing.calls.front().method;
        if (text.starts_with('$') || !value.IsText()) return value;
        if (field.shape == Shape::List) return Json::Array{ValueFor(*field.element, value, work, line, scope)};
        if (field.shape == Shape::Asset || field.shape == Shape::Template) return Json::Object{{"asset", text}};
        if (field.shape != Shape::Calls) return value;
        Scope* owner = OwnerOf(text, &scope);
        // The handler is searched for outward. With "OnClickSend" found in the root's component,
        // the value becomes a list with one call whose target is "#root". The name of a field is
        // refused.
        if (!owner || owner->Find(text)) line.Refuse(scope.part.type->name + " has no handler '" + text + "'");
        return Json::Array{Json::Object{{"target", "#" + owner->objectId}, {"call", text}}};
    }

    static void WriteSettings(Work& work, const Dressed& dressed)
    {
        std::vector<Element::Part*> parts;
        for (Element* element : dressed.inner)
            for (Element::Part& part : element->parts) parts.push_back(&part);
        // Puts parts that don't belong to the look first. The sort is stable, so otherwise their
        // order is kept, and the first part that has the field gets the setting.
        std::ranges::stable_sort(parts, {}, &Element::Part::isLook);
        // The lines are applied in reverse, so that the one that names a component overrides the component's own
        // layout.
        for (const auto& [line, scope] : work.lines | std::views::reverse) {
            for (const auto& [written, value] : line->settings) {
                if (IsIn(measures, written)) continue;
                const std::string name = written.substr(written.starts_with('.') ? 1 : 0);
                // A path such as "items[0].color" sets a value in the component's own scope. If
                // the scope doesn't know it, the parts are tried as for a plain name.
                if (const auto item = name.find_first_of("[.") != name.npos ? scope->Find(name) : std::nullopt) {
                    scope->Bind(item->path, ValueFor(*item->type, value, work, *line, *scope));
                    continue;
                }
                const auto part = std::ranges::find_if(parts, [&](const Element::Part* candidate) {
                    RoleOf(*candidate->type);
                    return candidate->type->FindField(name) != nullptr;
                });
                if (part == parts.end()) line->Refuse("nothing here has a field '" + name + "'");
                (*part)->values.Set(name == "type" ? ".type" : name,
                    ValueFor(*(*part)->type->FindField(name)->type, value, work, *line, *scope));
                // When a setting passes the handler's name on to a component, the onClick lists of
                // the parts are emptied, so that a click doesn't run the handler a second time.
                if (value.Text() != "$call") continue;
                for (Element::Part* button : parts)
                    if (button->values.Find("onClick")) button->values.Set("onClick", Json::Array());
            }
        }
    }

    /// Gives a board a button for the handler by which windows commonly close, unless its layout has a place for that
    /// handler.
    static void OfferClose(Work& work)
    {
        constexpr const char* close = "OnClickClose";
        const auto places = [&](const auto& self, const LayoutLine& line) -> bool {
            return std::ranges::count(line.words, close, &Word::text) ||
                   std::ranges::any_of(line.children, [&](const LayoutLine& child) { return self(self, child); });
        };
        // The first scope is the component that the board shows. A board whose own line already
        // names a handler is left as it is.
        if (!work.thing.calls.empty() || work.scopes.empty() || !work.scopes.front().part.type->FindMethod(close))
            return;
        if (std::ranges::none_of(work.thing.children, [&](const auto& child) { return places(places, *child.line); }))
            work.thing.calls.push_back({work.scopes.front().objectId, close});
    }

    void Finish(Work& work, const Surroundings& surroundings)
    {
        Element& element = work.element;
        // Must come before Dress, which gets the added call as part of the thing.
        if (work.thing.kind == "board") OfferClose(work);
        // Tells Dress that there are templates, as AddName keeps them apart from the names.
        if (!work.templates.empty()) work.thing.names.push_back({nullptr, "", Role::Template});
        const Dressed dressed = Dress(work.thing, element, surroundings, asSample);
        // Settings go in while the element still holds its own parts, that is, before Wrap moves
        // them into a child.
        WriteSettings(work, dressed);
        Element unseen{.name = "unseen", .layer = dressed.inside.layer, .isOverlay = true};
        Surroundings hidden = dressed.inside;
        MakeChildren(work, dressed, unseen);
        MakeTemplates(work.templates, *dressed.table, dressed.inside);
        hidden.parent = Parent::Layers;
        hidden.isPacked = false;
        // Comes after the children and templates, because only then is it known which fields have
        // found no place. Fill works with a Work of its own, so this list doesn't grow during the
        // loop.
        for (Scope& scope : work.scopes)
            scope.Close([&](const Scope::Found& field) { Fill(scope, field, unseen, hidden); });
        // The classes stay on the stack until their children and remaining fields are done, or a
        // class could be composed inside itself.
        around.resize(around.size() - work.scopes.size());
        // Widgets are hidden by a fully transparent panel with an empty clipping region. Without
        // widgets, a clear widget of size zero is enough. The element is added only if something
        // was put into it.
        if (HasWidget(unseen)) {
            unseen.Add("UIPanel", {{"alpha", 0}, {"clipping", "Hard"}, {"region", Json::Array{0, 0, 0, 0}}});
        } else {
            unseen.Add("UIWidget", {{"color", theme::clear}, {"width", 0}, {"height", 0}});
        }
        if (!unseen.children.empty()) element.children.push_back(std::move(unseen));
        // Wrapping comes last, as from here on `element` is the wrapper. With both, the panel for
        // the front goes around the screen place.
        if (!dressed.place.empty()) Wrap(element).Add("UIScreenPlace", dressed.place);
        if (work.thing.Is("front")) BringToFront(element, dressed.inside);
    }

    bool asSample;
    int count = 0, templateCount = 0;
    // classes that are being composed; a class inside itself is not composed again
    std::vector<const ComponentType*> around;
    // A list, because each Work keeps pointers to its lines, which must not move when another
    // layout is generated.
    std::list<LayoutLine> arranged;
};

} // namespace

const Thing::Name* Thing::Named(Role role) const
{
    // The first one in the order of the layout is taken, and null is returned if there is none
    // with this role.
    const auto found = std::ranges::find(names, role, &Name::role);
    return found == names.end() ? nullptr : &*found;
}

// Drops the brackets and keeps the dots: "items[0].icon" becomes "items0.icon".
std::string ObjectName(std::string_view path) { return Replace(Replace(path, "[", ""), "]", ""); }

// Each call has its own Composer, so the ids start again at "n1".
Element Compose(const ComponentType& type, bool asSample) { return Composer(asSample).Root(type); }

} // namespace engine
