/*
 * Writes configuration files to the test device's data folder, serves that folder as built-in
 * resources, and checks that they are listed and loaded by name.
 */
#include "account_kit/link_config_loader.h"

#include "account_kit/testing/kit_test.h"
#include "resources/resource_store.h"

#include "engine/json_record.h"
#include "engine/platform/files.h"

namespace ZumbrelLink {
namespace {

TEST_F(KitTest, LoadsConfigurationsByName)
{
    const std::filesystem::path folder = platform.device.DataFolder();
    WriteFile(folder / "ZumbrelLink/Config/Staging.txt", ToJson(service.Config()).Dump());
    WriteFile(folder / "ZumbrelLink/Config/Mine.json", R"({"LinkAccessToken":"s3cret-mine"})");
    WriteFile(folder / "ZumbrelLink/Other.txt", "{}");
    yondel::ResourceStore::Instance().Serve(folder);
    // Names lack folder and extension, and "Mine" comes first although it was written second.
    EXPECT_EQ(LinkConfigLoader::ConfigNames(), (std::vector<std::string>{"Mine", "Staging"}));
    LinkConfigLoader::Initialize("Mine");
    EXPECT_EQ(LinkSystem::Config().LinkAccessToken, "s3cret-mine");
    LinkConfigLoader::Initialize("Staging");
    EXPECT_EQ(Login(), LinkLoginResultCode::Success);
    // Other.txt exists, but one level above the configuration folder.
    EXPECT_THROW(LinkConfigLoader::Initialize("Other"), LinkException);
    // The store is a shared instance, so the folder must not stay served after this test.
    yondel::ResourceStore::Instance().Serve({});
}

} // namespace
} // namespace ZumbrelLink
