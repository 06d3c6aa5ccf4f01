/*
 * Turns a named built-in text asset into the kit's running configuration by parsing it as JSON and
 * passing it to LinkSystem::Initialize, whose exceptions also reach the caller.
 */
#include "account_kit/link_config_loader.h"

#include "account_kit/link_result.h"
#include "account_kit/link_system.h"
#include "resources/resource_store.h"

#include "engine/json_record.h"

namespace ZumbrelLink {
namespace {
const std::string folder = "ZumbrelLink/Config/";
}

std::vector<std::string> LinkConfigLoader::ConfigNames()
{
    return yondel::ResourceStore::Instance().BuiltInNames(folder);
}

void LinkConfigLoader::Initialize(const std::string& configName)
{
    const auto asset = yondel::ResourceStore::Instance().LoadBuiltIn(folder + configName);
    // Null stays null in this cast, and an asset of another type becomes null, so one check covers
    // both.
    const auto text = std::dynamic_pointer_cast<TextAsset>(asset);
    if (!text) throw LinkException("There is no configuration " + configName);
    LinkSystem::Initialize(FromJson<LinkConfig>(Json::Parse(text->text, configName)));
    // Comes after the initialisation because log listeners are reached through the scene object
    // that it creates.
    LinkSystem::Log("Initialized as Env:" + configName);
}

} // namespace ZumbrelLink
