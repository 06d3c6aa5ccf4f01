/*
 * Gives each C++ type that a field can hold a FieldType, a table of functions working on untyped
 * pointers: one reads the value from Json, one copies it during cloning and, for some kinds, one
 * animates it. The compiler picks the FieldKind through FieldTypeOf, and Type() builds its table
 * once, on first use. Lists and records pass their items and members on to the tables of those
 * types, so they can be nested. The pointer handed to a table must point to exactly the type that
 * the table was made for, as nothing checks it at run time.
 */
#pragma once
// The kinds of fields. Included by field.h; a new kind is a further specialisation of FieldKind.
#include "engine/asset.h"
#include "engine/field.h"
#include "engine/numbers.h"

#include <array>
#include <memory>

namespace engine {

template <class T> class Template;
// Has no general definition, so a Field of a type without a specialisation doesn't compile.
template <class T> struct FieldKind;
template <class T> const FieldType& FieldTypeOf() { return FieldKind<T>::Type(); }

namespace detail {
// Ordinary functions, so that the templates below can handle Json and SceneObject by reference or
// pointer without their full definitions.
bool ReadBool(void*, const Json&, const FieldContext&);
bool ReadText(void*, const Json&, const FieldContext&);
bool ReadNumbers(const Json& value, float* numbers, int count);
bool ReadColor(void*, const Json&, const FieldContext&);
bool ReadTurn(void*, const Json&, const FieldContext&);
double NumberOf(const Json& value, bool& isNumber);
std::string_view TextOf(const Json& value, bool& isText);
SceneObject* ReadObject(const Json& value, const FieldContext& context, bool& good);
Component* FindComponent(SceneObject& object, const std::type_info& type, bool (*is)(Component&));
std::shared_ptr<Asset> ReadAsset(const Json& value, const FieldContext& context, bool& good);
std::shared_ptr<const ObjectTemplate> ReadTemplate(
    const Json& value, const FieldContext& context, Ref<SceneObject>& inScene, bool& good);
std::size_t CountOf(const Json& value, bool& isArray);
const Json& ItemOf(const Json& value, std::size_t index);
void ReadRecord(
    void* record, const std::vector<FieldInfo>& fields, const Json& value, const FieldContext& context, bool& isRecord);
Component* CopiedComponent(Component* from, const ObjectCopies& copies);
SceneObject* ObjectOf(Component& component);
SceneObject* ObjectOf(Transform& transform);

// For values that don't refer to objects of the cloned tree, hence the unused ObjectCopies. A
// shared_ptr copied this way shares its asset with the original.
template <class T> void CopyPlain(void* to, const void* from, const ObjectCopies&)
{
    *static_cast<T*>(to) = *static_cast<const T*>(from);
}
} // namespace detail

template <class T>
    requires(std::is_arithmetic_v<T> || std::is_enum_v<T>)
struct FieldKind<T> {
    static const FieldType& Type()
    {
        // Enumerations have the shape Number too, even those that content writes as text.
        static const FieldType type{std::is_same_v<T, bool> ? FieldType::Shape::Bool : FieldType::Shape::Number, &Read,
            &detail::CopyPlain<T>, &Animate};
        return type;
    }
    static bool Read(void* field, const Json& value, const FieldContext& context)
    {
        if constexpr (std::is_same_v<T, bool>) {
            return detail::ReadBool(field, value, context);
        } else {
            bool good = false;
            // An enumeration that content names by text has a function ReadName(text, member) beside it.
            if constexpr (requires(std::string_view text, T& member) {
                              { ReadName(text, member) } -> std::same_as<bool>;
                          }) {
                const std::string_view text = detail::TextOf(value, good);
                // A text is settled here: an unknown name makes the read fail and is not tried as
                // a number. Any other value goes on to the number below, so such an enumeration
                // accepts both forms.
                if (good) return ReadName(text, *static_cast<T*>(field));
            }
            const double number = detail::NumberOf(value, good);
            if (good) *static_cast<T*>(field) = static_cast<T>(Held(number));
            return good;
        }
    }
    static void Animate(void* field, const float* values, int)
    {
        // Clips give numbers even for switches: 0.49 is off, 0.5 is on. The count is not looked
        // at, so a clip must give at least one number.
        if constexpr (std::is_same_v<T, bool>)
            *static_cast<T*>(field) = values[0] >= 0.5f;
        else
            *static_cast<T*>(field) = static_cast<T>(Held(values[0]));
    }

private:
    static auto Held(double number)
    {
        // Brings a number into a form that can be cast to T. Enumerations follow their underlying
        // type, and floating-point types need no step in between. Integers are truncated by
        // TruncateTo, since casting a double beyond an integer's range directly is undefined in
        // C++.
        if constexpr (std::is_enum_v<T>)
            return FieldKind<std::underlying_type_t<T>>::Held(number);
        else if constexpr (std::is_floating_point_v<T>)
            return number;
        else
            return TruncateTo<T>(number);
    }
    // Lets an enumeration's FieldKind call the private Held of its underlying type.
    template <class> friend struct FieldKind;
};

template <> struct FieldKind<std::string> {
    static const FieldType& Type()
    {
        // No animate function is given, so it stays null, and whoever animates fields has to check
        // for that.
        static const FieldType type{FieldType::Shape::Text, &detail::ReadText, &detail::CopyPlain<std::string>};
        return type;
    }
};

template <class T>
    requires(std::same_as<T, Vec2> || std::same_as<T, Vec3> || std::same_as<T, Vec4>)
struct FieldKind<T> {
    static const FieldType& Type()
    {
        static const FieldType type{FieldType::Shape::Vector,
            [](void* field, const Json& value, const FieldContext&) {
                // Needs exactly as many numbers as the vector has components, which must lie one
                // after another from x on.
                return detail::ReadNumbers(value, &static_cast<T*>(field)->x, T::length());
            },
            &detail::CopyPlain<T>,
            [](void* field, const float* values, int count) {
                // A clip may give fewer numbers than there are components: two of them for a Vec3
                // set x and y and leave z. Surplus numbers are ignored.
                for (int i = 0; i < count && i < T::length(); ++i) (*static_cast<T*>(field))[i] = values[i];
            }};
        return type;
    }
};

template <> struct FieldKind<Color> {
    static const FieldType& Type()
    {
        static const FieldType type{FieldType::Shape::Color, &detail::ReadColor, &detail::CopyPlain<Color>,
            [](void* field, const float* values, int count) {
                for (int i = 0; i < count && i < 4; ++i) (&static_cast<Color*>(field)->r)[i] = values[i];
            }};
        return type;
    }
};

template <> struct FieldKind<Quat> {
    static const FieldType& Type()
    {
        // Written in content as three angles in degrees but held as a quaternion. Like texts,
        // turns have no animate function.
        static const FieldType type{FieldType::Shape::Turn, &detail::ReadTurn, &detail::CopyPlain<Quat>};
        return type;
    }
};

template <> struct FieldKind<Ref<SceneObject>> {
    static const FieldType& Type()
    {
        static const FieldType type{FieldType::Shape::Object,
            [](void* field, const Json& value, const FieldContext& context) {
                bool good = false;
                SceneObject* object = detail::ReadObject(value, context, good);
                // Null in content is good and empties the field; only a value of the wrong kind
                // leaves it as it was.
                if (good) Set(field, object);
                return good;
            },
            [](void* to, const void* from, const ObjectCopies& copies) {
                SceneObject* object = static_cast<const Ref<SceneObject>*>(from)->Get();
                // Without the detour through `copies`, a clone would keep pointing into the tree
                // it was cloned from.
                Set(to, object ? copies(object) : nullptr);
            }};
        return type;
    }
    static void Set(void* field, SceneObject* object);
};

template <> struct FieldKind<Ref<Transform>> {
    static const FieldType& Type()
    {
        static const FieldType type{FieldType::Shape::Object,
            [](void* field, const Json& value, const FieldContext& context) {
                bool good = false;
                SceneObject* object = detail::ReadObject(value, context, good);
                if (good) Set(field, object);
                return good;
            },
            [](void* to, const void* from, const ObjectCopies& copies) {
                Transform* transform = static_cast<const Ref<Transform>*>(from)->Get();
                // ObjectCopies knows only objects, so the transform is traded for its object, and
                // Set takes the transform of the copy.
                Set(to, transform ? copies(detail::ObjectOf(*transform)) : nullptr);
            }};
        return type;
    }
    // Defined in the .cpp, because reaching an object's transform needs the full SceneObject.
    static void Set(void* field, SceneObject* object);
};

/// A reference to a component. Content names the object; the type of the reference tells which of its components is
/// meant.
template <class T> struct FieldKind<Ref<T>> {
    static const FieldType& Type()
    {
        static const FieldType type{FieldType::Shape::Component,
            [](void* field, const Json& value, const FieldContext& context) {
                bool good = false;
                SceneObject* object = detail::ReadObject(value, context, good);
                if (!good) return false;
                Component* found = object ? detail::FindComponent(*object, typeid(T), &Is) : nullptr;
                // The field is then emptied, and the result is still true: false would make the
                // caller report the same value a second time.
                if (object && !found) context.Complain("the object has no component of the field's type");
                *static_cast<Ref<T>*>(field) = Ref<T>(dynamic_cast<T*>(found));
                return true;
            },
            [](void* to, const void* from, const ObjectCopies& copies) {
                T* component = static_cast<const Ref<T>*>(from)->Get();
                *static_cast<Ref<T>*>(to) =
                    Ref<T>(component ? dynamic_cast<T*>(detail::CopiedComponent(component, copies)) : nullptr);
            }};
        static const FieldType complete = [] {
            FieldType with = type;
            // Stores the function without calling it. So building this table doesn't ask for T's
            // ComponentType yet, even when T is the class whose fields are being registered.
            with.component = &ComponentTypeOf<T>;
            return with;
        }();
        return complete;
    }
    // Accepts classes derived from T as well, so a reference to a base class finds any of its
    // variants.
    static bool Is(Component& component) { return dynamic_cast<T*>(&component) != nullptr; }
};

template <class T>
    requires std::derived_from<T, Asset>
struct FieldKind<std::shared_ptr<T>> {
    static const FieldType& Type()
    {
        static const FieldType type{FieldType::Shape::Asset,
            [](void* field, const Json& value, const FieldContext& context) {
                bool good = false;
                const auto asset = detail::ReadAsset(value, context, good);
                if (!good) return false;
                auto typed = std::dynamic_pointer_cast<T>(asset);
                // As with components, an asset of the wrong kind is reported here, empties the
                // field and counts as read.
                if (asset && !typed) context.Complain("the asset is of another kind: " + asset->path);
                *static_cast<std::shared_ptr<T>*>(field) = std::move(typed);
                return true;
            },
            &detail::CopyPlain<std::shared_ptr<T>>};
        return type;
    }
};

template <class T> struct FieldKind<Template<T>> {
    static const FieldType& Type()
    {
        static const FieldType type = [] {
            FieldType made{FieldType::Shape::Template,
                [](void* field, const Json& value, const FieldContext& context) {
                    bool good = false;
                    // ReadTemplate gives either an asset or an object in the scene, and neither
                    // for null. Both go into the Template, which replaces the old one only if the
                    // value was usable.
                    Ref<SceneObject> inScene;
                    auto asset = detail::ReadTemplate(value, context, inScene, good);
                    if (good) *static_cast<Template<T>*>(field) = Template<T>(std::move(asset), inScene);
                    return good;
                },
                [](void* to, const void* from, const ObjectCopies& copies) {
                    // Gets `copies` because a template field may refer to an object in the scene,
                    // which can be part of the cloned tree.
                    static_cast<Template<T>*>(to)->CopyFrom(*static_cast<const Template<T>*>(from), copies);
                }};
            // SceneObject is no component class, so there the pointer stays null.
            if constexpr (!std::is_same_v<T, SceneObject>) made.component = &ComponentTypeOf<T>;
            return made;
        }();
        return type;
    }
};

template <class T> struct FieldKind<std::vector<T>> {
    static const FieldType& Type()
    {
        static const FieldType type{FieldType::Shape::List,
            [](void* field, const Json& value, const FieldContext& context) {
                bool isArray = false;
                // The items are read into a list of their own, which replaces the field's list at
                // the end. So a value that is no array changes nothing. T can't be bool, since the
                // elements of std::vector<bool> have no address.
                std::vector<T> list(detail::CountOf(value, isArray));
                if (!isArray) return false;
                for (std::size_t i = 0; i < list.size(); ++i) {
                    // An unreadable item is reported but keeps its place with a default value, so
                    // later indices don't shift: [1, "x", 3] read as ints gives 1, 0, 3.
                    if (!FieldTypeOf<T>().read(&list[i], detail::ItemOf(value, i), context))
                        context.Complain("item " + std::to_string(i) + " is of another kind");
                }
                *static_cast<std::vector<T>*>(field) = std::move(list);
                return true;
            },
            [](void* to, const void* from, const ObjectCopies& copies) {
                const auto& source = *static_cast<const std::vector<T>*>(from);
                auto& list = *static_cast<std::vector<T>*>(to);
                // Clearing first makes resize create fresh items instead of reusing old ones. The
                // two lists must be different objects, or this would empty the source.
                list.clear();
                list.resize(source.size());
                // Copied one by one through the item's table, so that references inside the items
                // are redirected to the clone.
                for (std::size_t i = 0; i < source.size(); ++i) FieldTypeOf<T>().copy(&list[i], &source[i], copies);
            },
            nullptr, &FieldTypeOf<T>()};
        return type;
    }
};

/// A struct whose members are fields themselves.
template <class T>
    requires std::derived_from<T, Record>
struct FieldKind<T> {
    static const FieldType& Type()
    {
        static const FieldType type = [] {
            FieldType made{FieldType::Shape::Record,
                [](void* field, const Json& value, const FieldContext& context) {
                    bool isRecord = false;
                    detail::ReadRecord(field, *Fields(), value, context, isRecord);
                    return isRecord;
                },
                [](void* to, const void* from, const ObjectCopies& copies) {
                    // Goes member by member rather than assigning the whole struct, since each
                    // kind of member has its own way to copy. Members that are not Fields are not
                    // listed and so not copied.
                    for (const FieldInfo& info : *Fields())
                        info.type->copy(
                            static_cast<char*>(to) + info.offset, static_cast<const char*>(from) + info.offset, copies);
                }};
            // Only the address is stored, so Type() doesn't construct a T. If it did, a record
            // with a list of its own kind would enter Type() again while the static is still being
            // initialised.
            made.record = &Fields;
            return made;
        }();
        return type;
    }
    // Finds a record's members by constructing one T while a Declaring is open: each Field's
    // constructor then registers its name, address and type. T therefore needs a default
    // constructor.
    static const std::vector<FieldInfo>* Fields()
    {
        static const std::vector<FieldInfo> fields = [] {
            std::vector<FieldInfo> found;
            // Declaring demands a list for methods too; whatever lands in it is dropped.
            std::vector<MethodInfo> methods;
            alignas(T) char memory[sizeof(T)];
            // Has to exist before the T is constructed, or the fields would find no open Declaring
            // or register with an outer one. When it goes out of scope, it makes the outer one
            // current again.
            Declaring scope(memory, sizeof(T), found, methods);
            // The object is destroyed at once. What was found stays usable because a FieldInfo
            // holds distances from the start of the record, not addresses: with 4-byte members, a
            // Field<int> followed by a Field<float> gives 0 and 4.
            std::destroy_at(::new (memory) T());
            return found;
        }();
        return &fields;
    }
};

} // namespace engine
