/*
 * Command-line tool that packs a content folder for the content server, prints a window's plain
 * template or writes the client's words for translation. main registers the components and serves
 * the "content" folder first, since templates may need both, and then chooses one of the three
 * jobs. Packing runs wholly in memory: the folder is read, packed and tried out, and the output is
 * written only if neither packing nor trying reported a problem. While content is tried, a log
 * listener does the counting, so whatever the engine logs as a warning or worse stops the pack.
 * The exit status is 0 for success, 1 for problems and 2 for a wrong number of arguments.
 */
#include "client/components.h"
#include "core/platform/developer_build.h"
#include "core/platform/platform_configs.h"
#include "core/settings/game_settings_helper.h"
#include "masterdata/database_asset.h"
#include "masterdata/reader.h"
#include "masterdata/records.h"
#include "resources/bundles/content_packer.h"
#include "resources/resource_store.h"
#include "resources/resources_manager.h"

#include "engine/asset_file.h"
#include "engine/data_asset.h"
#include "engine/json.h"
#include "engine/log.h"
#include "engine/platform/files.h"
#include "engine/scene.h"
#include "engine/ui/layout/layout_text.h"
#include "engine/ui/plain_template.h"

#include <cstdio>

namespace yondel {
namespace {

// A raw string, so its line breaks and indentation are printed exactly as they stand here. Each
// form has two words after the program's name, which is why main can check one count for all of
// them.
constexpr const char* usage =
    R"(usage: pack_bundles CONTENT OUT      packs a folder of content for the content server, which offers OUT as
                                     cdn_url/assetbundles/Android/normal/. Players can't load changed content until they
                                     are back at the title, so replace the files there during a maintenance
       pack_bundles --template NAME  prints a window's plain template, for an author to begin with
       pack_bundles --texts FILE     writes the client's own words as a table "StringTable", for whoever translates them
)";

/// Reads master data as the client does, which can't start without them, and the settings in them.
void TryMasterData(const std::string& file)
{
    // The database has to be in use before the settings below are evaluated, because they are
    // looked up in it.
    DatabaseAsset::GetInstance().Use(masterdata::ReadFile<YondelDatabase>(file));
// Expands each entry of game_settings.def to a check of its own. A setting is evaluated only if
// the master data has a row for its key; for a missing row there is nothing to parse.
#define SETTING(kind, name, key, ...)                                                                                  \
    Guard("master data", [] {                                                                                          \
        if (GameSettingRows::ReadParams(key)) GameSettingsHelper::name.Value();                                        \
    });
// Cached settings are tried in the same way as the others. Both macros are undefined after the
// list, so that another include of it can give them a different meaning.
#define CACHED SETTING
#include "core/settings/game_settings.def"
#undef SETTING
#undef CACHED
    // Takes the database out of use again, so that the files tried next don't see it. This
    // function runs once for each master data file in the content.
    DatabaseAsset::GetInstance().Use(nullptr);
}

/// Reads every file, and creates every object template once, to find errors that the client would only log later.
/// Returns their number; the errors are in the log.
std::size_t TryContent(const ContentFiles& content)
{
    std::size_t problems = 0;
    // Warnings count as much as errors: a single one makes the result nonzero, and Pack then
    // writes nothing.
    const int listener = AddLogListener([&](LogKind kind, std::string_view) { problems += kind >= LogKind::Warning; });
    bool hasMasterData = false;
    // null while the file is being read, since files may refer to each other
    std::map<std::string, std::shared_ptr<Asset>> read;
    // Reads a file on its first request and returns the kept asset afterwards. It passes itself to
    // ReadAssetFile, so references are followed recursively. If A refers to B and B back to A, the
    // second request for A finds the null entry and returns null, which ends the recursion.
    const AssetSource source = [&](const std::string& path) -> std::shared_ptr<Asset> {
        const auto [asset, isNew] = read.emplace(path, nullptr);
        const auto file = content.find(path);
        // A path outside the folder is looked up among the client's built-in assets. If reading
        // throws, the entry stays null, so later requests get null and the file isn't read a
        // second time.
        if (isNew)
            asset->second = file != content.end() ? ReadAssetFile(path, file->second, source)
                                                  : ResourceStore::Instance().LoadBuiltIn(path);
        return asset->second;
    };
    // Asset requests made while templates are being built go through the same map, so they find
    // the files of the folder that is being packed.
    SetAssetSource(source);
    Scene scene;
    for (const auto& [path, bytes] : content) {
        if (!path.ends_with(".prefab")) continue;
        Guard(path, [&] {
            if (const auto made = AssetAs<const ObjectTemplate>(source(path)))
                engine::detail::BuildTemplate(scene, *made);
        });
    }
    // What the templates use, such as all models, has been read with them.
    for (const auto& [path, bytes] : content) {
        // Skips files that were read for a template, including those whose reading failed, so that
        // their errors aren't reported twice.
        if (read.contains(path)) continue;
        Guard(path, [&] {
            if (path.ends_with(GlobalConstants::YONDEL_DATA_PATH)) { // a region may have its own
                hasMasterData = true;
                TryMasterData(bytes);
            } else {
                // Only the file itself is dropped after reading. Whatever it refers to comes
                // through source and stays in the map until the function ends.
                ReadAssetFile(path, bytes, source); // and isn't kept: thousands of pictures would fill the memory
            }
        });
    }
    // The source refers to local variables of this function, so it must be taken out before they
    // are gone.
    SetAssetSource({});
    // Logged while the listener is still registered, so that missing master data counts as a
    // problem too and prevents the pack.
    if (!hasMasterData) Log(LogKind::Error, std::string(GlobalConstants::YONDEL_DATA_PATH) + ": there is no such file");
    RemoveLogListener(listener);
    return problems;
}

int Pack(const std::string& from, const std::filesystem::path& to)
{
    const ContentFiles content = ReadContent(from);
    const PackedContent packed = PackContent(content);
    for (const std::string& problem : packed.problems) std::fprintf(stderr, "%s\n", problem.c_str());
    // Both operands of the sum are evaluated, so the content is tried even if packing has already
    // failed, and one run reports both kinds of problems. For example, 3 from trying and 2 from
    // packing give 5, and nothing is written.
    if (TryContent(content) + packed.problems.size() > 0) {
        std::fputs("pack_bundles: nothing is written, because of these problems\n", stderr);
        return 1;
    }
    // Writes or replaces the packed files by name. Other files that are already in the output
    // folder aren't removed here.
    for (const auto& [name, bytes] : packed.files) WriteFile(to / name, bytes);
    std::printf("%zu files\n", packed.files.size());
    return 0;
}

int PrintTemplate(const std::string& name)
{
    for (const ComponentType* type : AllComponentTypes()) {
        const auto index = WindowShownBy(*type);
        // NAME may be the class or the window that it shows; the first match is printed. Some
        // classes show no window, so the index is tested before it is used.
        if (type->name != name && !(index && NameOf(*index) == name)) continue;
        Scene scene;
        std::puts(PlainTemplate(*type)->Tree().Dump(2).c_str());
        return 0;
    }
    std::fprintf(stderr, "%s: no such window or class\n", name.c_str());
    return 1;
}

/// Collects the texts of labels. Each one is used as its own key.
void AddWords(const Json& tree, std::map<std::string, std::string>& texts)
{
    // Looks for ASCII letters only, so a label such as "12:30" or "100%" isn't collected, while
    // "Lv. 5" is.
    const auto isLetter = [](char c) { return (c >= 'A' && c <= 'Z') || (c >= 'a' && c <= 'z'); };
    for (const Json& item : tree.Items()) AddWords(item, texts);
    for (const auto& [name, member] : tree.Members()) {
        const std::string& text = member.Text();
        // Accepts the member "text" itself and names with a prefix, such as "title.text", but not
        // "context", which lacks the dot.
        if ((name == "text" || name.ends_with(".text")) && std::ranges::any_of(text, isLetter))
            texts.emplace(text, text);
        AddWords(member, texts);
    }
}

int WriteTexts(const std::filesystem::path& to)
{
    Scene scene;
    std::map<std::string, std::string> texts;
    // The labels of the classes' own templates are collected first. Since emplace keeps an
    // existing entry, they win over an equal key in a table below.
    for (const std::string& name : ClassesWithLayout())
        if (const ComponentType* type = FindComponentType(name)) AddWords(PlainTemplate(*type)->Tree(), texts);
    for (const auto& file : std::filesystem::recursive_directory_iterator("content")) {
        const std::filesystem::path& path = file.path();
        // A table is a file directly inside a folder named ClientTexts.bytes; the file's own name
        // doesn't matter.
        const bool isTable = path.parent_path().filename() == "ClientTexts.bytes";
        // The paths begin with "content" because the iterator was given that relative path, so the
        // tool has to run in the folder above it. "content/UI/Mail.prefab" is read,
        // "content/Maps/Town.prefab" is skipped.
        if (!isTable && (path.extension() != ".prefab" || !path.string().starts_with("content/UI/"))) continue;
        // An unreadable file makes value() throw. main reports that and returns 1, and no table is
        // written.
        const Json tree = Json::Parse(ReadFile(path).value(), path.string());
        if (!isTable) AddWords(tree, texts);
        // Table rows are taken over with their own keys and without the letter test, unlike
        // labels.
        for (const auto& [key, text] : tree.Members())
            if (isTable) texts.emplace(key, text.Text());
    }
    Json::Object rows;
    // The map is sorted by key, so the rows come out in a stable order whatever order the files
    // were found in.
    for (const auto& [key, text] : texts) rows.emplace_back(key, text);
    WriteFile(to, Json(std::move(rows)).Dump(2));
    return 0;
}

} // namespace
} // namespace yondel

int main(int count, char** words)
{
    if (count != 3) {
        std::fputs(yondel::usage, stderr);
        return 2;
    }
    try {
        const std::string_view what = words[1];
        // With --texts the argument is false even in a developer build, so both kinds of build
        // register the same components for the translators' table.
        yondel::RegisterComponents(yondel::isDeveloperBuild && what != "--texts");
        // the templates may refer to files that are part of the client
        yondel::ResourceStore::Instance().Serve("content");
        if (what == "--template") return yondel::PrintTemplate(words[2]);
        if (what == "--texts") return yondel::WriteTexts(words[2]);
        // Any first word other than the two options is taken as the content folder.
        return yondel::Pack(words[1], words[2]);
    } catch (const std::exception& error) {
        std::fprintf(stderr, "pack_bundles: %s\n", error.what());
        return 1;
    }
}
