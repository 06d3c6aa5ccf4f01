#pragma once
#include <string>
#include <vector>

namespace ZumbrelLink {

/// Configurations for the kit's test screen, from the application's folder "ZumbrelLink/Config".
namespace LinkConfigLoader {
std::vector<std::string> ConfigNames();
/// Initialises the kit with the configuration of this name. Throws LinkException for an unknown name.
void Initialize(const std::string& configName);
} // namespace LinkConfigLoader

} // namespace ZumbrelLink
