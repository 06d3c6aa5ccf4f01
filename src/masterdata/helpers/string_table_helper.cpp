/*
 * Holds the two text tables that come with the client and decides which table answers for a key.
 * Before the master data is loaded, the default texts are searched first, afterwards the master
 * data's; the client's own texts follow in both cases. LoadDefaultStringTable has to run before
 * either client table can answer.
 */
#include "masterdata/helpers/string_table_helper.h"

#include "masterdata/database_asset.h"
#include "masterdata/reader.h"

#include "engine/asset.h"

namespace yondel {
namespace {

using Texts = Table<std::string_view, std::string_view>;
std::shared_ptr<const Texts> defaultTexts, ownTexts;

std::shared_ptr<const Texts> Load(const std::string& path)
{
    const auto file = std::dynamic_pointer_cast<TextAsset>(LoadAsset(path));
    return file ? ReadFile<Texts>(file->text) : nullptr;
}

} // namespace

void StringTableHelper::LoadDefaultStringTable()
{
    const auto texts = Load("Settings/Table/StringTable.bytes");
    // Thrown before anything is assigned, so texts from an earlier load stay in use.
    if (!texts) throw Error(ErrorKind::None, "the client's default texts are missing");
    defaultTexts = texts;
    // This table may be missing; Get then skips it.
    ownTexts = Load("Settings/Table/ClientTexts.bytes");
}

const Texts& StringTableHelper::GetStringDic()
{
    if (DatabaseAsset::Initialized()) return Master().StringTable;
    return defaultTexts ? *defaultTexts : EmptyRow<Texts>();
}

std::string StringTableHelper::Get(std::string_view key, bool errorIndication)
{
    if (const auto text = GetStringDic().Find(key)) return std::string(*text);
    if (const auto text = ownTexts ? ownTexts->Find(key) : nullptr) return std::string(*text);
    return errorIndication && DatabaseAsset::Initialized() ? "StringKey Not found : " + std::string(key) : "";
}

} // namespace yondel
