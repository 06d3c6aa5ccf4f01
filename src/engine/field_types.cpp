/*
 * Holds the parts of reading and copying fields that don't depend on a field's C++ type, so that
 * the templates in the header stay thin. The readers keep two failures apart: a value of the wrong
 * kind is answered with false or a cleared flag, and the caller reports it, while a well-formed
 * name that leads to nothing is reported here and counts as read. Records call the read function
 * of each member's FieldType, which may lead back into these functions.
 */
#include "engine/field_types.h"

#include "engine/json.h"
#include "engine/log.h"
#include "engine/object_template.h"
#include "engine/scene_object.h"

#include <algorithm>
#include <charconv>

namespace engine {

void FieldKind<Ref<SceneObject>>::Set(void* field, SceneObject* object)
{
    *static_cast<Ref<SceneObject>*>(field) = Ref<SceneObject>(object);
}
void FieldKind<Ref<Transform>>::Set(void* field, SceneObject* object)
{
    *static_cast<Ref<Transform>*>(field) = Ref<Transform>(object ? &object->transform : nullptr);
}

namespace detail {

bool ReadBool(void* field, const Json& value, const FieldContext&)
{
    if (value.IsBool()) *static_cast<bool*>(field) = value.Bool();
    return value.IsBool();
}

bool ReadText(void* field, const Json& value, const FieldContext&)
{
    if (value.IsText()) *static_cast<std::string*>(field) = value.Text();
    return value.IsText();
}

bool ReadNumbers(const Json& value, float* numbers, int count)
{
    const auto& items = value.Items();
    // Everything is checked before the first number is written, so a failed read leaves the target
    // untouched.
    if (static_cast<int>(items.size()) != count || !std::ranges::all_of(items, &Json::IsNumber)) return false;
    std::ranges::transform(items, numbers, [](const Json& item) { return static_cast<float>(item.Number()); });
    return true;
}

bool ReadColor(void* field, const Json& value, const FieldContext&)
{
    Color& color = *static_cast<Color*>(field);
    // Relies on r, g, b and a lying one after another in memory as floats.
    if (value.IsArray()) return ReadNumbers(value, &color.r, 4);
    const std::string& text = value.Text(); // "#rrggbb" or "#rrggbbaa"
    std::uint32_t bits = 0;
    if ((text.size() != 7 && text.size() != 9) || text[0] != '#') return false;
    const auto [end, error] = std::from_chars(text.data() + 1, text.data() + text.size(), bits, 16);
    // from_chars stops at the first character that is no hex digit without calling it an error, so
    // "#12x456" is only caught by comparing the end.
    if (error != std::errc{} || end != text.data() + text.size()) return false;
    // A colour without alpha becomes opaque: "#ff8000" gives 0xff8000ff.
    if (text.size() == 7) bits = bits << 8 | 0xff;
    // The highest byte is red. For 0xff8000ff, i = 1 shifts by 16 and keeps 0x80, so green is 128
    // / 255, about 0.5.
    for (int i = 0; i < 4; ++i) (&color.r)[i] = static_cast<float>(bits >> (24 - 8 * i) & 0xff) / 255.0f;
    return true;
}

bool ReadTurn(void* field, const Json& value, const FieldContext&)
{
    Vec3 degrees;
    if (!ReadNumbers(value, &degrees.x, 3)) return false;
    *static_cast<Quat*>(field) = Turn(degrees);
    return true;
}

double NumberOf(const Json& value, bool& isNumber)
{
    isNumber = value.IsNumber();
    return value.Number();
}

std::string_view TextOf(const Json& value, bool& isText)
{
    isText = value.IsText();
    return value.Text();
}

std::size_t CountOf(const Json& value, bool& isArray)
{
    isArray = value.IsArray();
    return value.Items().size();
}

const Json& ItemOf(const Json& value, std::size_t index) { return value.Items()[index]; }

SceneObject* ReadObject(const Json& value, const FieldContext& context, bool& good)
{
    const std::string& text = value.Text();
    // Null is a valid value and means no object. An unknown id also stays good, so the field is
    // emptied after the complaint instead of keeping its old object.
    good = value.IsNull() || text.starts_with('#');
    if (!good || value.IsNull()) return nullptr;
    SceneObject* object = context.Object(std::string_view(text).substr(1));
    if (!object) context.Complain("no object has the id '" + text + "'");
    return object;
}

Component* FindComponent(SceneObject& object, const std::type_info&, bool (*is)(Component&))
{
    // With several matching components, the first in the object's order wins.
    for (Component* component : object.Components()) {
        if (is(*component)) return component;
    }
    return nullptr;
}

std::shared_ptr<Asset> ReadAsset(const Json& value, const FieldContext& context, bool& good)
{
    const Json* path = value.Find("asset");
    good = value.IsNull() || (path && path->IsText());
    if (!good || value.IsNull()) return nullptr;
    auto asset = LoadAsset(path->Text(), context.File().others);
    if (!asset) context.Complain("missing asset '" + path->Text() + "'");
    return asset;
}

std::shared_ptr<const ObjectTemplate> ReadTemplate(
    const Json& value, const FieldContext& context, Ref<SceneObject>& inScene, bool& good)
{
    // A template in place is a Json object too, so it has to be recognised before objects are
    // taken for asset references.
    if (value.Find("components") || value.Find("children")) {
        good = true;
        const auto inPlace = std::make_shared<ObjectTemplate>(value, "template in place");
        inPlace->others = context.File().others;
        return inPlace;
    }
    if (value.IsObject()) return std::dynamic_pointer_cast<const ObjectTemplate>(ReadAsset(value, context, good));
    // Null ends up here as well and gives neither an asset nor an object, with `good` set.
    inScene = Ref<SceneObject>(ReadObject(value, context, good));
    return nullptr;
}

void ReadRecord(
    void* record, const std::vector<FieldInfo>& fields, const Json& value, const FieldContext& context, bool& isRecord)
{
    isRecord = value.IsObject();
    for (const auto& [name, member] : value.Members()) {
        bool found = false;
        for (const FieldInfo& field : fields) {
            if (field.name != name) continue;
            found = true;
            // A bad member is reported and the loop goes on, so one mistake doesn't cost the
            // record its other members.
            if (!field.type->read(static_cast<char*>(record) + field.offset, member, context))
                context.Complain(name + ": a value of another kind is expected");
        }
        if (!found) context.Complain(name + ": no such field");
    }
}

Component* CopiedComponent(Component* from, const ObjectCopies& copies)
{
    SceneObject* object = copies(&from->object);
    // The object lies outside the cloned tree, so the copy refers to the same component as the
    // original.
    if (object == &from->object) return from;
    const auto& components = from->object.Components();
    // The counterpart is found by its position, which requires that the copy's components are in
    // the same order as the original's. If the copy has no component at that position, the result
    // is null.
    for (std::size_t i = 0; i < components.size() && i < object->Components().size(); ++i) {
        if (components[i] == from) return object->Components()[i];
    }
    return nullptr;
}

SceneObject* ObjectOf(Component& component) { return &component.object; }
SceneObject* ObjectOf(Transform& transform) { return &transform.object; }

} // namespace detail
} // namespace engine
