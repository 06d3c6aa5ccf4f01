/*
 * Lists the GPS events and leads from a tapped one to its own page. Each event has two periods:
 * the view dates decide whether it is listed, the get dates which status its cell shows. The
 * detail window loads the event's page and hands it the event's row, from which the page's buttons
 * open the link, the search for the position or the hints.
 */
#include "menus/maps/gps/ui_gps_list_menu.h"

#include "core/text/date_text.h"
#include "menus/campaigns/loaded_part.h"
#include "menus/maps/gps/period.h"
#include "menus/maps/gps/ui_gps_hint_window.h"
#include "menus/maps/gps/ui_gps_window.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

#include "engine/platform/device.h"
#include "engine/platform/platform.h"

namespace yondel {

void UIGpsListCell::SetUp(Row<GpsListTableData> data)
{
    gpsData = data;
    labelTitle->SetText(std::string(data->title));
    ShowPeriod();
    StartRoutine(ShowBanner());
}

void UIGpsListCell::ShowPeriod()
{
    constexpr std::uint32_t always = 0, limited = 1;
    // Indexed by GpsPeriod, so the order has to stay Before, Now, After.
    constexpr struct {
        const char *key, *sprite;
        Color color;
    } looks[] = {{"DIC_GPS_LISTCELL_INFO_BEFORE", "icon_bp", {0.5f, 0.5f, 0.5f, 1}},
        {"DIC_GPS_LISTCELL_INFO_NOW", "formation_cellOK", {0, 1, 0, 1}},
        {"DIC_GPS_LISTCELL_INFO_AFTER", "formation_cellNG", {1, 0, 0, 1}}};

    const GpsListTableData& event = *gpsData;
    // With any other viewType the parts are hidden. The code below still fills them, but nothing
    // of it is seen.
    const bool isKnown = event.viewType == always || event.viewType == limited;
    for (UIWidget* part : std::initializer_list<UIWidget*>{labelTimeLimit.Get(), labelInfo.Get(), spriteTime.Get()})
        part->object.SetActive(isKnown);
    const bool isLimited = event.viewType == limited;
    SetTextKey(labelTimeLimit, isLimited ? "DIC_GPS_LISTCELL_TIME_LIMIT" : "DIC_GPS_LISTCELL_TIME_INFINITY",
        DateText(InstantOf(event.getStartAt)), DateText(InstantOf(event.getEndAt)));
    // An unlimited event counts as running whatever its dates say.
    const auto& look = looks[static_cast<int>(isLimited ? PeriodOf(event.getStartAt, event.getEndAt) : GpsPeriod::Now)];
    SetTextKey(labelInfo, look.key);
    labelInfo->SetEffectColor(look.color);
    spriteTime->SetSpriteName(look.sprite);
}

Routine UIGpsListCell::ShowBanner()
{
    // Removed before the wait, so that an earlier event's banner doesn't stand under the new title
    // while loading.
    UIUtility::DeleteChildren(objRootBanner);
    co_await LoadPart(objRootBanner,
        [id = gpsData->bannerId](auto& resources, auto onLoaded) { resources.LoadGpsBannerPrafab(id, onLoaded); });
}

void UIGpsListCell::OnClickMe() { WindowManager::CreateAndOpen<&UIGpsDetailInfoBase::SetUp>(gpsData); }

void UIGpsListMenu::Open()
{
    FieldWindow::Open();
    // The choice is made once per opening: an event whose view period ends meanwhile stays listed
    // until the next one.
    const auto listed = All(Master().PartialData->GpsListTable,
        [](const GpsListTableData& event) { return PeriodOf(event.viewStartAt, event.viewEndAt) == GpsPeriod::Now; });
    cellList.Fill(rootListCell, prefabListCell, listed, &UIGpsListCell::SetUp);
    emptyDisplayRoot->SetActive(listed.empty());
}

// The three handlers need the row that ShowPage hands over through Setup once the page is loaded.
void UIGpsDetailInfo::OnClickURL() { Platform::Current().device->OpenUrl(std::string(gpsData->linkUrl)); }
void UIGpsDetailInfo::OnClickGPS() { WindowManager::CreateAndOpen<&UIGpsWindow::SetUp>(gpsData); }
void UIGpsDetailInfo::OnClickHint() { WindowManager::CreateAndOpen<&UIGpsHintWindow::Setup>(gpsData); }

void UIGpsDetailInfoBase::SetUp(Row<GpsListTableData> data)
{
    titleLabel->SetText(std::string(data->title));
    // Otherwise a page still loading for an earlier event could turn up under the new title.
    loading.Stop();
    loading = StartRoutine(ShowPage(data));
}

Routine UIGpsDetailInfoBase::ShowPage(Row<GpsListTableData> data)
{
    UIUtility::DeleteChildren(rootPrefabObj);
    const auto page = co_await LoadPart(rootPrefabObj,
        [id = data->prefabId](auto& resources, auto onLoaded) { resources.LoadGpsInfoPrafab(id, onLoaded); });
    // The page may be missing or lack this component. The window then still has its title and can
    // be closed.
    if (auto* info = page ? page->Get<UIGpsDetailInfo>() : nullptr) info->Setup(data);
}

} // namespace yondel
