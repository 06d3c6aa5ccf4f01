/*
 * Keeps the warp points that are open to the player and the favourites, and sends the requests
 * that change or use them. Server replies replace the lists and raise events for the windows; a
 * favourite is added or removed locally first and then sent. Other methods answer questions from
 * these lists and the master data: whether a warp is possible, which open point lies nearest,
 * which event places are available. Offline, the list of open points is built from the master data
 * and nothing is sent about favourites.
 */
#include "menus/maps/warp/warp_point_model.h"

#include "boot/game_main_object.h"
#include "core/platform/attribution_handler.h"
#include "core/platform/network_quality.h"
#include "field/field_scene.h"
#include "items/spending/awaited_change.h"
#include "masterdata/dates.h"
#include "masterdata/helpers/string_table_helper.h"
#include "masterdata/helpers/world_table_helper.h"
#include "menus/maps/warp/area_exit.h"
#include "modes/dungeon_models.h"
#include "player/user_flag_model.h"
#include "protocol/field.h"
#include "social/chat/chat_log_model.h"
#include "ui/dialog/notices.h"
#include "yondel/facilities/yondel_facility_install_model.h"
#include "yondel/ui_yondel_alert_razuz.h"

#include "engine/numbers.h"

namespace yondel {
namespace {

bool IsOffline() { return GameMainObject::GetInstance() && GameMainObject::IsOfflineMode(); }

/// Whether a request can be sent. If there is no connection, tells the player.
bool IsRequestable(bool isGoToTitle = false)
{
    if (NetworkManager::ExistSender() && NetworkQualityComponent::CheckNetworkReachability()) return true;
    if (isGoToTitle) GameMainObject::GoToTitle();
    Tell("DIC_ERROR_COMMUNICATION");
    return false;
}

// A negative setting counts as 0; cast directly, -1 would become 4294967295 and lift the limit.
std::uint32_t FavoriteLimit()
{
    return static_cast<std::uint32_t>(std::max<int>(GameSettingsHelper::FavoriteYondelWarpPostLimit, 0));
}

bool IsNowBetween(Date start, Date end)
{
    const DateTime now = GameTime::DateTimeNow();
    return InstantOf(start) <= now && now <= InstantOf(end);
}

// The square is enough for comparing and spares the root. Offsets of 3 and 4 give 25; fractions
// are cut off, so points less than 1 apart all give 0.
std::uint32_t SquaredMapDistance(const WarpPointData& a, const WarpPointData& b)
{
    const float x = a.mapPosX - b.mapPosX, y = a.mapPosY - b.mapPosY;
    return TruncateTo<std::uint32_t>(x * x + y * y);
}

} // namespace

void WarpPointModel::Listen()
{
    Hear<&WarpPointModel::OnCandidates, &WarpPointModel::OnOpened, &WarpPointModel::OnRefused,
        &WarpPointModel::OnFavorites>();
}

bool WarpPointModel::IsActiveWarpPoint(std::uint32_t id) const
{
    return std::ranges::any_of(activeWarpPoints, [id](const ActiveWarpPoint& point) { return point.data->id == id; });
}

auto WarpPointModel::GetActiveWarpPointListByAreaCode(std::uint32_t areaCode) const -> std::vector<ActiveWarpPoint>
{
    auto points = activeWarpPoints;
    std::erase_if(points, [=](const ActiveWarpPoint& point) { return point.data->worldAreaCode != areaCode; });
    return points;
}

// Finds the open points that stand in for points of the area and may themselves lie elsewhere. If
// a point in area 7 names 30 as its insteadWarpPointId and 30 is open, 30 is returned for area 7.
auto WarpPointModel::GetActiveInsteadWarpPointListByAreaCode(std::uint32_t areaCode) const
    -> std::vector<ActiveWarpPoint>
{
    auto points = activeWarpPoints;
    std::erase_if(points, [=](const ActiveWarpPoint& point) {
        return !Any(WarpPointTableHelper::WarpPointTable(), Is(&WarpPointData::worldAreaCode, areaCode),
            Is(&WarpPointData::insteadWarpPointId, point.data->id));
    });
    return points;
}

void WarpPointModel::RequestModifyActiveWarpPoints()
{
    if (!IsOffline()) return Sender().Send(C2A_request_areamove_candidate_list{});
    constexpr std::uint32_t offlineCost = 10;
    A2C_response_areamove_candidate_list all;
    for (const auto point : WarpPointTableHelper::GetAll()) all.candidatelist.push_back({point->id, offlineCost});
    OnCandidates(all);
}

void WarpPointModel::OnCandidates(const A2C_response_areamove_candidate_list& reply)
{
    activeWarpPoints.clear();
    // Codes without master data are dropped, so the data of an active point is never null and the
    // other methods read it unchecked.
    for (const areamove_candidate_struct& candidate : reply.candidatelist)
        if (const auto point = WarpPointTableHelper::Get(candidate.code))
            activeWarpPoints.push_back({point, candidate.stamina});
    OnModifiyActiveWarpPoints();
}

void WarpPointModel::OnOpened(const A2C_open_warppost& notice)
{
    const auto point = WarpPointTableHelper::Get(notice.warppostcode);
    // A repeated notice must not add the point twice or raise the event and the tracking again.
    if (!point || IsActiveWarpPoint(point->id)) return;
    activeWarpPoints.push_back({point, notice.costmana});
    OnReceiveAddWarpPoint(*point);
    AttributionHandler::TrackEvent(AttributionHandler::AttributionEventType::ReleasePost, std::to_string(point->id));
}

// Built on the first call and kept, so flags that change later have no effect while chains is set.
auto WarpPointModel::Chains() const -> const RegionChains&
{
    if (chains) return *chains;
    chains.emplace();
    for (const RegionChainData& row : Master().PartialData->RegionChainTable) {
        const auto flags = [&row] {
            return static_cast<std::uint64_t>(UserFlagModel::GetCategory(row.flagCategory).GetValue(row.flagIndex));
        };
        // Category 0 means no condition, and its flags aren't read. Otherwise one bit decides:
        // flagBit 70 tests bit 6, as % binds tighter than >>, and >> tighter than &.
        if (row.flagCategory == 0 || (flags() >> row.flagBit % 64 & 1) != 0)
            chains->emplace(row.baseRegionCode, row.chainRegionCode);
    }
    return *chains;
}

std::vector<Row<WarpPointData>> WarpPointModel::PointsNearestTo(std::uint32_t warpPointId) const
{
    const auto from = WarpPointTableHelper::Get(warpPointId);
    if (!from) return {};

    // The distance of each region in steps from region to region; 0 for the region itself and its neighbours.
    std::map<std::uint32_t, int> rings{{from->regionCode, 0}};
    std::vector<std::uint32_t> reached{from->regionCode};
    // Walks the regions breadth first, by index because reached grows inside the loop. With chains
    // from 1 to 2, 2 to 3 and 3 to 4, a start in 1 gives the rings 0, 0, 1 and 2.
    for (std::size_t next = 0; next < reached.size(); ++next) {
        const int ring = next == 0 ? 0 : rings[reached[next]] + 1;
        // A region that is already in rings keeps its first, smallest ring and isn't queued again,
        // so circular chains come to an end.
        for (auto [chain, end] = Chains().equal_range(reached[next]); chain != end; ++chain)
            if (rings.emplace(chain->second, ring).second) reached.push_back(chain->second);
    }

    auto points = All(WarpPointTableHelper::WarpPointTable(),
        [&rings](const WarpPointData& point) { return rings.contains(point.regionCode); });
    // The ring counts before the distance: a far point in ring 0 comes before a near one in ring
    // 1. Equal keys keep their earlier order.
    std::ranges::stable_sort(points, {}, [&](Row<WarpPointData> point) {
        return std::pair(rings[point->regionCode], SquaredMapDistance(*from, *point));
    });
    return points;
}

// The target itself wins if it is open. Points with ignoreOpenFlag are passed over even if active.
// 0 means that no point fits or that the target is unknown.
std::uint32_t WarpPointModel::GetNearestActiveWarpPointId(std::uint32_t targetId) const
{
    const auto isOpen = [this](Row<WarpPointData> point) {
        return point && !point->ignoreOpenFlag && IsActiveWarpPoint(point->id);
    };
    if (isOpen(WarpPointTableHelper::Get(targetId))) return targetId;
    for (const auto point : PointsNearestTo(targetId))
        if (isOpen(point)) return point->id;
    return 0;
}

std::string WarpPointModel::IsValidWarpPoint(std::uint32_t id)
{
    if (UIYondelAlertRazuz::AsksToWaitForBattle()) return TextOf("DIC_CHAT_ATTACHPOST_ERROR_4");
    if (!YondelFacilityInstallModel::Get().IsWarpFacility()) return TextOf("DIC_MAP_WARP_NEED_DEVICE");
    if (!Get().IsActiveWarpPoint(id)) return TextOf("DIC_MAP_DISABLED_WARP_POINT");
    return WarpPointTableHelper::Get(id) ? "" : TextOf("DIC_MAP_LIBRARY_INVALID_WARP_DESTINATION");
}

void WarpPointModel::ConfirmWarp(std::function<void(bool)> onResult)
{
    const auto area = FieldScene::GetCurrentAreaData();
    // Without a current area onResult is never called.
    if (!area) return;
    const AreaExit exit = WorldAreaTableHelper::IsEliteArea(area->code) ? AreaExit::Elite : ExitOf(*area);
    AskToLeave(exit, [exit, onResult = std::move(onResult)](bool leaves) {
        if (leaves && exit == AreaExit::Dungeon) InstanceDungeonModel::Get().RequestInstanceDungeonGetItemHistory();
        SafeInvoke(onResult, leaves);
    });
}

void WarpPointModel::RequestWarp(std::uint32_t id)
{
    if (IsOffline()) {
        if (const auto& field = FieldScene::GetInstance()) field->StartOfflineInitializeArea();
        return;
    }
    // Checked before anything changes: without a connection isWarping and the chat log stay as
    // they are, and no failure event is raised.
    if (const auto& network = NetworkManager::GetInstance(); !network || !network->IsConnect()) return;
    isWarping = true;
    ChatLogModel::GetChatLog().ClearSelfLocalChatLog();
    if (IsRequestable(true)) Sender().Send(C2A_request_areamove{.code = id});
}

/// The server answers a successful warp with a new area, so this reply is a refusal whatever its result says.
void WarpPointModel::OnRefused(const A2C_response_areamove&)
{
    isWarping = false;
    OnReceiveWarpFailure();
}

bool WarpPointModel::IsFavorite(std::uint32_t code) const { return std::ranges::count(favoriteCodes, code) > 0; }

// The list may be longer than the limit; 12 favourites with a limit of 10 count as 10.
std::uint32_t WarpPointModel::FavoriteWarpPointCount() const
{
    return std::min(static_cast<std::uint32_t>(favoriteCodes.size()), FavoriteLimit());
}

std::string WarpPointModel::GetWarpPointLimitCountString() const
{
    return Format("{0}/ {1}", FavoriteWarpPointCount(), FavoriteLimit());
}

void WarpPointModel::RequestFavoriteWarpPostInfo()
{
    if (IsOffline() || !IsHearing() || !IsRequestable()) return;
    SendAndWait<A2C_response_warppost_favorite>(C2A_request_warppost_favorite{.dummy = true}, AnyUpdate);
}

void WarpPointModel::OnFavorites(const A2C_response_warppost_favorite& reply)
{
    Favorites favorites;
    for (const warppost_favorite_struct& entry : reply.favorite)
        if (const auto point = WarpPointTableHelper::Get(entry.warppost_code))
            favorites.push_back({entry.order_num, point});
    std::ranges::stable_sort(favorites, {}, &Favorite::orderNum);
    // The codes are replaced before the event, since listeners ask for the state and the count
    // while handling it.
    favoriteCodes.clear();
    for (const Favorite& favorite : favorites) favoriteCodes.push_back(favorite.data->id);
    OnRecvFavoriteWarpPointInfo(favorites);
}

// False means that nothing was added: there is no connection, or the limit is reached. A code that
// is already registered returns before the limit check, so it succeeds even with a full list and
// isn't stored twice.
bool WarpPointModel::RequestFavoriteRegister(std::uint32_t code)
{
    if (IsOffline() || IsFavorite(code)) return true;
    if (!IsRequestable()) return false;
    if (FavoriteWarpPointCount() >= FavoriteLimit()) {
        Tell("DIC_FAVORITE_POST_STACK_FULL");
        return false;
    }
    // Added before the event and the send, so that listeners show the new state without waiting
    // for the server.
    favoriteCodes.push_back(code);
    OnFavoriteUpdate();
    Sender().Send(C2A_warppost_favorite_entry{.warppost_code = code});
    return true;
}

bool WarpPointModel::RequestFavoriteUnRegister(std::uint32_t code)
{
    if (IsOffline()) return true;
    if (!IsRequestable()) return false;
    std::erase(favoriteCodes, code);
    OnFavoriteUpdate();
    Sender().Send(C2A_warppost_favorite_remove{.warppost_code = code});
    return true;
}

// Changes nothing here; the caller keeps its own list in order and sends one request for each
// moved point.
void WarpPointModel::RequestFavoriteWarpPostChangeOrderNum(std::uint32_t code, std::uint32_t orderNum)
{
    if (!IsOffline() && IsRequestable()) Sender().Send(C2A_warppost_favorite_change_order_num{{code, orderNum}});
}

bool WarpPointModel::IsExsitAvaliableEventMap()
{
    return Any(EventMapTableHelper::EventMapTable(),
        [](const EventMapGroupData& group) { return IsEventMapAvaliable(group.eventCode); });
}

bool WarpPointModel::IsEventMapAvaliable(std::uint32_t eventCode)
{
    const auto group = EventMapTableHelper::GetEventGroupData(eventCode);
    return group && IsNowBetween(group->startTime, group->endTime) && Any(group->mapDataList, IsAvaliableEventMapPoint);
}

bool WarpPointModel::IsAvaliableEventMapPoint(const EventMapData& map)
{
    if (!IsNowBetween(map.startTime, map.endTime)) return false;
    if (map.flagCategory == 0) return true;
    const std::int64_t progress = UserFlagModel::GetCategory(map.flagCategory).GetValue(map.flagIndex);
    // The flag's whole value is compared, not single bits: with bounds 3 and 5, the values 3, 4
    // and 5 pass.
    return map.flagBitFrom <= progress && progress <= map.flagBitTo;
}

// The end itself no longer counts here, while IsNowBetween includes it.
bool WarpPointModel::IsEventWarpPointAvaliable(std::uint32_t warpPointCode, std::uint64_t eventEndTime)
{
    return UnixTime::Convert(GameTime::DateNow()) < eventEndTime && Get().IsActiveWarpPoint(warpPointCode);
}

} // namespace yondel
