#include "engine/ui/plain_template.h"

#include "engine/scene.h"
#include "engine/text.h"

#include <algorithm>
#include <map>
#include <set>

namespace engine {
namespace {

std::map<const ComponentType*, std::string>& Looks()
{
    static auto& looks = *new std::map<const ComponentType*, std::string>;
    return looks;
}

std::set<std::string, std::less<>>& LeftOut()
{
    static auto& names = *new std::set<std::string, std::less<>>;
    return names;
}

std::vector<Json>& CellParts()
{
    static auto& parts = *new std::vector<Json>;
    return parts;
}

/// A class knows its fields once an object of it has been made.
void Describe(const ComponentType& type)
{
    if (type.declared || !type.make) return;
    Scene& scene = Scene::Current();
    SceneObject& sample = scene.Create("sample");
    sample.SetActive(false);
    sample.AddComponent(type);
    scene.DestroyNow(&sample);
}

Json Position(Vec2 at) { return Json::Array{Json(double(at.x)), Json(double(at.y)), Json(0)}; }
Vec2 Point(const Json::Array& numbers)
{
    return numbers.size() < 2 ? Vec2(0) : Vec2(numbers[0].Number(), numbers[1].Number());
}
Json Label(std::string_view text, Vec2 at, int width)
{
    return Json::Object{{"name", Json("label")}, {"position", Position(at)},
        {"components",
            Json::Array{Json::Object{{"type", Json("UILabel")}, {"text", Json(text)}, {"width", Json(width)},
                {"height", Json(26)}, {"fontSize", Json(20)}, {"depth", Json(2)}, {"markup", Json(false)}}}}};
}

/// Ids are unique in a file: those of a part that is put in get the part's id before theirs.
void Prefix(Json& json, const std::string& id, const std::set<std::string>& own)
{
    if (json.IsText() && json.Text().starts_with('#')) {
        const std::string named = json.Text().substr(1);
        if (named == "root")
            json = Json("#" + id);
        else if (own.contains(named))
            json = Json("#" + id + "." + named);
    } else if (json.IsArray()) {
        Json::Array items = json.Items();
        for (Json& item : items) Prefix(item, id, own);
        json = Json(std::move(items));
    } else if (json.IsObject()) {
        Json::Object members = json.Members();
        for (auto& [name, member] : members) {
            if (name == "id") {
                const std::string before = member.Text();
                member = Json(id + "." + before);
                if (!json.Find("name")) members.emplace_back("name", Json(before));
                break;
            }
        }
        for (auto& [name, member] : members)
            if (name != "id" && name != "name") Prefix(member, id, own);
        json = Json(std::move(members));
    }
}
void CollectIds(const Json& json, std::set<std::string>& ids)
{
    if (const Json* id = json.Find("id")) ids.insert(id->Text());
    for (const Json& child : json["children"].Items()) CollectIds(child, ids);
}

class Maker {
public:
    struct Made {
        Json object;
        Vec2 size{0, 0};
    };

    /// The component on an object of its own, with all that its fields name below it.
    Made Make(const ComponentType& type, const std::string& id, const std::string& name)
    {
        if (const auto look = Looks().find(&type); look != Looks().end()) return FromLook(look->second, id, name);
        Describe(type);
        around.push_back(&type);
        Json::Object component{{"type", Json(type.name)}};
        Column column;
        const std::string inner = id == "root" ? "" : id + ".";
        // Lists of a window lie in its scroll view, when it has one.
        std::string scroll;
        for (const FieldInfo& field : type.fields) {
            if (field.type->shape == FieldType::Shape::Component && field.type->component()->name == "UIScrollView")
                scroll = inner + field.name;
        }
        Json::Array scrolled;
        for (const FieldInfo& field : type.fields) {
            if (LeftOut().contains(field.name)) continue;
            if (Json value = Value(*field.type, inner + field.name, field.name, column, scroll, scrolled);
                !value.IsNull())
                component.emplace_back(field.name, std::move(value));
        }
        for (const MethodInfo& method : type.methods) {
            if (method.name != "BackButtonEvent") column.Add(Button(method.name, id, inner + method.name));
        }
        around.pop_back();
        if (!scrolled.empty()) {
            for (Json& child : column.children) {
                if (child["id"].Text() != scroll) continue;
                Json::Array all = child["children"].Items();
                for (Json& list : scrolled) {
                    list.Set("position", Position(Point(child["contentAt"].Items()) + Point(list["start"].Items())));
                    all.push_back(std::move(list));
                }
                child.Set("children", Json(std::move(all)));
            }
        }
        const Vec2 size = column.Close();
        Json object = Json::Object{{"id", Json(id)}, {"name", Json(name)},
            {"components", Json::Array{Json::Object{{"type", Json("UIWidget")}, {"width", Json(int(size.x))},
                                           {"height", Json(int(size.y))}},
                               Json(std::move(component))}},
            {"children", Json(std::move(column.children))}};
        return {std::move(object), size};
    }

private:
    /// Objects one below the other; what is too long goes on beside it.
    struct Column {
        static constexpr float gap = 8, longest = 900;
        Json::Array children;
        std::vector<Vec2> places, shifts;
        std::size_t first = 0; // of this column
        float x = 0, y = 0, widest = 0, deepest = 0;

        void Add(Made made)
        {
            if (y > 0 && y + made.size.y > longest) Next();
            places.push_back({0, -(y + made.size.y / 2)});
            const auto& start = made.object["start"].Items();
            shifts.push_back(start.empty() ? Vec2(0) : Vec2(-made.size.x, made.size.y) * 0.5f + Point(start));
            y += made.size.y + gap;
            widest = std::max(widest, made.size.x);
            deepest = std::max(deepest, y);
            children.push_back(std::move(made.object));
        }
        void Next()
        {
            for (; first < places.size(); ++first) places[first].x = x + widest / 2;
            x += widest + gap;
            y = widest = 0;
        }
        /// The middle of all becomes 0, 0.
        Vec2 Close()
        {
            Next();
            const Vec2 size(std::max(x - gap, 40.0f), std::max(deepest - gap, 26.0f));
            for (std::size_t i = 0; i < places.size(); ++i)
                children[i].Set("position", Position(places[i] + shifts[i] - Vec2(size.x, -size.y) * 0.5f));
            return size;
        }
    };

    Made FromLook(const std::string& text, const std::string& id, const std::string& name)
    {
        Json object = Json::Parse(Replace(text, "$name", name), name);
        const auto& numbers = object["size"].Items();
        const Vec2 size = numbers.empty() ? Vec2(300, 32) : Point(numbers);
        std::set<std::string> ids;
        CollectIds(object, ids);
        Prefix(object, id, ids);
        object.Set("id", Json(id));
        object.Set("name", Json(name));
        return {std::move(object), size};
    }

    Made Button(const std::string& method, const std::string& target, const std::string& id)
    {
        Made made = Make(*FindComponentType("UIButton"), id, method);
        Json::Array components = made.object["components"].Items();
        for (Json& component : components) {
            if (component["type"].Text() == "UIButton")
                component.Set(
                    "onClick", Json::Array{Json::Object{{"target", Json("#" + target)}, {"call", Json(method)}}});
        }
        made.object.Set("components", Json(std::move(components)));
        return made;
    }

    Made Part(const ComponentType* type, const std::string& id, const std::string& name)
    {
        if (type && type->name == "Collider") type = FindComponentType("BoxCollider");
        if (type && type->make && std::ranges::find(around, type) == around.end()) return Make(*type, id, name);
        Json object =
            Json::Object{{"id", Json(id)}, {"name", Json(name)}, {"children", Json::Array{Label(name, {0, 0}, 300)}}};
        return {std::move(object), {300, 26}};
    }

    Json Value(const FieldType& type, const std::string& id, const std::string& name, Column& column,
        const std::string& scroll, Json::Array& scrolled)
    {
        using Shape = FieldType::Shape;
        switch (type.shape) {
        case Shape::Component: {
            const ComponentType* component = type.component();
            if (component && (!component->make || std::ranges::find(around, component) != around.end()) &&
                component->name != "Collider")
                return {};
            Made made = Part(component, id, name);
            const bool list = component && (component->name.ends_with("Table") || component->name.ends_with("Grid") ||
                                               component->name.ends_with("TableView"));
            if (list && !scroll.empty())
                scrolled.push_back(std::move(made.object));
            else
                column.Add(std::move(made));
            return Json("#" + id);
        }
        case Shape::Object:
            column.Add(Part(nullptr, id, name));
            return Json("#" + id);
        case Shape::Template: {
            const ComponentType* component = type.component ? type.component() : nullptr;
            if (component && std::ranges::find(around, component) != around.end()) return {};
            Json cell = Part(component, "root", name).object;
            Json::Array parts = cell["components"].Items();
            for (Json& part : parts)
                if (part["type"].Text() == "UIWidget") part.Set("fitsCollider", Json(true));
            parts.insert(parts.end(), CellParts().begin(), CellParts().end());
            cell.Set("components", Json(std::move(parts)));
            return cell;
        }
        case Shape::List: {
            Json::Array items;
            for (int i = 0; i < 3; ++i) {
                const std::string number = std::to_string(i);
                Json item = Value(*type.element, id + number, name + number, column, scroll, scrolled);
                if (item.IsNull()) break;
                items.push_back(std::move(item));
            }
            return items.empty() ? Json() : Json(std::move(items));
        }
        case Shape::Record: {
            Json::Object record;
            for (const FieldInfo& field : *type.record()) {
                Json value =
                    Value(*field.type, id + "." + field.name, name + "." + field.name, column, scroll, scrolled);
                if (!value.IsNull()) record.emplace_back(field.name, std::move(value));
            }
            return record.empty() ? Json() : Json(std::move(record));
        }
        default:
            return {};
        }
    }

    std::vector<const ComponentType*> around; // being made: a class that names itself ends there
};

} // namespace

void PlainLook(const ComponentType& type, std::string_view text) { Looks()[&type] = text; }
void PlainCellsHave(std::string_view component)
{
    Json part = Json::Parse(component);
    const auto same = [&](const Json& other) { return other["type"].Text() == part["type"].Text(); };
    if (std::ranges::none_of(CellParts(), same)) CellParts().push_back(std::move(part));
}
void PlainWithout(std::initializer_list<std::string_view> fields) { LeftOut().insert(fields.begin(), fields.end()); }

std::shared_ptr<const ObjectTemplate> PlainTemplate(const ComponentType& type)
{
    if (const auto look = Looks().find(&type); look != Looks().end())
        return ObjectTemplate::Parse(Replace(look->second, "$name", type.name), type.name + ".prefab");
    Maker::Made made = Maker().Make(type, "root", type.name);
    // On a board, with the class's name above.
    const int width = std::max(int(made.size.x) + 40, 360), height = int(made.size.y) + 80;
    Json::Array children{
        Json::Object{{"name", Json("board")},
            {"components", Json::Array{Json::Object{{"type", Json("UITexture")}, {"plain", Json(true)},
                                           {"width", Json(width)}, {"height", Json(height)}, {"depth", Json(-1000)},
                                           {"color", Json("#1c2a3af4")}, {"fitsCollider", Json(true)}},
                               Json::Object{{"type", Json("BoxCollider")}}}}},
        Label(type.name, {0, float(height) / 2 - 20}, width)};
    const Json::Array& own = made.object["children"].Items();
    children.insert(children.end(), own.begin(), own.end());
    made.object.Set("children", Json(std::move(children)));
    Json::Array components{Json::Object{{"type", Json("UIPanel")}}};
    for (const Json& component : made.object["components"].Items()) {
        if (component["type"].Text() != "UIPanel") components.push_back(component);
    }
    made.object.Set("components", Json(std::move(components)));
    return std::make_shared<ObjectTemplate>(std::move(made.object), type.name + ".prefab");
}

} // namespace engine
