#pragma once
#include "core/common.h"
#include "masterdata/records.h"
#include "net/hearing.h"
#include "protocol/field_forward.h"

#include "engine/event.h"

#include <map>

namespace yondel {

/// The warp points that the player has opened, and the favourites among them. Only this model asks the server to warp
/// the player.
class WarpPointModel : public ListeningModel {
public:
    static WarpPointModel& Get() { return GetModel<WarpPointModel>(); }
    void InitializeData() { RequestModifyActiveWarpPoints(); }

    struct ActiveWarpPoint {
        Row<WarpPointData> data;
        std::uint32_t needMana = 0; // only displayed: the server deducts it
    };
    /// In the server's order, followed by newly opened points.
    const std::vector<ActiveWarpPoint>& ActiveWarpPoints() const { return activeWarpPoints; }
    bool IsActiveWarpPoint(std::uint32_t id) const;
    static bool CanWarp(std::uint32_t) { return true; }
    std::vector<ActiveWarpPoint> GetActiveWarpPointListByAreaCode(std::uint32_t areaCode) const;
    /// The opened warp points that take the place of this area's own ones.
    std::vector<ActiveWarpPoint> GetActiveInsteadWarpPointListByAreaCode(std::uint32_t areaCode) const;
    void RequestModifyActiveWarpPoints();
    Event<> OnModifiyActiveWarpPoints;
    Event<const WarpPointData&> OnReceiveAddWarpPoint;

    /// The point itself and all that can be reached from it: nearer regions first, then by distance on the map.
    std::vector<Row<WarpPointData>> PointsNearestTo(std::uint32_t warpPointId) const;
    /// 0 when there is none.
    std::uint32_t GetNearestActiveWarpPointId(std::uint32_t targetId) const;

    // Warping to a point.
    /// The text that says why the player can't warp there; empty if the player can.
    static std::string IsValidWarpPoint(std::uint32_t id);
    /// Asks whether the player wants to leave the area, if that needs a confirmation. In an unknown area `onResult` is
    /// never called.
    static void ConfirmWarp(std::function<void(bool)> onResult);
    /// Sends the request only, without any animation.
    void RequestWarp(std::uint32_t id);
    bool IsWarping() const { return isWarping; }
    /// Ends the warp. Also called by code that gives up waiting for the reply.
    void OnRefused(const A2C_response_areamove&);
    void OnFinishInitializeArea() { isWarping = false; }
    void OnFinishAreaBlockChange() { isWarping = false; }
    Event<> OnReceiveWarpFailure;

    // The player's favourite warp points. Changes take effect at once, without a reply. The methods that refuse a
    // change tell the player why and return false.
    struct Favorite {
        std::uint32_t orderNum = 0;
        Row<WarpPointData> data;
    };
    using Favorites = std::vector<Favorite>; // ordered by their order numbers
    const std::vector<std::uint32_t>& FavoriteWarpPointCodeList() const { return favoriteCodes; }
    bool IsFavorite(std::uint32_t code) const;
    std::uint32_t FavoriteWarpPointCount() const;
    std::string GetWarpPointLimitCountString() const;
    void RequestFavoriteWarpPostInfo();
    bool RequestFavoriteRegister(std::uint32_t code);
    bool RequestFavoriteUnRegister(std::uint32_t code);
    static void RequestFavoriteWarpPostChangeOrderNum(std::uint32_t code, std::uint32_t orderNum);
    Event<> OnFavoriteUpdate;
    Event<const Favorites&> OnRecvFavoriteWarpPointInfo;

    // The maps of events.
    static bool IsExsitAvaliableEventMap();
    static bool IsEventMapAvaliable(std::uint32_t eventCode);
    static bool IsAvaliableEventMapPoint(const EventMapData& map);
    /// `eventEndTime` is in milliseconds; 0 means no event.
    static bool IsEventWarpPointAvaliable(std::uint32_t warpPointCode, std::uint64_t eventEndTime);

private:
    void Listen() override;
    void OnCandidates(const A2C_response_areamove_candidate_list& reply);
    void OnOpened(const A2C_open_warppost& notice);
    void OnFavorites(const A2C_response_warppost_favorite& reply);
    using RegionChains = std::multimap<std::uint32_t, std::uint32_t>;
    const RegionChains& Chains() const;

    std::vector<ActiveWarpPoint> activeWarpPoints;
    std::vector<std::uint32_t> favoriteCodes;
    bool isWarping = false;
    mutable std::optional<RegionChains> chains; // made on first use, from the player's flags
};

} // namespace yondel
