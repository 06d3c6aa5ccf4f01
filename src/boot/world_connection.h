#pragma once
#include "core/common.h"
#include "core/platform/platform_configs.h"

#include <optional>
#include <string>

namespace yondel {

/// The servers that the application uses, and the worlds that they offer.
struct WorldConnection {
    enum class AccessPointType {
        Production,
        ProductionOffstage,
        Review1,
        Review2,
        Staging,
        StagingOffstage,
        QA,
        Develop,
        Inhouse
    };
    enum class WorldStatusType { Comfort, Recommend, Crowded, Full };
    static constexpr std::uint32_t REVIEW_WORLD_ID = 99999999;      // for the reviewers of a store
    static constexpr std::uint32_t PRIVATE_SVR_WORLD_ID = 99999998; // never chosen at random

    /// A world from the gate server's list.
    struct WorldConnectionInfo {
        std::uint32_t WorldId = 0;
        std::string WorldName;
        std::string LoginSvHost;
        int LoginSvPort = 0;
        std::string LinkSvUrl;       // the account service
        std::string AccountSvUrl;    // web pages of the account service
        std::string LinkAccessToken; // for the account service; must not be logged
        std::string CdnUrl;
        std::string ReplaySvrUrl;
        std::optional<PlatformConfigs::ServiceRegionCode> ServiceRegionCode; // empty: all regions
        WorldStatusType Status = WorldStatusType::Comfort;
        float CrashReportRate = 1; // share of the devices that report crashes
        int OrderNum = 0;          // position in the list of worlds
        bool IsMaintenance = false;
        bool isListed = false;

        bool IsReviewWorld() const { return WorldId == REVIEW_WORLD_ID; }
        /// Whether this player may choose the world.
        bool IsVisible() const;
        /// Whether a player on this device has an avatar in this world.
        bool IsExistAvatar() const;
        void SetIsExistAvatar(bool exists) const { SetIsExistAvatar(WorldId, exists); }
        static void SetIsExistAvatar(std::uint32_t world_id, bool exists);
        static std::string GetIsExistAvaterKey(std::uint32_t world_id);
    };

    /// One environment of servers.
    struct AccessPoint {
        AccessPointType PointType = AccessPointType::Production;
        std::string GateSvrUrl; // ends in "/"
        std::string ConnectionName;
        std::optional<WorldConnectionInfo> world; // the world that the player has chosen
        std::string GateSvrUrlByPlatform() const { return GateSvrUrl + "android/"; }
    };
    /// The access point from the deployment settings under "gate"; empty if they don't have it.
    static std::optional<AccessPoint> FindAccessPoint(AccessPointType type);
    /// The name of the selected access point, or "". Devices store settings for each access point under its own keys.
    static std::string ConnectionName();
};

} // namespace yondel
