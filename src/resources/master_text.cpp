/*
 * Builds the bytes of a binary master data file from a folder of JSON files. ReadMasterText reads
 * the files in the order of their paths and merges them, per table for YondelData.bytes and into a
 * single value for other folders. For the database, repeated texts are then removed and the tables
 * of the two parts gathered under the part's name, which must happen before everything is joined
 * into one object. The folder's name decides which record type the result is written as.
 */
#include "resources/master_text.h"

#include "engine/error.h"
#include "engine/platform/files.h"
#include "masterdata/records.h"
#include "masterdata/row_json.h"

#include <map>
#include <set>

namespace yondel {
namespace {

using namespace engine;
using namespace masterdata;

// Adds the items or members of one JSON value to another. The name is only used in the error, and
// is a file's path or a table's name, depending on the caller.
void Merge(Json& into, const Json& part, const std::string& name)
{
    // An empty target takes over the kind of the first part. This lets callers start with a new
    // value without knowing whether a list or an object follows.
    if (into.Items().empty() && into.Members().empty()) {
        into = part;
        return;
    }
    if (into.IsArray() != part.IsArray())
        throw Error(ErrorKind::Format, name + ": some files of this table are lists, and others are objects");
    for (const Json& item : part.Items()) into.Append(item);
    for (const auto& [name, member] : part.Members()) into.Append(name, member);
}

/// Some tables belong to a part of the database. Their JSON files can stand beside those of the other tables, or all in
/// one file named after the part.
void GatherPart(const std::string& name, const RecordType& type, std::map<std::string, Json>& tables)
{
    // Taking the entry out frees the part's name for the object built below. Its rows are added to
    // those of a table that has a file of its own, too.
    if (const auto written = tables.extract(name))
        for (const auto& [table, rows] : written.mapped().Members()) Merge(tables[table], rows, table);
    Json part = Json::Object();
    for (const auto& field : type.fields)
        if (auto table = tables.extract(field.name)) part.Append(field.name, std::move(table.mapped()));
    // A part without any tables gets no entry at all.
    if (!part.Members().empty()) tables[name] = std::move(part);
}

/// Features share many texts, so the same key can occur in several files; the first one counts.
Json FirstOfEach(const Json& texts)
{
    Json kept = Json::Object();
    // The keys are views into the given texts, which stay unchanged during the loop.
    std::set<std::string_view> keys;
    for (const auto& [key, text] : texts.Members())
        if (keys.insert(key).second) kept.Append(key, text);
    return kept;
}

} // namespace

std::string ReadMasterText(const std::filesystem::path& folder)
{
    const std::string file = folder.filename();
    const bool isDatabase = file == "YondelData.bytes";
    // Directory iterators give files in no fixed order. Sorting makes the result repeatable, and
    // decides which of several equal keys in StringTable comes first.
    std::set<std::filesystem::path> texts; // sorted by name
    for (const auto& entry : std::filesystem::recursive_directory_iterator(folder))
        if (entry.is_regular_file()) texts.insert(entry.path());
    Json whole = Json::Object();
    std::map<std::string, Json> tables;
    for (const auto& path : texts) {
        const auto text = ReadFile(path);
        if (!text) throw Error(ErrorKind::None, path.string() + " can't be read");
        const std::string name = path.filename();
        const Json part = Json::Parse(*text, path.string());
        // The table's name ends at the first dot, so "StringTable.mail.json" adds to
        // "StringTable". Subfolders don't matter.
        Merge(isDatabase ? tables[name.substr(0, name.find('.'))] : whole, part, path.string());
    }
    if (const auto found = tables.find("StringTable"); found != tables.end() && found->second.IsObject())
        found->second = FirstOfEach(found->second);
    // For other folders there are no tables, so this and the next two steps change nothing.
    GatherPart("PartialData", FileType<YondelDatabasePartial>(), tables);
    GatherPart("PartialData2", FileType<YondelDatabasePartial2>(), tables);
    for (auto& [name, table] : tables) whole.Append(name, std::move(table));
    if (isDatabase) return FileFromJson<YondelDatabase>(whole);
    if (file.starts_with("DramaData_")) return FileFromJson<Table<std::int32_t, List<DramaData>>>(whole);
    return FileFromJson<Table<std::string_view, std::string_view>>(whole);
}

} // namespace yondel
