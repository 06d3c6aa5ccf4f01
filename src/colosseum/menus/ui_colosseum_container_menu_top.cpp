/*
 * Fills the head of the menu from a single choice, the season that UpdateSeasonDate stores;
 * labels, event text and map are all drawn from it. Two timers count down to the next change of
 * the season and of the duels' hours, and both raise OnPhaseOver, upon which the owner is expected
 * to call UpdateSeasonDate again. The campaign band is set up last, since its visibility depends
 * on the season and the opening hours.
 */
#include "colosseum/menus/ui_colosseum_container_menu_top.h"

#include "colosseum/battle/ui_colosseum_map_info_window.h"
#include "colosseum/colosseum_manager.h"
#include "colosseum/menus/ui_colosseum_menu.h"
#include "masterdata/helpers/duel_table_helper.h"
#include "menus/campaigns/ui_campaign_band.h"
#include "resources/resources_manager.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

namespace yondel {

using UIUtility::SetActive;
using UIUtility::SetLabelText;

namespace {

using Seasons = NewDuelSeasonTableHelper;

std::string TextOr(std::string_view text, std::string_view key)
{
    return text.empty() ? TextOf(key) : std::string(text);
}

// The table holds Japan time, while the label shows the player's local time: an end at 12:00 in
// Japan reads 3:00 for a player on UTC.
std::string PeriodOf(const NewDuelSeasonData& season)
{
    const Calendar start(Seasons::StartOf(season), Zone::Local);
    const Calendar end(
        UnixTime::ConvertJapanTime({season.endYear, season.endMonth, season.endDay, season.endHour}), Zone::Local);
    return TextOf("DIC_COLOSSEUMMENU_OPEN_TIME_FORMAT", start.month, start.day, start.hour, start.minute, end.month,
        end.day, end.hour, end.minute);
}

} // namespace

UIColosseumContainerMenuTop::UIColosseumContainerMenuTop() = default;

void UIColosseumContainerMenuTop::UpdateSeasonDate(ColosseumMenuType menuType)
{
    const DateTime now = GameTime::DateTimeNow();
    const auto type = ColosseumManager::ConvertColosseumType(menuType);
    const auto running = Seasons::GetNowSeason(now, type);
    season = running ? running : Seasons::GetBeforeSeason(now, type);
    UpdateSeasonLabels(now, type, bool(running));
    ShowEvent(IsEventKind(menuType));
    ShowMap();

    campaignBand->ActivateAndSetUp(IsDuelKind(menuType) ? CampaignType::Duel : CampaignType::Colosseum);
    // The band's own active state tells whether there is a campaign. It must be read here, before
    // the last line of this method may hide the band.
    const bool hasCampaign = campaignBand->object.ActiveSelf();
    isCampaign = hasCampaign && (IsDuelKind(menuType) || IsColosseumKind(menuType));
    SetActive(openCloseInfoBox, running && IsDuelKind(menuType));
    // Only duels have opening hours; the other kinds count as open, and ShowOpenHours isn't called
    // for them.
    const bool isOpen = !IsDuelKind(menuType) || ShowOpenHours(now, type, hasCampaign);
    SetActive(campaignBand, hasCampaign && running && isOpen);
}

void UIColosseumContainerMenuTop::CountDown(PhaseTimer& timer, const Ref<UILabel>& label, DateTime end)
{
    const TimeSpan left = end - GameTime::DateTimeNow();
    SetLabelText(label, UIColosseumMenu::GetTimeString(left));
    timer.Stop();
    // A moment that has already passed starts no timer. Otherwise OnPhaseOver could fire at once,
    // refresh the menu and come back here over and over.
    if (left > TimeSpan{})
        timer.Start(
            *this, label, GameTime(UnixTime::Convert(end)), &UIColosseumMenu::GetTimeString, [this] { OnPhaseOver(); });
}

void UIColosseumContainerMenuTop::UpdateSeasonLabels(DateTime now, enum_colosseum_type::type type, bool isOpenSeason)
{
    SetActive(seasonOnSprite, isOpenSeason);
    SetActive(seasonOffSprite, !isOpenSeason);
    const auto counted = isOpenSeason ? season : Seasons::GetNextSeason(now, type);
    SetActive(seasonLabel, bool(counted));
    SetActive(seasonendLabel, bool(counted));
    // Without a next season the old countdown must be stopped, or it would go on writing to the
    // hidden label.
    if (!counted) return seasonTimer.Stop();
    SetTextKey(seasonLabel, isOpenSeason ? "DIC_COLOSSEUMMENU_UNTIL_SEASONEND" : "DIC_COLOSSEUMMENU_UNTIL_SEASONSTART");
    CountDown(seasonTimer, seasonendLabel, isOpenSeason ? Seasons::EndOf(*counted) : Seasons::StartOf(*counted));
}

void UIColosseumContainerMenuTop::ShowEvent(bool isEvent)
{
    SetActive(eventRoot, isEvent);
    const NewDuelSeasonData& shown = OrEmpty(season);
    SetLabelText(eventNameLabel, TextOr(shown.eventNameText, "DIC_COLOSSEUM_EVENT_NAME"));
    SetLabelText(eventInSessionLabel, TextOr(shown.eventInSessionText, "DIC_COLOSSEUM_EVENT_IN_SESSION"));
    SetLabelText(openTimeLabel, season ? PeriodOf(shown) : "");
    SetLabelText(regulationLabel, std::string(shown.regulationText));
    if (isEvent) eventRegulationScrollView->ResetPosition();
}

Row<ColosseumMapData> UIColosseumContainerMenuTop::MapData() const
{
    return season ? Find(Master().PartialData->ColosseumMapTable, season->battleMapCode) : nullptr;
}

void UIColosseumContainerMenuTop::ShowMap()
{
    const auto map = MapData();
    SetActive(mapBtnRootObj, bool(map));
    UIUtility::DeleteChildren(mapBtnTemplateRootObj);
    if (!map) return;
    SetLabelText(mapBtnMapNameLabel, std::string(map->mapName));
    ResourcesManager::GetInstance().LoadColosseumMapBannerPrafab(
        map->prefabNo, WhileAlive(*this, [this, map](const std::shared_ptr<const ObjectTemplate>& banner) {
            // The season may have changed during loading, so a banner for another map is dropped.
            if (!banner || map != MapData()) return;
            // Cleared once more because two refreshes can request the same map before the first
            // banner arrives; both pass the check above and would pile up.
            UIUtility::DeleteChildren(mapBtnTemplateRootObj);
            UIUtility::Instantiate(mapBtnTemplateRootObj, Template<SceneObject>(banner));
        }));
}

bool UIColosseumContainerMenuTop::ShowOpenHours(DateTime now, enum_colosseum_type::type type, bool hasCampaign)
{
    const DuelHours hours = DuelHours::At(now, type);
    CountDown(hoursTimer, openCloseLabel, hours.until);
    // While the duels are open, a campaign takes the place of this label.
    SetActive(duelOpenLabel, hours.isOpen && !hasCampaign);
    SetActive(duelCloseLabel, !hours.isOpen);
    // These two name the coming change, not the present state: openLabel shows while the duels are
    // closed.
    SetActive(openLabel, !hours.isOpen);
    SetActive(closeLabel, hours.isOpen);
    return hours.isOpen;
}

bool UIColosseumContainerMenuTop::IsCampaignTimeLimitOver() { return isCampaign && campaignBand->RefusesRequest(); }

void UIColosseumContainerMenuTop::OnClickMapButton()
{
    WindowManager::CreateAndOpen<&UIColosseumMapInfoWindow::SetUp>(MapData());
}

} // namespace yondel
