#include "masterdata/helpers/string_table_helper.h"

#include "masterdata/database_asset.h"
#include "masterdata/reader.h"

#include "engine/asset.h"

namespace yondel {
namespace {

using Texts = Table<std::string_view, std::string_view>;
std::shared_ptr<const Texts> defaultTexts;

} // namespace

void StringTableHelper::LoadDefaultStringTable()
{
    const auto file = std::dynamic_pointer_cast<TextAsset>(LoadAsset("Settings/Table/StringTable.bytes"));
    if (!file) throw Error(ErrorKind::None, "the client's own texts are missing");
    defaultTexts = ReadFile<Texts>(file->text);
}

const Texts& StringTableHelper::GetStringDic()
{
    if (DatabaseAsset::Initialized()) return Master().StringTable;
    return defaultTexts ? *defaultTexts : EmptyRow<Texts>();
}

std::string StringTableHelper::Get(std::string_view key, bool errorIndication)
{
    if (const auto text = GetStringDic().Find(key)) return std::string(*text);
    return errorIndication && DatabaseAsset::Initialized() ? "StringKey Not found : " + std::string(key) : "";
}

} // namespace yondel
