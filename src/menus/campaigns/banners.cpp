/*
 * Builds a cell for each event row that runs now, then turns through the cells by time or by a
 * tap. Setup stores the number of expected cells in stillLoading, every MakeCell leads to an
 * Adopt, and the last Adopt sorts the list and slides in the first cell. Until then updates, turns
 * and taps do nothing. The fold state is kept in isOpen, so a cell that arrives late still takes
 * it over. Two smaller banners open the warp window for a special weather and the window of
 * rewards.
 */
#include "menus/campaigns/banners.h"

#include "core/game_time.h"
#include "masterdata/dates.h"
#include "menus/campaigns/banner_errands.h"
#include "menus/maps/warp/ui_yondel_warp_window.h"
#include "menus/presents/contents_reward_windows.h"
#include "player/user_flag_model.h"
#include "story/ui_drama.h"
#include "ui/widgets.h"

namespace yondel {

namespace {

constexpr float slideSeconds = 0.3f;

DateTime At(std::uint32_t year, std::uint32_t month, std::uint32_t day, std::uint32_t hour, std::uint32_t minute)
{
    return InstantOf(Calendar(int(year), int(month), int(day), int(hour), int(minute)));
}

// Both ends of the period count as running. A flagCategory of 0 asks for no flag. Otherwise
// flagIndex picks the value and flagBit is cut down to a bit within its 64: 65 % 64 = 1, the
// second bit.
bool IsRunning(const EventBannerTableData& row)
{
    const DateTime now = GameTime::DateNow();
    return now >= At(row.startYear, row.startMonth, row.startDay, row.startHour, row.startMinite) &&
           now <= At(row.endYear, row.endMonth, row.endDay, row.endHour, row.endMinite) &&
           (row.flagCategory == 0 ||
               UserFlagModel::GetCategory(row.flagCategory).GetFlag(row.flagIndex, row.flagBit % 64));
}

} // namespace

void UIBannerCell::OnCreate()
{
    // The background shrinks to the left when the banner folds, unless it is the banner's own sprite.
    if (bgSprite && &bgSprite->object != &object) bgSprite->SetPivot(Pivot::Left);
}

void UIBannerCell::Slide(bool comesIn)
{
    // A call during a slide is dropped, not queued, so a caller that must not lose its slide has
    // to ask IsMoving first.
    if (IsMoving()) return;
    // An inactive object takes its final place at once, without a routine.
    if (!object.Active()) return Place(comesIn ? 0 : -1);
    // Both directions lower the position, from 1 to 0 and from 0 to -1, so the old banner leaves
    // ahead of the one that follows it.
    moving = StartRoutine(comesIn ? Sliding(1, 0) : Sliding(0, -1));
}

Routine UIBannerCell::Sliding(float from, float to)
{
    for (float part = 0; part < 1; part += Scene::Current().time.delta / slideSeconds) {
        Place(from + (to - from) * part);
        co_await NextFrame();
    }
    // The loop ends as soon as part reaches 1, without placing the cell there. This call sets the
    // exact end; without it the cell would stay slightly off and half faded.
    Place(to);
}

void UIBannerCell::Place(float away)
{
    // The distance depends on the fold state and the alpha on the distance alone: with openedMoveX
    // 425, an away of -0.5 gives x = -212.5 and alpha 0.5.
    transform.SetLocalPosition({away * (nowState ? openedMoveX : closedMoveX), 0, 0});
    TweenAlpha::Begin(object, 0, 1 - std::abs(away));
}

void UIBannerCell::SetBannerState(bool open, bool immediate)
{
    // A new cell counts as open, so opening it again changes nothing and only a real change
    // touches the widgets.
    if (std::exchange(nowState, open) == open) return;
    UIUtility::SetActiveObjects(widgetHideList, open);
    if (bgSprite) TweenWidth::Begin(bgSprite->object, immediate ? 0 : slideSeconds, open ? openedMoveX : closedMoveX);
}

void UIBannerCell::SetColor(const Color& color)
{
    // Objects that carry a UILabel are passed over, so texts keep their own colour.
    UIUtility::ExecuteActionRecursively(transform, [&](Transform& part) {
        if (auto* widget = part.object.Get<UIWidget>(); widget && !part.object.Get<UILabel>()) widget->SetColor(color);
    });
}

std::vector<Row<EventBannerTableData>> UIBannerManager::InSessionEvents(
    const std::vector<EventBannerType>& eventTypes, std::uint32_t groupId)
{
    return All(Master().EventBannerTable, [&](const EventBannerTableData& row) {
        return (groupId == 0 || row.groupId == groupId) &&
               (eventTypes.empty() || std::ranges::count(eventTypes, row.eventType) > 0) && IsRunning(row);
    });
}

void UIBannerManager::Setup(UIActiveFeedList& feedList, std::uint32_t groupId)
{
    UIActiveFeedBannerBase::Setup(feedList);
    UIUtility::SetActive(objArrowR, false);
    const bool hasYondel =
        UserFlagModel::GetCategory(UserFlagKey::CategorySnario).GetValue(UserFlagKey::IndexFieldYondelStatus) != 0;
    const auto banners = InSessionEvents({}, groupId);
    if (!hasYondel || banners.empty()) return UIUtility::DeleteObject(&object);
    // The full count must stand before the first MakeCell, because the two layouts held in fields
    // reach Adopt at once. Counted up one by one, it would be back at 0 after the first of them
    // and the list would start too early.
    stillLoading = banners.size();
    EntryOpenAnimation();
    for (const auto banner : banners) MakeCell(banner);
}

void UIBannerManager::MakeCell(Row<EventBannerTableData> banner)
{
    if (banner->eventType == EventBannerType::ImportantInfo)
        return Adopt(banner, UIUtility::Instantiate(objBannerRoot, importantInfoBannger));
    if (banner->eventType == EventBannerType::BrackenwardLive)
        return Adopt(banner, UIUtility::Instantiate(objBannerRoot, liveBanner));
    // A layout that did not load is passed on as null, so that Adopt still counts it; otherwise
    // the other banners would wait for it for good.
    ResourcesManager::GetInstance().LoadBannerPrafab(
        static_cast<std::int64_t>(banner->bannerId), WhileAlive(*this, [this, banner](const auto& loaded) {
            Adopt(banner, loaded ? UIUtility::Instantiate(objBannerRoot, Template<SceneObject>(loaded)) : nullptr);
        }));
}

void UIBannerManager::Adopt(Row<EventBannerTableData> banner, SceneObject* made)
{
    if (made) {
        UIBannerCell& cell = made->Need<UIBannerCell>();
        made->SetActive(true);
        // The cell waits out of sight until PlayStart brings it in.
        cell.Hide();
        cell.SetBannerState(isOpen, true);
        viewList.push_back({banner, &cell});
    }
    if (--stillLoading > 0) return;
    if (viewList.empty()) return UIUtility::DeleteObject(&object);
    // Cells arrive in the order in which they load. Priorities 1, 5, 5 become 5, 5, 1, and equal
    // ones keep their order of arrival.
    std::ranges::stable_sort(viewList, std::greater(), [](const ViewData& view) { return view.Data->priority; });
    viewList.front().Cell->PlayStart();
    UIUtility::SetActive(objArrowR, viewList.size() > 1);
}

void UIBannerManager::OnUpdate()
{
    if (stillLoading > 0 || viewList.empty()) return;
    viewTimer += Scene::Current().time.delta;
    // The timer is cleared by ChangeView, and only once the current cell stands still, so a turn
    // that comes too early is tried again in the next frame.
    if (viewTimer >= viewList[viewIndex].Cell->ViewTime) ChangeView();
}

/// Turns to the next banner whose event still runs; without one, destroys this object.
void UIBannerManager::ChangeView()
{
    if (stillLoading > 0 || viewList.empty() || viewList[viewIndex].Cell->IsMoving()) return;
    viewTimer = 0;
    const std::size_t before = viewIndex;
    // Goes round at most once: from index 2 of 3 it tries 0, then 1, and stops at 2 again.
    do viewIndex = (viewIndex + 1) % viewList.size();
    while (viewIndex != before && !IsRunning(*viewList[viewIndex].Data));
    // Reached with an ended event only if the search came back to its start, so no banner is left
    // to show.
    if (!IsRunning(*viewList[viewIndex].Data)) return UIUtility::DeleteObject(&object);
    if (viewIndex == before) return;
    viewList[before].Cell->PlayEnd();
    viewList[viewIndex].Cell->PlayStart();
}

void UIBannerManager::OnClickBanner()
{
    if (stillLoading == 0 && !viewList.empty()) BannerErrands::Follow(*viewList[viewIndex].Data);
}

void UIBannerManager::SetStateWithoutAnimation(eFeedOpenState state)
{
    UIActiveFeedBannerBase::SetStateWithoutAnimation(state);
    FoldCells(state, true);
}

void UIBannerManager::SetStateWithAnimation(eFeedOpenState state)
{
    UIActiveFeedBannerBase::SetStateWithAnimation(state);
    FoldCells(state, false);
}

void UIBannerManager::FoldCells(eFeedOpenState state, bool immediate)
{
    // The middle state leaves the cells and isOpen as they were.
    if (state == eFeedOpenState::Middle) return;
    isOpen = state == eFeedOpenState::Open;
    for (const ViewData& view : viewList) view.Cell->SetBannerState(isOpen, immediate);
}

void UIBannerSpecialWeather::OnUpdate()
{
    if ((timer += Scene::Current().time.delta) < updateInterval) return;
    timer = 0;
    object.SetActive(IsInPeriod());
}

bool UIBannerSpecialWeather::IsInPeriod()
{
    // The time is read once, so that all rows are compared with the same instant; both ends of a
    // period belong to it.
    return Any(
        Master().PartialData->SpecialWeatherTable, [now = GameTime::DateTimeNow()](const SpecialWeatherData& weather) {
            return InstantOf(weather.startTime) <= now && now <= InstantOf(weather.endTime);
        });
}

void UIBannerSpecialWeather::OnClickBanner()
{
    if (UIDrama::IsDramaMode()) return;
    BannerErrands::StopPlayer();
    UIYondelWarpWindow::OpenYondelWarpWindow(
        GameSettingRows::Read_Num<std::uint32_t>("BANNER__SPECIALWEATHER_WARP_ID", 0, "0"));
}

void UIBannerContentsReward::OnClickBanner() { WindowManager::CreateAndOpen<&UIContentsRewardWindow::SetUp>(); }

} // namespace yondel
