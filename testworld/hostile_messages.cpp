/*
 * Builds server messages with extreme or random content from the protocol's schema. The
 * constructor parses the schema's lines into messages and structs and gathers codes from the
 * master tables; Learn adds numbers from encoded frames. Make then walks a message's fields
 * through WriteFields and WriteValue, which call each other for nested structs, while Number,
 * Fraction, Text and Length choose the content by the kind of values. These share that kind and
 * the remaining limits as members, which Make sets anew for each message.
 */
#include "testworld/hostile_messages.h"

#include "engine/json.h"
#include "engine/platform/files.h"
#include "engine/text.h"
#include "protocol/frame.h"

#include <limits>

namespace yondel {

using namespace engine;
using namespace protocol;

namespace {

constexpr int mostItems = 2000, mostLongTexts = 12; // the limits of one message

std::string LowerCase(std::string text)
{
    for (char& c : text)
        if (c >= 'A' && c <= 'Z') c = static_cast<char>(c - 'A' + 'a');
    return text;
}

} // namespace

HostileMessages::HostileMessages(std::uint32_t seed) : random(seed)
{
    // This path and the one of the tables are relative, so the process must start in the folder
    // that contains src and testworld.
    for (const auto& file : std::filesystem::directory_iterator("src/protocol/schema")) {
        // An indented line continues the declaration before it.
        const std::string text = Replace(ReadFile(file.path()).value(), "\n ", " ");
        for (const std::string_view line : Split(text, "\n")) {
            std::vector<std::string> words;
            for (const std::string_view word : Split(line, " "))
                if (!word.empty()) words.emplace_back(word);
            if (words.empty() || (words[0] != "in" && words[0] != "struct")) continue;
            // The line "in Name 1f ids:uint[]" gives a message with id 31 and an array of uint
            // called ids. A struct has no id, so its fields start one word earlier.
            const std::size_t first = words[0] == "in" ? 3 : 2;
            std::vector<Field> fields;
            for (std::size_t i = first; i < words.size(); ++i) {
                const std::size_t colon = words[i].find(':');
                Field& field = fields.emplace_back(Field{words[i].substr(0, colon), words[i].substr(colon + 1)});
                field.isArray = field.type.ends_with("[]");
                if (field.isArray) field.type.resize(field.type.size() - 2);
            }
            if (words[0] == "in")
                messages.push_back({words[1], std::stoull(words[2], nullptr, 16), std::move(fields)});
            else
                structs[words[1]] = std::move(fields);
        }
    }
    // Directories are listed in no particular order; sorting gives a shuffle with the same seed
    // the same start.
    std::ranges::sort(messages, {}, &Message::name);
    for (const auto& file : std::filesystem::recursive_directory_iterator("testworld/content/Masters/YondelData.bytes"))
        if (file.path().extension() == ".json")
            LearnTable(LowerCase(file.path().stem().string()), ReadFile(file.path()).value());
}

void HostileMessages::Remember(const std::string& name, std::uint64_t value)
{
    known[name].push_back(value);
    anyKnown.push_back(value);
}

void HostileMessages::LearnTable(const std::string& table, std::string_view json)
{
    // The keys of "itemtable" are remembered as "itemcode", so that Number finds them for a
    // message's field of that name.
    const std::string kind = table.substr(0, table.find("table"));
    const auto learnRow = [&](const Json& row) {
        for (const auto& [name, value] : row.Members()) {
            const std::string field = LowerCase(name);
            if (value.IsNumber() && field.ends_with("code")) Remember(field, value.Unsigned());
        }
    };
    const Json rows = Json::Parse(json);
    for (const auto& [key, row] : rows.Members()) {
        if (const auto code = Parse<std::uint64_t>(key)) Remember(kind + "code", *code);
        // An entry can be one row or a list of rows, so both forms are read.
        learnRow(row);
        for (const Json& one : row.Items()) learnRow(one);
    }
}

void HostileMessages::Learn(std::span<const std::uint8_t> frame)
{
    // Precondition: the schema lists the frame's id.
    const auto message = std::ranges::find(messages, CommandId(frame), &Message::id);
    Reader arguments = Arguments(frame);
    LearnStruct(arguments, message->fields);
}

// Reads in the schema's order, as the values carry no names: a field that isn't consumed exactly
// would shift those after it.
void HostileMessages::LearnStruct(Reader& in, const std::vector<Field>& fields)
{
    const std::size_t surplus = in.Begin(fields.size());
    for (const Field& field : fields) {
        const std::size_t count = field.isArray ? in.ArraySize() : 1;
        for (std::size_t i = 0; i < count; ++i) LearnValue(in, field);
    }
    in.Skip(surplus);
}

void HostileMessages::LearnValue(Reader& in, const Field& field)
{
    if (const auto found = structs.find(field.type); found != structs.end()) return LearnStruct(in, found->second);
    if (field.type == "uint" || field.type == "ulong") return Remember(field.name, in.Number<std::uint64_t>());
    // Only unsigned numbers are remembered; a value of another type is passed over whole.
    in.Skip(1);
}

std::vector<std::uint8_t> HostileMessages::Make(const Message& message, Values newValues)
{
    values = newValues;
    itemsLeft = mostItems;
    longTextsLeft = mostLongTexts;
    Writer out;
    BeginFrame(out, message.id);
    WriteFields(out, message.fields, 0);
    const auto frame = FinishFrame(out, Side::Server);
    return {frame.begin(), frame.end()};
}

void HostileMessages::WriteFields(Writer& out, const std::vector<Field>& fields, int depth)
{
    out.Begin(fields.size());
    for (const Field& field : fields) {
        const std::size_t count = field.isArray ? Length(depth) : 1;
        if (field.isArray) out.Begin(count);
        for (std::size_t i = 0; i < count; ++i) WriteValue(out, field, depth);
    }
}

// Each array takes its items from the message's limit, nested ones too. Once 2000 items are used,
// further arrays are empty, which also ends structs that contain lists of their own kind.
std::size_t HostileMessages::Length(int depth)
{
    std::size_t length = 0;
    if (values == Values::Random) length = random() % 5;
    if (values == Values::Highest) length = depth == 0 ? 100 : 3;
    if (values == Values::Lowest) length = 1;
    length = std::min(length, static_cast<std::size_t>(std::max(itemsLeft, 0)));
    itemsLeft -= static_cast<int>(length);
    return length;
}

void HostileMessages::WriteValue(Writer& out, const Field& field, int depth)
{
    constexpr std::int64_t highestLong = std::numeric_limits<std::int64_t>::max();
    const std::string& type = field.type;
    // Structs are looked up first, as their names would otherwise count as signed numbers at the
    // end.
    if (const auto found = structs.find(type); found != structs.end())
        return WriteFields(out, found->second, depth + 1);
    if (type == "bool") return out.Bool(values == Values::Highest || (values == Values::Random && Chance(50)));
    if (type == "float") return out.Float(Fraction());
    if (type == "string") return out.Text(Text());
    if (type == "uint") return out.Unsigned(Number(field.name, std::numeric_limits<std::uint32_t>::max()));
    if (type == "ulong") return out.Unsigned(Number(field.name, std::numeric_limits<std::uint64_t>::max()));
    // All other types are signed: long, int and enumerations.
    const std::int64_t highest = type == "long" ? highestLong : std::numeric_limits<std::int32_t>::max();
    const auto number = static_cast<std::int64_t>(Number(field.name, static_cast<std::uint64_t>(highest)));
    const bool isNegative = values == Values::Lowest || (values == Values::Random && Chance(10));
    // The extra 1 reaches the type's minimum: an int with the highest number becomes -2147483647 -
    // 1 = -2147483648.
    out.Signed(isNegative ? -number - (number == highest) : number);
}

std::uint64_t HostileMessages::Number(const std::string& name, std::uint64_t highest)
{
    if (values == Values::Empty) return 0;
    if (values == Values::Highest) return highest;
    if (values == Values::Lowest) return highest > std::numeric_limits<std::uint32_t>::max() / 2 ? highest / 2 + 1 : 0;
    // For a name with remembered values, the shares are 50% such values, 25% small numbers, 15%
    // values remembered under any name, 5% the upper limit or one below, and 5% anything under the
    // limit. For other names the first half falls through to the small numbers, which then make up
    // 75%. Remembered values are cut to the type's highest.
    const std::uint32_t choice = random() % 100;
    if (const auto same = known.find(name); choice < 50 && same != known.end())
        return std::min(OneOf(same->second), highest);
    if (choice < 75) return random() % 30; // small numbers, as object ids, serial numbers and counts have
    // OneOf needs a value to choose from, so something must have been remembered by now.
    if (choice < 90) return std::min(OneOf(anyKnown), highest);
    if (choice < 95) return highest - random() % 2;
    return (std::uint64_t{random()} << 32 | random()) % highest;
}

float HostileMessages::Fraction()
{
    using Limits = std::numeric_limits<float>;
    if (values == Values::Empty) return 0;
    if (values == Values::Highest) return Limits::max();
    if (values == Values::Lowest) return Limits::quiet_NaN();
    // These are tenths from -20 to 19.9: 205 gives 20.5 - 20 = 0.5.
    if (Chance(80)) return static_cast<float>(random() % 400) / 10 - 20;
    return OneOf(std::vector{Limits::infinity(), -Limits::infinity(), Limits::quiet_NaN(), Limits::max(),
        -Limits::max(), Limits::denorm_min(), -1.0f, 1e9f});
}

std::string HostileMessages::Text()
{
    if (values == Values::Empty) return {};
    // The first 12 texts of a message get 20,000 letters and later ones 100, so that a message
    // with many texts doesn't become huge.
    if (values == Values::Highest) return mark + std::string(longTextsLeft-- > 0 ? 20'000 : 100, 'W');
    if (values == Values::Lowest) return "\xff\xc0\x80" + mark;
    if (Chance(60)) return mark;
    return OneOf(std::vector<std::string>{"", "1", "-7", "99999999999999999999", "{0}{1}{99999999999}" + mark,
        "[b][c][ff0000]" + mark + "[/", "../../" + mark, "[url=" + mark, "{\"a\":[" + mark, "%s%n" + mark,
        "1,2,3;" + mark + ":", "\n\n\t" + mark + "\n", "<Key=" + mark, "旅人" + mark});
}

} // namespace yondel
