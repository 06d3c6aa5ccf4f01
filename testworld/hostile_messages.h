#pragma once
#include "protocol/codec.h"

#include <map>
#include <random>

namespace yondel {

/// Makes the messages of a broken or hostile server: each one that the client receives, from the protocol's schema.
class HostileMessages {
public:
    struct Field {
        std::string name, type;
        bool isArray = false;
    };
    struct Message {
        std::string name;
        std::uint64_t id = 0;
        std::vector<Field> fields;
    };
    enum class Values { Empty, Highest, Lowest, Random };

    explicit HostileMessages(std::uint32_t seed);
    const std::vector<Message>& All() const { return messages; }
    /// Returns the message's whole frame.
    std::vector<std::uint8_t> Make(const Message& message, Values values);

    /// Remembers the values of a server's message. Many random values are such remembered ones or codes from the master
    /// data, since the client looks those up.
    void Learn(std::span<const std::uint8_t> frame);
    /// Most texts contain this word, so that a test recognises them.
    std::string mark = "Grimalkin";
    std::mt19937 random;

private:
    void LearnTable(const std::string& table, std::string_view json);
    void LearnStruct(protocol::Reader& in, const std::vector<Field>& fields);
    void LearnValue(protocol::Reader& in, const Field& field);
    void Remember(const std::string& name, std::uint64_t value);

    void WriteFields(protocol::Writer& out, const std::vector<Field>& fields, int depth);
    void WriteValue(protocol::Writer& out, const Field& field, int depth);
    std::size_t Length(int depth);
    std::uint64_t Number(const std::string& name, std::uint64_t highest);
    float Fraction();
    std::string Text();
    bool Chance(int percent) { return static_cast<int>(random() % 100) < percent; }
    template <class T> const T& OneOf(const std::vector<T>& all) { return all[random() % all.size()]; }

    std::vector<Message> messages;
    std::map<std::string, std::vector<Field>, std::less<>> structs;
    std::map<std::string, std::vector<std::uint64_t>, std::less<>> known; // values by the name of their field
    std::vector<std::uint64_t> anyKnown;
    Values values = Values::Empty;
    int itemsLeft = 0, longTextsLeft = 0;
};

} // namespace yondel
