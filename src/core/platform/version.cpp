/*
 * Turns the version numbers into the forms that comparisons, paths, displays and JSON need, and
 * reads the build hash from an asset. Check in the header compares versions through ToUlong, so
 * its padding decides which clients suffice.
 */
#include "core/platform/version.h"

#include "core/platform/platform_configs.h"

#include "engine/asset.h"
#include "engine/json.h"
#include "engine/log.h"
#include "engine/numbers.h"
#include "engine/text.h"

namespace yondel {

// Four digits each for minor and revision keep the numeric order equal to the version order as
// long as both stay below 10000.
std::uint64_t Version::ToUlong() const
{
    return Parse<std::uint64_t>(Format("{0:d}{1:d4}{2:d4}", Major, Minor, Revision)).value_or(0);
}

const ClientVersion& ClientVersion::Current()
{
    // Never deleted, so the reference stays valid even while other static objects are destroyed at
    // exit.
    static const ClientVersion& version = *new ClientVersion{{3, 28, 2}, 0, "0.1"};
    return version;
}

std::string ClientVersion::GetBuildHash()
{
    const std::string path(GlobalConstants::BUILD_HASH_PATH);
    const auto asset = std::dynamic_pointer_cast<TextAsset>(LoadAsset(path));
    // The cast gives null both for no asset and for an asset of another type.
    if (!asset) return {};
    try {
        return Json::Parse(asset->text, path)["hash"].Text();
    } catch (const Error& error) {
        Log(LogKind::Warning, error.what());
        return {};
    }
}

std::string ClientVersion::ToIndication() const { return Format("{0}.{1}.{2}", Major, Minor, Revision); }
std::string ClientVersion::ToPath() const { return Format("{0}.{1}", Major, Minor); }
std::int32_t ClientVersion::ToInt() const
{
    return Parse<std::int32_t>(Format("{0:d}{1:d2}{2:d2}", Major, Minor, Revision)).value_or(0);
}
std::string ClientVersion::ToJson() const
{
    return R"({"master_version": {"major": )" + std::to_string(Major) + R"(, "minor": )" + std::to_string(Minor) +
           R"(, "revision": )" + std::to_string(Revision) + "}}";
}

} // namespace yondel
