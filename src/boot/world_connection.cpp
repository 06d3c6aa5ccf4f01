/*
 * Finds the servers of an environment in the deployment settings and decides which worlds the
 * player gets to see. It also keeps the avatar marks in the player preferences, under keys that
 * contain the connection name, so that worlds with the same id in two environments stay apart.
 */
#include "boot/world_connection.h"

#include "boot/account/account_model.h"
#include "boot/game_main_object.h"
#include "core/platform/deployment.h"
#include "core/player_prefs.h"

namespace yondel {

std::optional<WorldConnection::AccessPoint> WorldConnection::FindAccessPoint(AccessPointType type)
{
    // Indexed by the enum's value, so the names must keep the order of AccessPointType.
    constexpr const char* names[] = {"Production", "ProductionOffstage", "Review1", "Review2", "Staging",
        "StagingOffstage", "QA", "Develop", "Inhouse"};
    const std::string name = names[static_cast<int>(type)];
    std::string url = Deployment::Get("gate." + name);
    if (url.empty()) return std::nullopt;
    if (!url.ends_with('/')) url += '/';
    return AccessPoint{.PointType = type, .GateSvrUrl = std::move(url), .ConnectionName = name, .world = {}};
}

std::string WorldConnection::ConnectionName()
{
    const auto& application = GameMainObject::GetInstance();
    // Empty until an access point is selected. Keys made before that differ from those made
    // afterwards.
    return application && application->SelectingAccessPoint ? application->SelectingAccessPoint->ConnectionName : "";
}

bool WorldConnection::WorldConnectionInfo::IsVisible() const
{
    // Comes first, so that the review world is shown whether or not it is listed and whatever its
    // region.
    if (AccountModel::Get().IsInReview) return IsReviewWorld();
    if (!isListed || IsReviewWorld()) return false;
    return !ServiceRegionCode || *ServiceRegionCode == PlatformConfigs::CurrentServiceRegionCode();
}

std::string WorldConnection::WorldConnectionInfo::GetIsExistAvaterKey(std::uint32_t world_id)
{
    return "IsExistAvater" + ConnectionName() + std::to_string(world_id);
}
bool WorldConnection::WorldConnectionInfo::IsExistAvatar() const
{
    // The key's presence is the mark and its value isn't read, so unsetting it means deleting the
    // key.
    return MyPlayerPrefs::HasKey(GetIsExistAvaterKey(WorldId));
}
void WorldConnection::WorldConnectionInfo::SetIsExistAvatar(std::uint32_t world_id, bool exists)
{
    if (exists)
        MyPlayerPrefs::SetInt(GetIsExistAvaterKey(world_id), 1);
    else
        MyPlayerPrefs::DeleteKey(GetIsExistAvaterKey(world_id));
}

} // namespace yondel
