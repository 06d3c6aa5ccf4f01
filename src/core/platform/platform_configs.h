#pragma once
#include "core/common.h"

#include <filesystem>
#include <optional>
#include <string_view>

namespace yondel {

enum class SystemLanguage { Japanese, ChineseTraditional };

/// The region of the service and the platform that the game runs on. The world that the player chooses sets the region.
/// Each region has a language, a variant of the content (AssetBundleUtil) and a font (UISwapReferenceFont).
namespace PlatformConfigs {
enum class ServiceRegionCode { Japan = 0, Taiwan = 1 };
ServiceRegionCode CurrentServiceRegionCode(); // Japan until a world was chosen
void SetCurrentServiceRegionCode(ServiceRegionCode region);
void ResetServiceRegionCode();

/// The language that was set, or else that of the region at the first call.
SystemLanguage Language();
void SetLanguage(SystemLanguage language);
SystemLanguage EmbeddedLanguage();

/// Whether the game runs on a computer rather than a phone.
bool IsFellarySiteApplication();
bool EnablePCInput();
constexpr bool IsPurchaseOnFellarySite = false;
constexpr bool IsPC = false;
constexpr bool EnableDebugInput = false;
} // namespace PlatformConfigs

/// Paths of the data files, in the application's resources and in the downloaded ones.
namespace GlobalConstants {
std::filesystem::path DOWNLOAD_DIRECTORY_PATH();
constexpr std::string_view YONDEL_DATA_PATH = "Masters/YondelData.bytes";
constexpr std::string_view MASTER_TABLES_PATH = "/ExternalResources/Masters/";
constexpr std::string_view STRING_TABLE_PATH = "Settings/Table/StringTable.bytes";
constexpr std::string_view LOCAL_SEASON_TABLE_PATH = "Settings/Table/LocalSeasonTable.bytes";
constexpr std::string_view LOCAL_SEASON_LOADING_TABLE_PATH = "Settings/Table/LocalSeasonLoadingTable.bytes";
constexpr std::string_view BUILD_HASH_JSON_FILE_NAME = "BuildHash";
constexpr std::string_view BUILD_HASH_PATH = "Settings/BuildHash";
constexpr std::string_view SETTINGS_PATH = "Settings/";
constexpr std::string_view DRAMA_TABLE_PATH_FORMAT = "Masters/DramaData_{0}.bytes";
constexpr float UI_EFFECT_SCALE_RATE = 1000;
} // namespace GlobalConstants

} // namespace yondel
