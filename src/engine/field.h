#pragma once
#include "engine/color.h"
#include "engine/math.h"
#include "engine/tracked.h"

#include <array>
#include <concepts>
#include <optional>
#include <string>
#include <string_view>
#include <typeinfo>
#include <variant>
#include <vector>

namespace engine {

class Asset;
class Component;
class Json;
class ObjectTemplate;
class SceneObject;
class Transform;
struct ComponentType;
struct FieldType;

/// What a field needs while it is read from a file: the objects that the file names, and a way to report errors.
class FieldContext {
public:
    virtual ~FieldContext() = default;
    /// The object with this id in the template, or none.
    virtual SceneObject* Object(std::string_view id) const = 0;
    /// Reports a value that can't be used, with its file and position.
    virtual void Complain(const std::string& what) const = 0;
    /// The file that is being read.
    virtual const Asset& File() const = 0;
};
/// While cloning: gives the copy of an object inside the cloned tree, and any other object itself.
using ObjectCopies = std::function<SceneObject*(SceneObject*)>;

struct FieldInfo {
    std::string name;
    std::size_t offset = 0; // distance in bytes from the start of the component or record
    const FieldType* type = nullptr;
};

/// What can be done with the fields of one C++ type.
struct FieldType {
    enum class Shape {
        Bool,
        Number,
        Text,
        Vector,
        Color,
        Turn,
        Object,
        Component,
        Template,
        Asset,
        List,
        Record,
        Calls
    };
    Shape shape;
    /// False when the value is of another kind; the field then keeps what it had.
    bool (*read)(void* field, const Json& value, const FieldContext& context) = nullptr;
    void (*copy)(void* to, const void* from, const ObjectCopies& copies) = nullptr;
    /// Sets the field from the `count` numbers that an animation clip gives for it.
    void (*animate)(void* field, const float* values, int count) = nullptr;
    const FieldType* element = nullptr;                  // type of a List's items
    const ComponentType* (*component)() = nullptr;       // class of a Component or Template field; null: any object
    const std::vector<FieldInfo>* (*record)() = nullptr; // members of a Record
};

/// The argument of a method that is called by name.
using Argument = std::variant<std::monostate, bool, int, float, std::string, Ref<SceneObject>>;

struct MethodInfo {
    std::string name;
    void (*call)(Component& component, const Argument& argument) = nullptr;
};

/// Exists while the first object of a class is created: the object's fields and handlers register themselves here. For
/// later objects a field only has to check one pointer.
class Declaring {
public:
    Declaring(void* start, std::size_t size, std::vector<FieldInfo>& fields, std::vector<MethodInfo>& methods)
        : start(static_cast<char*>(start)), size(size), fields(fields), methods(methods),
          outer(std::exchange(current, this))
    {
    }
    ~Declaring() { current = outer; }
    Declaring(const Declaring&) = delete;
    static bool Open() { return current != nullptr; }
    /// Lists the field. The members of a record are listed before the field that holds the record, and are then
    /// replaced by it.
    static void AddField(const char* name, void* address, std::size_t size, const FieldType& type);
    static void AddMethod(std::string_view name, void* address, void (*call)(Component&, const Argument&));

private:
    bool Inside(const void* address) const { return address >= start && address < start + size; }
    static inline constinit Declaring* current = nullptr;
    char* start;
    std::size_t size;
    std::vector<FieldInfo>& fields;
    std::vector<MethodInfo>& methods;
    Declaring* outer;
};

template <class T> const FieldType& FieldTypeOf();
template <class T> const ComponentType* ComponentTypeOf();

namespace detail {
template <class T> struct FieldValue : T {
    explicit FieldValue(T value) : T(std::move(value)) {}
};
/// Checks each index, since a template may fill fewer elements than its class expects.
template <class E> struct FieldValue<std::vector<E>> : std::vector<E> {
    explicit FieldValue(std::vector<E> value) : std::vector<E>(std::move(value)) {}
    decltype(auto) operator[](std::size_t index) { return this->data()[Checked(index)]; }
    decltype(auto) operator[](std::size_t index) const { return this->data()[Checked(index)]; }

private:
    std::size_t Checked(std::size_t index) const
    {
        if (index < this->size()) return index;
        throw Error(ErrorKind::OutOfRange, "use of an element that its template doesn't fill");
    }
};
} // namespace detail

/// A member that the object's template fills, under this name. It behaves like a T.
template <class T> class Field;

template <class T>
    requires std::is_class_v<T>
class Field<T> : public detail::FieldValue<T> {
public:
    explicit Field(const char* name, T initial = {}) : detail::FieldValue<T>(std::move(initial))
    {
        if (Declaring::Open()) Declaring::AddField(name, static_cast<T*>(this), sizeof(T), FieldTypeOf<T>());
    }
    Field(const Field&) = default;
    Field& operator=(const Field&) = default;
    template <class U = T>
        requires std::is_assignable_v<T&, U>
    Field& operator=(U&& value)
    {
        static_cast<T&>(*this) = std::forward<U>(value);
        return *this;
    }
};

template <class T>
    requires(!std::is_class_v<T>)
class Field<T> {
public:
    explicit Field(const char* name, T initial = {}) : value(initial)
    {
        if (Declaring::Open()) Declaring::AddField(name, &value, sizeof(T), FieldTypeOf<T>());
    }
    operator T&() { return value; }
    operator const T&() const { return value; }
    Field& operator=(T newValue)
    {
        value = newValue;
        return *this;
    }

private:
    T value;
};

namespace detail {
template <class M> struct MethodTraits;
template <class C, class R> struct MethodTraits<R (C::*)()> {
    using Class = C;
    using Parameter = void;
};
template <class C, class R, class A> struct MethodTraits<R (C::*)(A)> {
    using Class = C;
    using Parameter = std::remove_cvref_t<A>;
};
template <class C, class R> struct MethodTraits<R (C::*)() const> : MethodTraits<R (C::*)()> {};

/// Cuts a method's name, such as "OnClickOk", out of the compiler's name for NameOfMethod<&Dialog::OnClickOk>.
std::string_view MethodNameIn(std::string_view signature);
template <auto Method> std::string_view NameOfMethod() { return MethodNameIn(__PRETTY_FUNCTION__); }

template <class T> T FromArgument(const Argument& argument)
{
    if constexpr (std::is_same_v<T, Argument>) {
        return argument;
    } else if constexpr (std::is_same_v<T, std::string> || std::is_same_v<T, Ref<SceneObject>>) {
        const T* held = std::get_if<T>(&argument);
        return held ? *held : T();
    } else {
        T result{};
        std::visit(
            [&](const auto& held) {
                if constexpr (std::is_arithmetic_v<std::remove_cvref_t<decltype(held)>>) result = static_cast<T>(held);
            },
            argument);
        return result;
    }
}
} // namespace detail

/// A method that buttons, clips and messages call by name. It takes nothing or one value (number, text, object).
template <auto Method> class Handler {
public:
    /// Registers the method under its own name.
    Handler()
    {
        if (Declaring::Open()) Declaring::AddMethod(detail::NameOfMethod<Method>(), this, &Call);
    }
    explicit Handler(const char* name)
    {
        if (Declaring::Open()) Declaring::AddMethod(name, this, &Call);
    }

private:
    using Traits = detail::MethodTraits<decltype(Method)>;
    static void Call(Component& component, const Argument& argument)
    {
        auto& object = static_cast<typename Traits::Class&>(component);
        if constexpr (std::is_void_v<typename Traits::Parameter>)
            (object.*Method)();
        else
            (object.*Method)(detail::FromArgument<typename Traits::Parameter>(argument));
    }
};

/// Several handlers, each registered under its method's name:
///     Handlers<&UIMailInfoCell::OnClickDelete, &UIMailInfoCell::OnClickOpen> handlers;
template <auto... Methods> class Handlers : Handler<Methods>... {};

/// Base of plain records that templates fill: structs whose members are Fields.
struct Record {};

} // namespace engine

#include "engine/field_types.h"
