#pragma once
#include "core/common.h"
#include "core/platform/platform_configs.h"

#include <optional>
#include <string>

namespace yondel {

/// The kinds of servers that the application talks with, and the worlds that they offer.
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
    static constexpr std::uint32_t REVIEW_WORLD_ID = 99999999;      // for whoever checks the game for a store
    static constexpr std::uint32_t PRIVATE_SVR_WORLD_ID = 99999998; // never chosen by chance

    /// A world as the gate offers it.
    struct WorldConnectionInfo {
        std::uint32_t WorldId = 0;
        std::string WorldName;
        std::string LoginSvHost;
        int LoginSvPort = 0;
        std::string LinkSvUrl;       // the account service
        std::string AccountSvUrl;    // and its pages
        std::string LinkAccessToken; // for the account service: in no log
        std::string CdnUrl;
        std::string ReplaySvrUrl;
        std::optional<PlatformConfigs::ServiceRegionCode> ServiceRegionCode; // none: for all regions
        WorldStatusType Status = WorldStatusType::Comfort;
        float CrashReportRate = 1; // share of the devices that report crashes
        int OrderNum = 0;          // in the list
        bool IsMaintenance = false;
        bool isListed = false;

        bool IsReviewWorld() const { return WorldId == REVIEW_WORLD_ID; }
        /// Whether this player may choose it.
        bool IsVisible() const;
        /// Somebody on this device has an avatar there.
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
        std::optional<WorldConnectionInfo> world; // that the player has chosen
        std::string GateSvrUrlByPlatform() const { return GateSvrUrl + "android/"; }
    };
    /// As the deployment settings have it under "gate"; none when they don't.
    static std::optional<AccessPoint> FindAccessPoint(AccessPointType type);
    /// Of the selected access point: devices keep what belongs to each apart. Empty before there is one.
    static std::string ConnectionName();
};

} // namespace yondel
