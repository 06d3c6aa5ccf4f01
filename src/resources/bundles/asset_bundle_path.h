#pragma once
#include "core/platform/platform_configs.h"
#include "engine/event.h"

#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace yondel {

/// Maps content files to bundles. A file's full name begins with "Assets/ExternalResources/". Files for a single region
/// are in a folder "_lang-" plus the region's variant, directly below that root.
class AssetBundlePath {
public:
    static constexpr std::string_view DefaultRootPath = "Assets/ExternalResources/";
    static constexpr std::string_view DefaultVariant = "common";
    static constexpr std::string_view VariantDirectoryPrefix = "_lang-";

    /// The bundle's name without a variant; none when the file belongs to no bundle.
    static std::optional<std::string> GetAssetBundleNameFromAssetName(std::string_view assetName);
    /// The path below the root and the variant's folder. For paths elsewhere, returns none and logs a warning.
    static std::optional<std::string> ToRelativePath(std::string_view fullPath);
    static std::optional<std::string> ToRootPath(std::string_view fullPath);
    static bool IsAssetBundleTargetFolder(std::string_view assetPath) { return assetPath.starts_with(DefaultRootPath); }
    static std::string GetAssetBundleVariantFromAssetName(std::string_view assetPath);
    static std::string GetAdditiveVariantPath(std::string_view relativePath, std::string_view variant);

    static bool IsDefaultVariant(std::string_view variant) { return variant == DefaultVariant; }
    static std::string ToVariantPathName(std::string_view variant);
    static std::string GetRootPath(std::string_view variant);
    /// The root folder of the current variant.
    static std::string CurrentRootPath();
};

/// The content variant for the player's region.
class AssetBundleUtil {
public:
    static constexpr std::string_view DefaultVariant = AssetBundlePath::DefaultVariant;
    static constexpr std::string_view TaiwanVariant = "tw";

    static const std::string& CurrentVariant() { return currentVariant; }
    static void SetCurrentVariant(std::string variant) { currentVariant = std::move(variant); }
    static bool IsVariantCurrentEqualDefault() { return currentVariant == DefaultVariant; }
    /// The variants to search, in this order: the current one, then the common one.
    static std::vector<std::string> ActiveVariants();

    static std::string ToAssetBundleVariant(PlatformConfigs::ServiceRegionCode code);
    static void ChangeCurrentVariant(PlatformConfigs::ServiceRegionCode code);
    /// Raised by ChangeCurrentVariant, even without a change, with the previous and the new variant.
    static inline Event<const std::string&, const std::string&> OnChangeCurrentVariant;

private:
    static inline std::string currentVariant{DefaultVariant};
};

} // namespace yondel
