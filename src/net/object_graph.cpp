/*
 * Turns a tree of values into a stream of numbered records and back. Writer works off a queue: a
 * record holds its numbers in place and refers to arrays and array items by new ids, whose records
 * follow later. Reader therefore first stores the objects by id, with a Reference wherever one
 * names another, and builds the tree from the root's id once the end record has come. A class is
 * described once per name, and later objects point to the object that carried the description. Bad
 * input throws through Expect, and a shrinking limit bounds the memory spent.
 */
#include "net/object_graph.h"

#include "engine/error.h"

#include <cstring>
#include <deque>
#include <map>
#include <type_traits>
#include <unordered_map>

namespace yondel::object_graph {
namespace {
enum RecordCode : std::uint8_t {
    streamHeader = 0,
    classWithId = 1,
    systemClass = 4,
    ownClass = 5,
    objectArray = 7,
    typedPrimitive = 8,
    memberReference = 9,
    null = 10,
    streamEnd = 11,
    library = 12,
    primitiveArray = 15,
};
enum class Kind : std::uint8_t { Primitive = 0, SystemClass = 3, Class = 4, PrimitiveArray = 7 };

constexpr std::string_view boxedNumber = "System.UInt64";
constexpr std::string_view boxedValue = "m_value";
// The recursion limit of Record and Unfold. In Unfold a reference takes a level as well as its
// target: the root object is at depth 1, and the items of an array in it are at depth 5.
constexpr int deepest = 16;
constexpr std::int32_t mostMembers = 64;

template <class T> constexpr std::uint8_t primitiveCode = 0;
template <> constexpr std::uint8_t primitiveCode<std::uint8_t> = 2;
template <> constexpr std::uint8_t primitiveCode<float> = 11;
template <> constexpr std::uint8_t primitiveCode<std::uint32_t> = 15;
template <> constexpr std::uint8_t primitiveCode<std::uint64_t> = 16;

template <class T> struct ItemOf {
    using type = void;
};
template <class T> struct ItemOf<std::vector<T>> {
    using type = T;
};

class Writer {
public:
    explicit Writer(std::string& out) : out(out) {}

    void Root(const Value& root)
    {
        Byte(streamHeader);
        // the id of the root object, no headers, format version 1.0
        for (const std::int32_t number : {1, -1, 1, 0}) Number(number);
        // A plain number has no id that the header could name, so it is wrapped in an object of a
        // system class with one member, which Reader::Root unwraps. Such a stream is 59 bytes
        // long.
        if (const auto* number = std::get_if<std::uint64_t>(&root)) {
            Byte(systemClass);
            Number(1);
            Text(boxedNumber);
            Number(1);
            Text(boxedValue);
            Byte(Kind::Primitive);
            Byte(primitiveCode<std::uint64_t>);
            Number(*number);
        } else {
            Byte(library);
            Number(libraryId);
            Text("Yondel");
            // Objects are written in the order in which others refer to them.
            for (later.emplace_back(1, &root); !later.empty(); later.pop_front()) {
                // A visit can append to the queue, so the loop ends only when no record has named
                // anything new. If the root object has two non-empty arrays of numbers, the root
                // is 1 and they become 3 and 4, as 2 belongs to the library.
                std::visit([&](const auto& value) { Referred(later.front().first, value); },
                    static_cast<const Content&>(*later.front().second));
            }
        }
        Byte(streamEnd);
    }

private:
    template <class T> void Byte(T value) { out += static_cast<char>(value); }
    // The type of the argument decides how many bytes are written, so sizes are cast to
    // std::int32_t first; a std::size_t would take eight bytes on a 64-bit system. The bytes keep
    // the machine's order, which has to be little-endian as in the format.
    template <class T> void Number(T value) { out.append(reinterpret_cast<const char*>(&value), sizeof value); }
    void Text(std::string_view text)
    {
        std::size_t size = text.size();
        // Seven bits go into each byte, lowest first, and a set top bit says that more follow. A
        // length of 300 becomes 0xAC, 0x02: 300 & 0x7f is 0x2C, and 300 >> 7 is 2.
        for (; size >= 0x80; size >>= 7) Byte(size | 0x80);
        Byte(size);
        out += text;
    }

    void Referred(std::int32_t id, const Object& object)
    {
        // The map keeps the id of the first object of each class name, since emplace leaves an
        // existing entry alone. Only that object's member names and types are written, so all
        // objects of one class must have the same members, with the same types and in the same
        // order.
        const auto [shape, isNew] = shapes.emplace(object.className, id);
        Byte(isNew ? ownClass : classWithId);
        Number(id);
        if (isNew)
            Shape(object);
        else
            Number(shape->second);
        for (const auto& [name, value] : object.members)
            std::visit([&](const auto& member) { Member(value, member); }, static_cast<const Content&>(value));
    }
    void Referred(std::int32_t id, const ObjectArray& array)
    {
        Byte(objectArray);
        Number(id);
        Byte(0); // the code for an array with one dimension
        Number(1);
        Number(static_cast<std::int32_t>(array.items.size()));
        Byte(Kind::Class);
        Text(array.className);
        Number(libraryId);
        for (const Value& item : array.items) Refer(item);
    }
    template <class T> void Referred(std::int32_t id, const T& array)
    {
        using Item = typename ItemOf<T>::type;
        if constexpr (!std::is_void_v<Item>) {
            Byte(primitiveArray);
            Number(id);
            Number(static_cast<std::int32_t>(array.size()));
            Byte(primitiveCode<Item>);
            out.append(reinterpret_cast<const char*>(array.data()), array.size() * sizeof(Item));
        }
    }

    void Shape(const Object& object)
    {
        Text(object.className);
        Number(static_cast<std::int32_t>(object.members.size()));
        for (const auto& member : object.members) Text(member.first);
        // The format puts the kinds of all members before the details of the first one, so the
        // members are visited twice. For a float and a byte array this gives 0, 7, 11, 2.
        for (const bool details : {false, true}) {
            for (const auto& member : object.members) {
                std::visit(
                    [&](const auto& value) { MemberType(value, details); }, static_cast<const Content&>(member.second));
            }
        }
        Number(libraryId);
    }
    template <class T> void MemberType(const T& value, bool details)
    {
        using Item = typename ItemOf<T>::type;
        if constexpr (std::is_same_v<T, ObjectArray>) {
            if (!details) return Byte(Kind::Class);
            Text(std::string(value.className) + "[]");
            Number(libraryId);
        } else if constexpr (std::is_arithmetic_v<T>) {
            Byte(details ? primitiveCode<T> : static_cast<std::uint8_t>(Kind::Primitive));
        } else if constexpr (!std::is_void_v<Item>) {
            Byte(details ? primitiveCode<Item> : static_cast<std::uint8_t>(Kind::PrimitiveArray));
        }
    }
    template <class T> void Member(const Value& value, const T& member)
    {
        if constexpr (std::is_arithmetic_v<T>) {
            Number(member);
        } else {
            // The shape still says byte array in this case, so objects with and without data can
            // share one shape.
            if constexpr (std::is_same_v<T, std::vector<std::uint8_t>>) {
                if (member.empty()) return Byte(null);
            }
            Refer(value);
        }
    }
    void Refer(const Value& value)
    {
        Byte(memberReference);
        Number(++lastId);
        later.emplace_back(lastId, &value);
    }

    static constexpr std::int32_t libraryId = 2;
    std::string& out;
    std::int32_t lastId = libraryId;
    // Points into the caller's tree, which has to stay unchanged until Root returns.
    std::deque<std::pair<std::int32_t, const Value*>> later;
    std::map<std::string_view, std::int32_t> shapes;
};

class Reader {
public:
    Reader(std::string_view& bytes, std::size_t limit) : bytes(bytes), limit(limit) {}

    Value Root()
    {
        Expect(Take<std::uint8_t>() == streamHeader);
        const auto root = Take<std::int32_t>();
        Take<std::int32_t>();
        Expect(Take<std::int32_t>() == 1 && Take<std::int32_t>() == 0);
        // The results are dropped because Keep has stored every object under its id. References
        // are resolved only after the end, as Writer puts an object after the record that names
        // it.
        for (std::uint8_t code = NextCode(); code != streamEnd; code = NextCode()) Record(code, 0);
        Value value = Unfold(Reference{root}, 0);
        const auto* boxed = std::get_if<Object>(&value);
        if (boxed && boxed->className == boxedNumber && boxed->members.size() == 1)
            return boxed->members.front().second;
        return value;
    }

private:
    struct MemberType {
        std::string_view name;
        Kind kind{};
        std::uint8_t primitive = 0;
    };
    struct Class {
        std::string_view name;
        std::vector<MemberType> members;
    };

    static void Expect(bool condition)
    {
        if (!condition) throw engine::Error(engine::ErrorKind::Format, "damaged object stream");
    }
    std::string_view Take(std::size_t size)
    {
        Expect(size <= bytes.size());
        const std::string_view taken = bytes.substr(0, size);
        bytes.remove_prefix(size);
        return taken;
    }
    template <class T> T Take()
    {
        T value;
        std::memcpy(&value, Take(sizeof value).data(), sizeof value);
        return value;
    }
    /// A number of items, checked against the bytes that are left.
    std::size_t Count(std::size_t itemSize = 1)
    {
        const auto count = Take<std::int32_t>();
        // A negative count fails before the cast could make it huge, and dividing the remaining
        // bytes avoids the overflow that multiplying the count might cause.
        Expect(count >= 0 && static_cast<std::size_t>(count) <= bytes.size() / itemSize);
        return static_cast<std::size_t>(count);
    }
    std::string_view Text()
    {
        std::size_t size = 0;
        for (int shift = 0;; shift += 7) {
            const auto byte = Take<std::uint8_t>();
            // Four length bytes are accepted, with shifts 0, 7, 14 and 21, which allows up to 2^28
            // - 1 characters. A fifth byte throws.
            Expect(shift < 28);
            size |= std::size_t{byte & 0x7fu} << shift;
            if (byte < 0x80) return Take(size);
        }
    }
    std::uint8_t NextCode()
    {
        auto code = Take<std::uint8_t>();
        for (; code == library; code = Take<std::uint8_t>()) {
            Take<std::int32_t>();
            Text();
        }
        return code;
    }

    Value Record(std::uint8_t code, int depth)
    {
        Expect(depth < deepest);
        Spend(sizeof(Value));
        switch (code) {
        case memberReference:
            return Reference{Take<std::int32_t>()};
        case null:
            return {};
        case typedPrimitive:
            return Primitive(Take<std::uint8_t>());
        case classWithId:
        case systemClass:
        case ownClass: {
            const auto id = Take<std::int32_t>();
            // A full description is stored under the id of the object that carries it, and a
            // second one with that id throws. classWithId instead reads a second id, which must
            // belong to an object described earlier.
            if (code != classWithId) Expect(classes.emplace(id, Shape(code)).second);
            const auto found = classes.find(code == classWithId ? Take<std::int32_t>() : id);
            Expect(found != classes.end());
            Object object{found->second.name, {}};
            Spend(found->second.members.size() * sizeof(decltype(object.members)::value_type));
            // A nested record can add a class and rehash the map. That invalidates the iterator
            // but not the class it points to, and the loop holds on to the members themselves, so
            // found must not be used once the loop has started.
            for (const MemberType& member : found->second.members) {
                object.members.emplace_back(member.name,
                    member.kind == Kind::Primitive ? Primitive(member.primitive) : Record(NextCode(), depth + 1));
            }
            return Keep(id, std::move(object));
        }
        case objectArray: {
            const auto id = Take<std::int32_t>();
            Expect(Take<std::uint8_t>() == 0 && Take<std::int32_t>() == 1);
            const std::size_t count = Count();
            Expect(Take<Kind>() == Kind::Class);
            ObjectArray array{Text(), {}};
            Take<std::int32_t>();
            for (std::size_t i = 0; i < count; ++i) array.items.push_back(Record(NextCode(), depth + 1));
            return Keep(id, std::move(array));
        }
        case primitiveArray: {
            const auto id = Take<std::int32_t>();
            const auto count = Take<std::int32_t>();
            Expect(count >= 0);
            switch (Take<std::uint8_t>()) {
            case primitiveCode<std::uint8_t>:
                return Keep(id, Numbers<std::uint8_t>(count));
            case primitiveCode<float>:
                return Keep(id, Numbers<float>(count));
            case primitiveCode<std::uint32_t>:
                return Keep(id, Numbers<std::uint32_t>(count));
            case primitiveCode<std::uint64_t>:
                return Keep(id, Numbers<std::uint64_t>(count));
            }
        }
        }
        // Reached by unknown record codes and by arrays of unsupported numbers, whose switch has
        // no default. Expect throws, so the return never runs.
        Expect(false);
        return {};
    }
    Class Shape(std::uint8_t code)
    {
        Class shape{Text(), {}};
        const std::size_t count = Count();
        Expect(count <= mostMembers);
        Spend(count * sizeof(MemberType));
        shape.members.resize(count);
        // Names, kinds and details come in three runs, as Writer::Shape writes them. Details that
        // aren't kept must still be taken, or the next value would be read from the wrong place.
        for (MemberType& member : shape.members) member.name = Text();
        for (MemberType& member : shape.members) member.kind = Take<Kind>();
        for (MemberType& member : shape.members) {
            switch (member.kind) {
            case Kind::Primitive:
            case Kind::PrimitiveArray:
                member.primitive = Take<std::uint8_t>();
                break;
            case Kind::SystemClass:
                Text();
                break;
            case Kind::Class:
                Text();
                Take<std::int32_t>();
                break;
            default:
                Expect(false);
            }
        }
        // Only a class from a library ends with the library's id. Taking one after a system class
        // would swallow the start of its first member.
        if (code == ownClass) Take<std::int32_t>();
        return shape;
    }
    // A single byte throws although arrays of bytes are accepted, because Value has no alternative
    // for it.
    Value Primitive(std::uint8_t code)
    {
        switch (code) {
        case primitiveCode<float>:
            return Take<float>();
        case primitiveCode<std::uint32_t>:
            return Take<std::uint32_t>();
        case primitiveCode<std::uint64_t>:
            return Take<std::uint64_t>();
        }
        Expect(false);
        return {};
    }
    template <class T> std::vector<T> Numbers(std::int32_t count)
    {
        const std::string_view raw = Take(static_cast<std::size_t>(count) * sizeof(T));
        std::vector<T> numbers(static_cast<std::size_t>(count));
        // An empty vector may have a null data pointer, which memcpy must not be given.
        if (count > 0) std::memcpy(numbers.data(), raw.data(), raw.size());
        return numbers;
    }
    Value Keep(std::int32_t id, Value value)
    {
        Expect(objects.emplace(id, std::move(value)).second);
        return Reference{id};
    }

    /// The value with all references replaced by the objects that they name.
    Value Unfold(const Value& value, int depth)
    {
        // This also ends cycles: an object that names itself is followed until depth 16 and then
        // throws.
        Expect(depth < deepest);
        // An object named twice is copied twice, and each copy is charged again, since a short
        // stream can unfold into a much larger tree.
        Spend(sizeof(Value));
        if (const auto* reference = std::get_if<Reference>(&value)) {
            const auto found = objects.find(reference->id);
            Expect(found != objects.end());
            return Unfold(found->second, depth + 1);
        }
        if (const auto* object = std::get_if<Object>(&value)) {
            Object whole{object->className, {}};
            for (const auto& [name, member] : object->members)
                whole.members.emplace_back(name, Unfold(member, depth + 1));
            return whole;
        }
        if (const auto* array = std::get_if<ObjectArray>(&value)) {
            ObjectArray whole{array->className, {}};
            for (const Value& item : array->items) whole.items.push_back(Unfold(item, depth + 1));
            return whole;
        }
        std::visit(
            [&](const auto& content) {
                using Item = typename ItemOf<std::remove_cvref_t<decltype(content)>>::type;
                if constexpr (!std::is_void_v<Item>) Spend(content.size() * sizeof(Item));
            },
            static_cast<const Content&>(value));
        return value;
    }
    void Spend(std::size_t size)
    {
        // Checked before subtracting, since the unsigned limit would otherwise wrap around to a
        // huge value.
        Expect(size <= limit);
        limit -= size;
    }

    // The caller's own view: it shrinks with every Take, and after an error it stays where reading
    // stopped.
    std::string_view& bytes;
    std::size_t limit;
    std::unordered_map<std::int32_t, Class> classes;
    std::unordered_map<std::int32_t, Value> objects;
};
} // namespace

void Write(std::string& out, const Value& root) { Writer(out).Root(root); }
Value Read(std::string_view& bytes, std::size_t limit) { return Reader(bytes, limit).Root(); }

} // namespace yondel::object_graph
