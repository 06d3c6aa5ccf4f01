/*
 * Pages through the raids that the server reports and offers a warp to the one in view. Setup
 * clears the old state, hides the contents and sends the request; OnFeed stores the answer and
 * shows the first entry, or closes the window if there is none. The arrows go through Turn, which
 * moves viewIndex and has ShowEntry rebuild the page, including the countdown and the warp target
 * that OnClickWarp uses.
 */
#include "modes/raids/field/ui_raid_battle_feed_window.h"

#include "field/objects/field_manager.h"
#include "masterdata/helpers/world_table_helper.h"
#include "menus/maps/warp/ui_yondel_warp_window.h"
#include "menus/maps/warp/warp_point_model.h"
#include "modes/raids/raid_widgets.h"
#include "net/messages.h"
#include "ui/widgets.h"
#include "yondel/facilities/yondel_facility_install_model.h"

namespace yondel {

namespace {

using UIUtility::SetActive;

/// The raid's own warp point, or else the nearest one in its area that the player has opened.
std::optional<std::uint32_t> WarpPointFor(const RaidLotteryPosition& position)
{
    // Secret raids get no warp point, and neither does a position without one. The player also
    // needs a Yondel and its warp facility.
    if (position.warpCode == 0 || position.secretType != 0 || !FieldManager::HasYondel() ||
        !YondelFacilityInstallModel::Get().IsWarpFacility())
        return std::nullopt;
    WarpPointModel& points = WarpPointModel::Get();
    if (points.IsActiveWarpPoint(position.warpCode)) return position.warpCode;
    for (const Row<WarpPointData> point : points.PointsNearestTo(position.warpCode))
        if (point->worldAreaCode == position.areaCode && points.IsActiveWarpPoint(point->id)) return point->id;
    return std::nullopt;
}

std::uint64_t FirstTicket(const std::vector<raid_feed_information_struct>& entries)
{
    for (const auto& entry : entries)
        if (const auto raid = DatabaseAsset::GetInstance().GetRaidData(entry.code);
            raid->counterType == enum_raid_join_counter_type::ticket)
            return raid->ticketCode;
    // No raid in the feed costs a ticket.
    return 0;
}

} // namespace

void UIRaidBattleFeedWindow::Setup()
{
    feed = {};
    postIndex.reset();
    timeLeft.Stop();
    SetActive(objRoot, false);
    joinCounts->Show();
    Sender().Send(C2A_request_raid_feed_information{});
}

void UIRaidBattleFeedWindow::OnFeed(const A2C_notify_raid_feed_information& notice)
{
    if (notice.raidinformation.empty()) return Close();
    feed = notice;
    // Keeps one flag for each raid, because ShowEntry uses the same index for both lists. Missing
    // flags count as joinable: 3 raids with 2 flags get a third of 1.
    feed.canjoin.resize(feed.raidinformation.size(), 1);
    viewIndex = 0;
    SetActive(objRoot, true);
    SetActive(objArrowRoot, feed.raidinformation.size() > 1);
    joinCounts->Show(FirstTicket(feed.raidinformation));
    ShowEntry();
}

void UIRaidBattleFeedWindow::Turn(std::size_t steps)
{
    // Also prevents a modulo by zero. The left arrow passes size - 1, which wraps around for an
    // empty feed.
    if (feed.raidinformation.empty()) return;
    // Stepping back is stepping forward by size - 1: with 4 raids, index 0 goes to (0 + 3) % 4 =
    // 3.
    viewIndex = (viewIndex + steps) % feed.raidinformation.size();
    ShowEntry();
}

void UIRaidBattleFeedWindow::ShowEntry()
{
    const raid_feed_information_struct& entry = feed.raidinformation[viewIndex];
    const auto position = DatabaseAsset::GetInstance().GetRaidLotteryPositionData(entry.position_code);
    const auto raid = DatabaseAsset::GetInstance().GetRaidData(entry.code);
    const auto area = WorldAreaTableHelper::Get(position->areaCode);
    const bool isSecret = position->secretType != 0;
    SetActive(objRaidIcon, !isSecret);
    SetActive(objSecretIcon, isSecret);
    SetActive(objJoinedIcon, feed.canjoin[viewIndex] == 0);
    RaidLook::ShowPortrait(raidIcon, raid->fieldNpcCode);
    labelRaidName->SetText(isSecret ? TextOf("DIC_RAID_BATTLE_FEED_WINDOW_SECRET_NAME") : std::string(raid->name));
    labelMapName->SetText(
        area && isSecret ? TextOf("DIC_RAID_BATTLE_FEED_WINDOW_SECRET_MAP") : std::string(OrEmpty(area).name));

    // OnUpdate keeps the countdown running, so the previous entry's must end before the label gets
    // a fixed text.
    timeLeft.Stop();
    if (entry.phase == enum_raid_phase_status::battle)
        timeLeft.Start(labelActiveRaidTime, GameTime(entry.phase_next_at), RaidLook::TimeLeft());
    else
        SetTextKey(labelActiveRaidTime, "DIC_RAID_BATTLE_FEED_WINDOW_APPEARANCE_TIME");

    // Set anew for each entry, so the button can't lead to the previous raid's warp point.
    postIndex = area ? WarpPointFor(*position) : std::nullopt;
    btnWarp->SetEnabled(postIndex.has_value());
}

void UIRaidBattleFeedWindow::OnClickWarp()
{
    if (postIndex) UIYondelWarpWindow::OpenYondelWarpWindow(*postIndex, UIYondelWarpWindow::eTitleType::Auto);
}

} // namespace yondel
