/*
 * Fetches worlds.json from the gate, turns its entries into checked worlds and keeps them sorted
 * for the player. A wrong value throws, and the old list is replaced only after the whole file has
 * been read. The order rests on positions in the player preferences, which OrderFixSort reads and
 * which export and import carry to another device.
 */
#include "boot/title/world_list_model.h"

#include "boot/account/account_model.h"
#include "boot/account/gate_request.h"
#include "boot/game_main_object.h"
#include "core/platform/crypt.h"
#include "core/player_prefs.h"
#include "masterdata/helpers/string_table_helper.h"
#include "protocol/structs.h"

#include "engine/numbers.h"
#include "engine/platform/platform.h"

#include <algorithm>

namespace yondel {
namespace {

using World = WorldListModel::World;
using Region = PlatformConfigs::ServiceRegionCode;

[[noreturn]] void Refuse(std::string_view key)
{
    throw Error(ErrorKind::Format, std::string(key) + " is missing or has a wrong value");
}

std::string Text(const Json& world, std::string_view key)
{
    if (!world[key].IsText()) Refuse(key);
    return world[key].Text();
}
bool Flag(const Json& world, std::string_view key)
{
    if (!world[key].IsBool()) Refuse(key);
    return world[key].Bool();
}
std::int32_t Number(const Json& world, std::string_view key)
{
    constexpr auto none = std::numeric_limits<std::int64_t>::min();
    const std::int64_t number = world[key].Int(none);
    // A missing value or a text yields `none`, which is outside the 32-bit range, as is
    // 5000000000. A fraction such as 1.5 can't equal an integer, so the second test refuses it.
    if (!std::in_range<std::int32_t>(number) || world[key].Number() != static_cast<double>(number)) Refuse(key);
    return static_cast<std::int32_t>(number);
}

/// Accepts the region's name or its number. Empty: all regions.
std::optional<Region> ReadRegion(const Json& code)
{
    if (code.IsNull()) return std::nullopt;
    if (!code.IsText()) Refuse("service_region_code");
    if (code.Text().empty()) return std::nullopt;
    if (code.Text() == "Japan") return Region::Japan;
    if (code.Text() == "Taiwan") return Region::Taiwan;
    // The number isn't compared with the known regions. One that differs from the current region
    // just hides the world. Names must match exactly: "japan" is refused.
    if (const auto number = Parse<std::int32_t>(code.Text())) return static_cast<Region>(*number);
    Refuse("service_region_code");
}

World ReadWorld(const Json& json)
{
    const Json& rate = json["crash_report_rate"];
    // The rate may be absent and then becomes 1 below, but a value of another type is refused
    // rather than replaced.
    if (!rate.IsNull() && !rate.IsNumber()) Refuse("crash_report_rate");
    // The fields are read from top to bottom, so if several are wrong, the error names the first
    // of them.
    return {.WorldId = static_cast<std::uint32_t>(Number(json, "id")),
        .WorldName = Text(json, "name"),
        .LoginSvHost = Text(json, "login_sv_host"),
        .LoginSvPort = Number(json, "login_sv_port"),
        .LinkSvUrl = Text(json, "link_url"),
        .AccountSvUrl = Text(json, "account_svr_url"),
        .LinkAccessToken = Crypt::DecryptString(Text(json, "link_access_token")),
        .CdnUrl = Text(json, "cdn_url"),
        .ReplaySvrUrl = Text(json, "replay_svr_url"),
        .ServiceRegionCode = ReadRegion(json["service_region_code"]),
        .Status = static_cast<WorldConnection::WorldStatusType>(Number(json, "status")),
        .CrashReportRate = static_cast<float>(rate.Number(1)),
        .OrderNum = 0,
        .IsMaintenance = Flag(json, "is_maintenance"),
        .isListed = Flag(json, "is_visible")};
}

} // namespace

void WorldListModel::RequestGetWorldList(
    std::function<void()> OnComplete, std::function<void(const std::string&)> OnError)
{
    // An access point must be selected before this call. Its address ends in a slash, so the file
    // name can be appended directly.
    RequestGateFile(
        GameMainObject::GetInstance()->SelectingAccessPoint->GateSvrUrl + "worlds.json",
        [this](const Json& file) {
            if (!file["worlds"].IsArray()) Refuse("worlds");
            // Read into a local list, so that an exception halfway leaves worldList as it was.
            std::vector<World> fetched;
            for (const Json& world : file["worlds"].Items()) fetched.push_back(ReadWorld(world));
            worldList = std::move(fetched);
            OrderFixSort();
        },
        std::move(OnComplete), std::move(OnError));
}

// The pointers lead into worldList. A new fetch or another sort puts other worlds in their place,
// so copy the worlds to keep them longer.
std::vector<const WorldListModel::World*> WorldListModel::VisibleWorlds() const
{
    std::vector<const World*> visible;
    for (const World& world : worldList)
        if (world.IsVisible()) visible.push_back(&world);
    return visible;
}

const WorldListModel::World* WorldListModel::GetWorldInfo(std::uint32_t worldId) const
{
    const auto found = std::ranges::find(worldList, worldId, &World::WorldId);
    // Only the review restricts this search. A world that is unlisted or belongs to another region
    // is still found by its id.
    const bool hidden = AccountModel::Get().IsInReview && worldId != WorldConnection::REVIEW_WORLD_ID;
    return found == worldList.end() || hidden ? nullptr : &*found;
}

bool WorldListModel::IsAllWorldMaintenance() const
{
    // Also true if no world is visible, as all_of is for an empty range.
    return std::ranges::all_of(VisibleWorlds(), &World::IsMaintenance);
}

std::optional<WorldListModel::World> WorldListModel::GetRandomActiveWorldInfo() const
{
    // A world that is already chosen is returned even during maintenance; the conditions below
    // apply only to the random choice.
    if (const World* chosen = GameMainObject::SelectedWorld()) return *chosen;
    std::vector<const World*> open = VisibleWorlds();
    std::erase_if(open, [](const World* world) {
        return world->IsMaintenance || world->IsReviewWorld() ||
               world->WorldId == WorldConnection::PRIVATE_SVR_WORLD_ID;
    });
    // Reached during a review too: then only the review world is visible, and it has just been
    // removed.
    if (open.empty()) return std::nullopt;
    return *open[static_cast<std::size_t>(Platform::Current().random.Range(0, static_cast<int>(open.size())))];
}

std::string WorldListModel::GetWorldName(std::uint32_t worldId)
{
    return StringTableHelper::Get("DIC_WORLD_NAME_" + std::to_string(worldId));
}

// Sorts by bands: 0 for the selected world, from 100000 for known worlds with an avatar, from
// 200000 for known ones without, from 300000 for the rest. Say 1, 2 and 3 have positions 0, 1 and
// 2, 3 is selected and 2 has an avatar. A new world 4 then gives 3 (0), 2 (100001), 1 (200000), 4
// (300000).
void WorldListModel::OrderFixSort()
{
    // Must be read before the next line sets the key.
    const bool isFirst = !MyPlayerPrefs::HasKey(GetIsFirstFetchWorldListKey());
    MyPlayerPrefs::SetInt(GetIsFirstFetchWorldListKey(), 1);
    const auto selected = AccountModel::Get().SelectedWorldId();
    int unordered = 0;
    for (World& world : worldList) {
        if (!world.IsVisible()) continue;
        const std::string key = GetWorldListOrderKey(world.WorldId);
        if (selected == world.WorldId) {
            world.OrderNum = 0;
        } else if (MyPlayerPrefs::HasKey(key)) {
            world.OrderNum = MyPlayerPrefs::GetInt(key) + (world.IsExistAvatar() ? 100'000 : 200'000);
        } else {
            world.OrderNum = 300'000 + unordered;
            // Only the first sort stores positions. Worlds that appear later get no key and stay
            // in the last band, in the order of the list.
            if (isFirst) MyPlayerPrefs::SetInt(key, unordered);
            ++unordered;
        }
    }
    // Stable, so that worlds with equal numbers keep their order.
    std::ranges::stable_sort(worldList, {}, &World::OrderNum);
}

void WorldListModel::ClearFixSortInfo()
{
    for (const World& world : worldList) {
        MyPlayerPrefs::DeleteKey(GetWorldListOrderKey(world.WorldId));
        world.SetIsExistAvatar(false);
    }
    // Without this key the next OrderFixSort counts as the first and stores positions again.
    MyPlayerPrefs::DeleteKey(GetIsFirstFetchWorldListKey());
}

std::vector<worldlist_order_struct> WorldListModel::ExportWorldListOrder()
{
    OrderFixSort();
    std::vector<worldlist_order_struct> order;
    for (const World& world : worldList) {
        const std::string key = GetWorldListOrderKey(world.WorldId);
        // Worlds without a stored position, such as those added after the first fetch, are left
        // out.
        if (MyPlayerPrefs::HasKey(key))
            order.push_back({world.WorldId, static_cast<std::uint32_t>(MyPlayerPrefs::GetInt(key)), false});
    }
    return order;
}

void WorldListModel::ImportWorldListOrder(const std::vector<worldlist_order_struct>& order)
{
    // Removes the local positions and avatar marks of the listed worlds, so that they don't mix
    // with the imported ones.
    ClearFixSortInfo();
    for (const worldlist_order_struct& entry : order) {
        MyPlayerPrefs::SetInt(GetWorldListOrderKey(entry.world_id), static_cast<std::int32_t>(entry.order_num));
        World::SetIsExistAvatar(entry.world_id, entry.is_existavater);
    }
    // Counts as a first sort after the clearing, so visible worlds that the import doesn't mention
    // get positions now, except for the selected one.
    OrderFixSort();
}

} // namespace yondel
