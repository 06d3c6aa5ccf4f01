#pragma once
#include "core/common.h"
#include "engine/date_time.h"

#include <cstdint>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

namespace yondel {

/// A file published with each build of the bundles: their sizes, and a hash that distinguishes this build from others.
class AssetBundleAdditionalInfo {
public:
    static constexpr int Version = 1;
    static constexpr std::string_view FileName = "AssetBundleAdditionalInfo_V1.gz"; // not gzip, despite the name
    static constexpr std::string_view FilePath = "AssetInfo/AssetBundleAdditionalInfo_V1.gz";
    static constexpr std::string_view ManifestMD5DummyStr = "dummy_data";

    struct AssetData {
        std::string AssetBundleName; // includes the variant
        std::int64_t AssetSize = 0;
        void Fields(auto& f) { f("AssetBundleName", AssetBundleName), f("AssetSize", AssetSize); }
    };
    std::string ManifestMD5Str;
    std::string BuildBranch;
    std::string BuildCommitID;
    std::string createdTimeStr;
    std::vector<AssetData> assetDatas;
    void Fields(auto& f)
    {
        f("ManifestMD5Str", ManifestMD5Str), f("BuildBranch", BuildBranch), f("BuildCommitID", BuildCommitID);
        f("createdTimeStr", createdTimeStr), f("assetDatas", assetDatas);
    }

    /// The size of a bundle; 0 for an unlisted one.
    std::int64_t GetAssetSize(const std::string& assetBundleName) const;
    bool Contains(const std::string& assetBundleName) const { return Sizes().contains(assetBundleName); }
    std::int64_t GetTotalAssetSize() const;
    int GetAssetCount() const { return static_cast<int>(Sizes().size()); }

    DateTime CreatedUtcTime() const;
    void SetCreateTime(DateTime createdUtcTime);
    void AddAssetData(std::string assetBundleName, std::int64_t assetSize);
    void SetDummyData();
    bool IsDummyData() const { return ManifestMD5Str == ManifestMD5DummyStr; }

    /// The file's content. Characters outside ASCII become "?".
    std::string GenerateCompressedJsonData() const;
    /// Throws Error when the text is damaged.
    static AssetBundleAdditionalInfo Read(std::string_view compressedJson);

    // Used for display and logs.
    std::string DisplayCreatedTime() const;
    std::string DisplayAssetDatas() const;
    std::string ToStringMin() const;
    std::string ToString() const;

private:
    const std::unordered_map<std::string, std::int64_t>& Sizes() const;
    mutable std::unordered_map<std::string, std::int64_t> assetSizeDic; // filled on first use
};

} // namespace yondel
