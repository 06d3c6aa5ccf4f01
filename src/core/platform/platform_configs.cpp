/*
 * Region and language are kept for the whole program as optional values, with defaults worked out
 * when they are read, while the computer or phone questions are passed to the current device.
 */
#include "core/platform/platform_configs.h"

#include "engine/platform/device.h"
#include "engine/platform/platform.h"

namespace yondel {
namespace {
std::optional<PlatformConfigs::ServiceRegionCode> region;
std::optional<SystemLanguage> language;
} // namespace

PlatformConfigs::ServiceRegionCode PlatformConfigs::CurrentServiceRegionCode()
{
    return region.value_or(ServiceRegionCode::Japan);
}
void PlatformConfigs::SetCurrentServiceRegionCode(ServiceRegionCode newRegion) { region = newRegion; }
void PlatformConfigs::ResetServiceRegionCode() { region.reset(); }

SystemLanguage PlatformConfigs::Language()
{
    // The first answer is kept: if this is called before Taiwan is chosen, the language stays
    // Japanese until SetLanguage is called.
    if (!language) language = EmbeddedLanguage();
    return *language;
}
void PlatformConfigs::SetLanguage(SystemLanguage newLanguage) { language = newLanguage; }
SystemLanguage PlatformConfigs::EmbeddedLanguage()
{
    return CurrentServiceRegionCode() == ServiceRegionCode::Taiwan ? SystemLanguage::ChineseTraditional
                                                                   : SystemLanguage::Japanese;
}

bool PlatformConfigs::IsFellarySiteApplication() { return !Platform::Current().device->IsPhone(); }
bool PlatformConfigs::EnablePCInput() { return !Platform::Current().device->IsPhone(); }

std::filesystem::path GlobalConstants::DOWNLOAD_DIRECTORY_PATH()
{
    // The empty last part makes the path end with a separator, so a file name can be appended as
    // plain text.
    return Platform::Current().device->CacheFolder() / "Download" / "";
}

} // namespace yondel
