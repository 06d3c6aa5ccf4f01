/*
 * Keeps the list of bundle sizes with the details of a build, and converts both to and from
 * compressed JSON. Size, count and membership queries go through a table by name, which is built
 * from the list at the first query and emptied when an entry is added. Sizes are limited on
 * reading, so totals can be summed without further checks. The remaining methods turn the same
 * data into text.
 */
#include "resources/bundles/asset_bundle_additional_info.h"

#include "core/text/zipper.h"
#include "engine/device_clock.h"
#include "engine/error.h"
#include "engine/json_record.h"
#include "engine/text.h"

#include <algorithm>

namespace yondel {
namespace {
constexpr std::string_view timePattern = "MM/dd/yyyy HH:mm:ss";
constexpr std::int64_t largestSize = std::int64_t{1} << 40; // so that the sum of all sizes can't overflow
} // namespace

const std::unordered_map<std::string, std::int64_t>& AssetBundleAdditionalInfo::Sizes() const
{
    // An empty table means that it isn't built yet. For a name listed twice, `emplace` keeps the
    // first size, so totals and counts cover distinct names, while DisplayAssetDatas prints both
    // entries.
    if (assetSizeDic.empty()) {
        for (const AssetData& data : assetDatas) assetSizeDic.emplace(data.AssetBundleName, data.AssetSize);
    }
    return assetSizeDic;
}

std::int64_t AssetBundleAdditionalInfo::GetAssetSize(const std::string& assetBundleName) const
{
    const auto found = Sizes().find(assetBundleName);
    return found == Sizes().end() ? 0 : found->second;
}

std::int64_t AssetBundleAdditionalInfo::GetTotalAssetSize() const
{
    std::int64_t total = 0;
    for (const auto& [name, size] : Sizes()) total += size;
    return total;
}

DateTime AssetBundleAdditionalInfo::CreatedUtcTime() const
{
    // A text that doesn't match the pattern gives the time of a default Calendar instead of an
    // error.
    return Calendar::Parse(createdTimeStr, timePattern).value_or(Calendar()).Instant(Zone::Utc);
}
void AssetBundleAdditionalInfo::SetCreateTime(DateTime createdUtcTime)
{
    createdTimeStr = Calendar(createdUtcTime, Zone::Utc).Text(timePattern);
}

void AssetBundleAdditionalInfo::AddAssetData(std::string assetBundleName, std::int64_t assetSize)
{
    assetDatas.push_back({std::move(assetBundleName), assetSize});
    // Without this, a table built earlier would lack the new entry.
    assetSizeDic.clear();
}

void AssetBundleAdditionalInfo::SetDummyData()
{
    *this = {};
    AddAssetData("masters/yondeldata.common", 10000);
    AddAssetData("action/action.common", 3000);
    // This marker makes IsDummyData true, which keeps SetAssetBundleCachingDiskSpace from deriving
    // a limit from the invented sizes.
    ManifestMD5Str = ManifestMD5DummyStr;
    BuildBranch = BuildCommitID = "不明";
    SetCreateTime(DeviceNow());
}

std::string AssetBundleAdditionalInfo::GenerateCompressedJsonData() const
{
    return Zipper::ZipString(ToJson(*this).Dump());
}

AssetBundleAdditionalInfo AssetBundleAdditionalInfo::Read(std::string_view compressedJson)
{
    const Json json = Json::Parse(Zipper::UnzipString(compressedJson), FileName);
    if (!json["ManifestMD5Str"].IsText() || !json["assetDatas"].IsArray())
        throw Error(ErrorKind::Format, std::string(FileName) + ": the sizes are missing");
    auto info = FromJson<AssetBundleAdditionalInfo>(json);
    // A negative size becomes 0 and one above 2^40 becomes 2^40. A sum would need 2^23 such
    // entries to reach 2^63.
    for (AssetData& data : info.assetDatas) data.AssetSize = std::clamp(data.AssetSize, std::int64_t{0}, largestSize);
    return info;
}

std::string AssetBundleAdditionalInfo::DisplayCreatedTime() const
{
    return Format("Created Time:local {0} UTC {1}", Calendar(CreatedUtcTime(), Zone::Local).Text(timePattern),
        Calendar(CreatedUtcTime(), Zone::Utc).Text(timePattern));
}

std::string AssetBundleAdditionalInfo::DisplayAssetDatas() const
{
    std::string text;
    for (const AssetData& data : assetDatas)
        text += Format("{0}{1},{2}", text.empty() ? "" : "\n", data.AssetBundleName, data.AssetSize);
    return text;
}

std::string AssetBundleAdditionalInfo::ToStringMin() const
{
    // The factor turns bytes into units of 1048576 bytes: the 13000 bytes of the dummy data give
    // about 0.012.
    return Format("{0}\nManifestMD5:{1}\nBuildBranch:{2}\nBuildCommitID:{3}\n{4}\n想定一括ダウンロードサイズ:{5:#.00}"
                  "MB\nAsset総数:{6}",
        FileName, ManifestMD5Str, BuildBranch, BuildCommitID, DisplayCreatedTime(),
        static_cast<float>(GetTotalAssetSize()) * (1.0f / 1048576), GetAssetCount());
}

std::string AssetBundleAdditionalInfo::ToString() const
{
    return ToStringMin() + "\n-------------------\n" + DisplayAssetDatas();
}

} // namespace yondel
