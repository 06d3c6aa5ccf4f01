#pragma once
#include <string>
#include <vector>

namespace ZumbrelLink {

/// Account services that the kit's test screen can choose from: texts in the application's folder "ZumbrelLink/Config".
namespace LinkConfigLoader {
std::vector<std::string> ConfigNames();
/// Sets the kit up for one of them. Throws when there is none of this name.
void Initialize(const std::string& configName);
} // namespace LinkConfigLoader

} // namespace ZumbrelLink
