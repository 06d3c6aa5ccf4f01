/*
 * Converts replays between structs and a gzip stream of named objects. One Members overload per
 * struct lists what is stored, and the visitors ToMembers and FromMembers both walk that list, so
 * writing and reading use the same names. WriteReplay emits three numbers, the two teams and the
 * records before packing; ReadReplay unpacks up to a limit and takes them back in the same order.
 * Recorded sends a team through both visitors without making bytes, which leaves just what a file
 * would keep.
 */
#include "net/replay_file.h"

#include "core/common.h"
#include "net/object_graph.h"

#include <algorithm>
#include <zlib.h>

namespace yondel {
namespace {
using namespace object_graph;
using Character = colosseum_characterinformation_struct;
// The teams come before the records in the stream, so 512 KiB from the start are enough to show
// them, against 32 MiB for a whole replay.
constexpr std::size_t largestUnpacked = 32 << 20, largestTeams = 512 << 10;
constexpr std::size_t largestInMemory = 256 << 20;

[[noreturn]] void Fail() { throw Error(ErrorKind::Format, "damaged replay"); }

// These classes define the file format: existing files contain their names and the names and order of their members.
struct Team {
    // A reference, so that the wrapper can both read the caller's vector and fill it.
    std::vector<Character>& characters;
};
// An empty name marks a plain value. A struct to be stored needs a specialization here as well as
// a Members overload, since isRecord decides by the name.
template <class T> constexpr std::string_view className = {};
template <> constexpr std::string_view className<RecordData> = "Yondel.Network.RecordData";
template <> constexpr std::string_view className<Team> = "Yondel.Network.RecordPlayerInfoData";
template <> constexpr std::string_view className<Character> = "Yondel.Network.RecordPlayerInfoData+RecordCharacterData";
template <> constexpr std::string_view className<equip_item_struct> =
    "Yondel.Network.RecordPlayerInfoData+RecordCharacterData+EquipItemClass";
template <> constexpr std::string_view className<accessory_item_struct> =
    "Yondel.Network.RecordPlayerInfoData+RecordCharacterData+AccessoryItemClass";
template <> constexpr std::string_view className<anima_enhance_checkpoint_struct> =
    "Yondel.Network.RecordPlayerInfoData+RecordCharacterData+AnimaEnhanceItemClass";

// `member` is either visitor. The struct is taken by non-const reference because FromMembers
// assigns through it.
void Members(auto& member, RecordData& record)
{
    member("<CommandID>k__BackingField", record.CommandID);
    member("<Buffer>k__BackingField", record.Buffer);
    member("<Milliseconds>k__BackingField", record.Milliseconds);
}
void Members(auto& member, Team& team) { member("playerDataArray", team.characters); }
// Fields not listed, such as hp and level.level, are lost in a file and come back as 0.
void Members(auto& member, Character& character)
{
    member("serial", character.serial);
    member("code", character.code);
    member("experience", character.level.expericence);
    member("limitBreakCount", character.level.limitbreakcount);
    member("avatar", character.avatar);
    member("equipment", character.equipment);
    member("accessories", character.accessories);
    member("animaEnhanceItems", character.anima_enhance_checkpoints);
    member("passiveSkill", character.passiveskill);
    member("activeskill", character.activeskill);
    member("defaultskill", character.defaultskill);
}
void Members(auto& member, equip_item_struct& item)
{
    member("itemcode", item.itemcode);
    member("openslot", item.openslot.normal);
    member("level", item.limitbreakcount);
    member.EachOf("aux_equipment_itemcode", item.aux_equipment, &aux_equipment_item_struct::itemcode);
}
void Members(auto& member, accessory_item_struct& item)
{
    member("inventoryslotid", item.inventoryslotid);
    member("itemcode", item.itemcode);
    member("experience", item.experience);
    // One vector is stored as two parallel arrays: the effects {15, 1.5} and {16, 2.5} become the
    // codes {15, 16} and the values {1.5, 2.5}.
    member.EachOf("accessoryabilitycodes", item.effects, &accessory_ability_struct::accessoryabilitycode);
    member.EachOf("effectvalues", item.effects, &accessory_ability_struct::effectvalue);
}
void Members(auto& member, anima_enhance_checkpoint_struct& item)
{
    member("checkpoint_code", item.checkpoint_code);
    member("passive_skill_code", item.passive_skill_code);
}

template <class T> constexpr bool isRecord = !className<T>.empty();

// Builds an Object from a struct. Each nested struct gets a visitor of its own, so its members
// don't end up in the list of the outer one.
struct ToMembers {
    Object object;

    template <class T> static Value Of(T& value)
    {
        if constexpr (isRecord<T>) {
            ToMembers members{{className<T>, {}}};
            Members(members, value);
            return std::move(members.object);
        } else {
            return value;
        }
    }
    template <class T> static Value Of(std::vector<T>& values)
    {
        if constexpr (isRecord<T>) {
            // The class name is stored with the array itself, so a team without characters still
            // has its type.
            ObjectArray array{className<T>, {}};
            for (T& value : values) array.items.push_back(Of(value));
            return array;
        } else {
            return values;
        }
    }
    void operator()(std::string_view name, auto& value) { object.members.emplace_back(name, Of(value)); }
    template <class T, class F> void EachOf(std::string_view name, std::vector<T>& values, F T::* field)
    {
        std::vector<F> fields;
        for (const T& value : values) fields.push_back(value.*field);
        object.members.emplace_back(name, std::move(fields));
    }
};

// Fills a struct from an Object and moves the values out of it, so a stored object can be used
// only once.
struct FromMembers {
    Object& object;

    template <class T> static void To(T& value, Value& stored)
    {
        if constexpr (isRecord<T>) {
            auto* found = std::get_if<Object>(&stored);
            if (!found || found->className != className<T>) Fail();
            FromMembers members{*found};
            Members(members, value);
        } else {
            // The stored type must match exactly, as numbers aren't converted: a 32-bit value
            // fails where the struct has a 64-bit one.
            auto* found = std::get_if<T>(&stored);
            if (!found) Fail();
            value = std::move(*found);
        }
    }
    template <class T> static void To(std::vector<T>& values, Value& stored)
    {
        // A stored monostate reads as an empty vector; in place of a struct it fails.
        if (std::holds_alternative<std::monostate>(stored)) {
            values.clear();
        } else if constexpr (isRecord<T>) {
            auto* found = std::get_if<ObjectArray>(&stored);
            if (!found) Fail();
            values.resize(found->items.size());
            for (std::size_t i = 0; i < values.size(); ++i) To(values[i], found->items[i]);
        } else {
            auto* found = std::get_if<std::vector<T>>(&stored);
            if (!found) Fail();
            values = std::move(*found);
        }
    }
    Value& Find(std::string_view name)
    {
        // Members are found by name, so reading accepts another order and ignores unknown members,
        // but a missing one fails.
        const auto found = std::ranges::find(object.members, name, &std::pair<std::string_view, Value>::first);
        if (found == object.members.end()) Fail();
        return found->second;
    }
    void operator()(std::string_view name, auto& value) { To(value, Find(name)); }
    template <class T, class F> void EachOf(std::string_view name, std::vector<T>& values, F T::* field)
    {
        std::vector<F> fields;
        To(fields, Find(name));
        // When an earlier EachOf has filled the vector, this array must have the same length, or
        // codes and values would no longer pair up.
        if (!values.empty() && values.size() != fields.size()) Fail();
        values.resize(fields.size());
        for (std::size_t i = 0; i < values.size(); ++i) values[i].*field = fields[i];
    }
};

template <class T> void ReadFrom(std::string_view& bytes, T& value)
{
    // Read moves `bytes` past the value it took, so that consecutive calls walk through the
    // stream.
    Value stored = Read(bytes, largestInMemory);
    FromMembers::To(value, stored);
}

// 15 is zlib's largest window; adding 16 selects the gzip format instead of zlib's own.
constexpr int gzip = 15 + 16;

std::string Pack(std::string_view text)
{
    z_stream stream{};
    if (deflateInit2(&stream, Z_DEFAULT_COMPRESSION, Z_DEFLATED, gzip, 8, Z_DEFAULT_STRATEGY) != Z_OK)
        throw Error(ErrorKind::None, "no memory to pack a replay");
    // deflateBound gives the most that the packed text can take, so one call with Z_FINISH is
    // enough and no loop is needed.
    std::string packed(deflateBound(&stream, text.size()), '\0');
    stream.next_in = reinterpret_cast<Bytef*>(const_cast<char*>(text.data()));
    stream.avail_in = static_cast<uInt>(text.size());
    stream.next_out = reinterpret_cast<Bytef*>(packed.data());
    stream.avail_out = static_cast<uInt>(packed.size());
    deflate(&stream, Z_FINISH);
    packed.resize(stream.total_out);
    deflateEnd(&stream);
    return packed;
}

/// Unpacks at most `most` bytes, for callers that only need the start.
std::string Unpack(std::string_view packed, std::size_t most)
{
    z_stream stream{};
    if (inflateInit2(&stream, gzip) != Z_OK) throw Error(ErrorKind::None, "no memory to unpack a replay");
    stream.next_in = reinterpret_cast<Bytef*>(const_cast<char*>(packed.data()));
    stream.avail_in = static_cast<uInt>(packed.size());
    std::string text;
    int state = Z_OK;
    while (state == Z_OK && text.size() < most) {
        const std::size_t done = text.size();
        // Grows by four times the packed size, but by at least 64 KiB and at most 1 MiB, and not
        // beyond `most`. A file of 10,000 bytes asks for 40,000 and gets 65,536; one of 100,000
        // gets 400,000.
        text.resize(std::min(done + std::clamp<std::size_t>(4 * packed.size(), 1 << 16, 1 << 20), most));
        stream.next_out = reinterpret_cast<Bytef*>(text.data() + done);
        stream.avail_out = static_cast<uInt>(text.size() - done);
        state = inflate(&stream, Z_NO_FLUSH);
        // Cuts off what inflate left unfilled, since the loop and the next offset rely on the size
        // being the bytes really unpacked.
        text.resize(text.size() - stream.avail_out);
    }
    inflateEnd(&stream);
    // Z_OK here means that the limit was reached before the end. That is expected when only the
    // teams are wanted, but makes a whole replay too large. A cut-off file runs out of input,
    // which gives another state and fails.
    if (state != Z_STREAM_END && (state != Z_OK || most == largestUnpacked)) Fail();
    return text;
}
} // namespace

std::string WriteReplay(const ReplayFile& replay)
{
    // The visitors take non-const references, so the const argument is copied.
    ReplayFile copy = replay;
    std::string text;
    for (const std::uint64_t number : {copy.version, copy.major, copy.minor}) Write(text, number);
    for (auto* characters : {&copy.playerTeam, &copy.enemyTeam}) {
        Team team{*characters};
        Write(text, ToMembers::Of(team));
    }
    Write(text, ToMembers::Of(copy.records));
    return Pack(text);
}

ReplayFile ReadReplay(std::string_view bytes, bool onlyTeams)
{
    const std::string text = Unpack(bytes, onlyTeams ? largestTeams : largestUnpacked);
    std::string_view rest = text;
    ReplayFile replay;
    for (auto* number : {&replay.version, &replay.major, &replay.minor}) ReadFrom(rest, *number);
    for (auto* characters : {&replay.playerTeam, &replay.enemyTeam}) {
        Team team{*characters};
        ReadFrom(rest, team);
    }
    // When only the teams are wanted, the text may stop in the middle of the records, so they
    // aren't parsed.
    if (!onlyTeams) ReadFrom(rest, replay.records);
    if (!onlyTeams && replay.records.empty()) Fail(); // the first record holds the start time
    return replay;
}

Replay::Team Recorded(const Replay::Team& team)
{
    // The way through Value drops unlisted fields: a character with hp 40 comes out with hp 0.
    Replay::Team copy = team, kept;
    Value value = ToMembers::Of(copy);
    FromMembers::To(kept, value);
    return kept;
}

} // namespace yondel
