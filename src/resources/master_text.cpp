#include "resources/master_text.h"

#include "engine/error.h"
#include "engine/platform/files.h"
#include "masterdata/records.h"
#include "masterdata/row_json.h"

#include <set>

namespace yondel {
namespace {

using namespace engine;
using namespace masterdata;

void Merge(Json& into, const Json& part)
{
    if (into.IsNull()) {
        into = part;
        return;
    }
    for (const Json& item : part.Items()) into.Append(item);
    for (const auto& [name, member] : part.Members()) into.Append(name, member);
}

} // namespace

std::string ReadMasterText(const std::filesystem::path& folder)
{
    const std::string file = folder.filename();
    const bool isDatabase = file == "YondelData.bytes";
    std::set<std::filesystem::path> texts; // in the order of their names
    for (const auto& entry : std::filesystem::directory_iterator(folder)) texts.insert(entry.path());
    Json whole = Json::Object();
    for (const auto& path : texts) {
        const auto text = ReadFile(path);
        if (!text) throw Error(ErrorKind::None, path.string() + " can't be read");
        const std::string name = path.filename();
        const Json part = Json::Parse(*text, path.string());
        if (!isDatabase) {
            Merge(whole, part);
            continue;
        }
        Json table = whole[name.substr(0, name.find('.'))];
        Merge(table, part);
        whole.Set(name.substr(0, name.find('.')), std::move(table));
    }
    if (isDatabase) return FileFromJson<YondelDatabase>(whole);
    if (file.starts_with("DramaData_")) return FileFromJson<Table<std::int32_t, List<DramaData>>>(whole);
    return FileFromJson<Table<std::string_view, std::string_view>>(whole);
}

} // namespace yondel
