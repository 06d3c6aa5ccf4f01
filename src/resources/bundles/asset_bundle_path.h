#pragma once
#include "core/platform/platform_configs.h"
#include "engine/event.h"

#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace yondel {

/// How the tree of content is cut into bundles. A file's full name begins with "Assets/ExternalResources/"; what only
/// one region sees lies in a folder "_lang-" and the region's variant right below it.
class AssetBundlePath {
public:
    static constexpr std::string_view DefaultRootPath = "Assets/ExternalResources/";
    static constexpr std::string_view DefaultVariant = "common";
    static constexpr std::string_view VariantDirectoryPrefix = "_lang-";

    /// Without its variant. None when the file belongs to no bundle.
    static std::optional<std::string> GetAssetBundleNameFromAssetName(std::string_view assetName);
    /// What stands behind the root and the variant's folder. None, and a line in the log, for a path elsewhere.
    static std::optional<std::string> ToRelativePath(std::string_view fullPath);
    static std::optional<std::string> ToRootPath(std::string_view fullPath);
    static bool IsAssetBundleTargetFolder(std::string_view assetPath) { return assetPath.starts_with(DefaultRootPath); }
    static std::string GetAssetBundleVariantFromAssetName(std::string_view assetPath);
    static std::string GetAdditiveVariantPath(std::string_view relativePath, std::string_view variant);

    static bool IsDefaultVariant(std::string_view variant) { return variant == DefaultVariant; }
    static std::string ToVariantPathName(std::string_view variant);
    static std::string GetRootPath(std::string_view variant);
    /// The root of the variant in use.
    static std::string CurrentRootPath();
};

/// Which variant of the content this player sees.
class AssetBundleUtil {
public:
    static constexpr std::string_view DefaultVariant = AssetBundlePath::DefaultVariant;
    static constexpr std::string_view TaiwanVariant = "tw";

    static const std::string& CurrentVariant() { return currentVariant; }
    static void SetCurrentVariant(std::string variant) { currentVariant = std::move(variant); }
    static bool IsVariantCurrentEqualDefault() { return currentVariant == DefaultVariant; }
    /// In the order of preference: what the current variant lacks is taken from the common one.
    static std::vector<std::string> ActiveVariants();

    static std::string ToAssetBundleVariant(PlatformConfigs::ServiceRegionCode code);
    static void ChangeCurrentVariant(PlatformConfigs::ServiceRegionCode code);
    /// After each change by region, also to the same variant: the one before and the one now.
    static inline Event<const std::string&, const std::string&> OnChangeCurrentVariant;

private:
    static inline std::string currentVariant{DefaultVariant};
};

} // namespace yondel
