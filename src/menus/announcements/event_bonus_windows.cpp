/*
 * Presents a login bonus as a stamp card with a speaking character, and sums up several bonuses in
 * a list. Play checks its input and starts PlayResult, which loads the parts behind a dark screen,
 * fades in, speaks its lines through Say and closes the window. Taps and skips merely set flags
 * that Say waits for. Days count from 0 and are shown from 1; a "week" is one page, with as many
 * days as there are item cells.
 */
#include "menus/announcements/event_bonus_windows.h"

#include "characters/character_model.h"
#include "characters/menu_models/ui_model_view.h"
#include "characters/models/actions/motion_controller.h"
#include "core/object_helpers.h"
#include "core/settings/game_config.h"
#include "engine/ui/ui_typewriter.h"
#include "field/effects/effect_id.h"
#include "field/objects/field_manager.h"
#include "items/icons/ui_item_data_icon.h"
#include "masterdata/helpers/character_table_helper.h"
#include "masterdata/helpers/item_table_helper.h"
#include "menus/campaigns/loaded_part.h"
#include "menus/presents/interface_effect.h"
#include "ui/dialog/fade.h"
#include "ui/widgets.h"

namespace yondel {

namespace {

// Shows either the icon or the blank, so a cell that is filled again keeps nothing of its former
// day.
void ShowItem(const Ref<UIItemDataIcon>& icon, const Ref<SceneObject>& blank, const EventBonusItemData& day)
{
    const IYondelItemData item = ItemTableHelper::GetItemData(day.itemCode);
    UIUtility::SetActive(blank, !item);
    UIUtility::SetActive(icon, bool(item));
    if (item) icon->Show(item, {.receiveCount = day.itemCount});
}

} // namespace

void UIEventBonusItemCell::Setup(const EventBonusItemData& day, std::uint32_t today, bool showTodayStamp)
{
    ArriveNumber = day.arrivalNumber;
    SetTextKey(arrivalNumberLabel, "DIC_EVENT_BONUS_CELL_FORMAT1", ArriveNumber + 1);
    // With `today` 3, days 0 to 2 show the achieved sprite, day 3 shows the stamp if
    // `showTodayStamp` is set, and later days show neither.
    UIUtility::SetActive(achievedSprite, ArriveNumber < today);
    UIUtility::SetActive(achievementSprite, ArriveNumber == today && showTodayStamp);
    ShowItem(itemIcon, filter, day);
    // Cells are reused when the page changes, so the effect of the former day has to go first.
    pickupEffect.Release();
    if (day.isPickup && ArriveNumber >= today) PlayEffect(pickupEffect, EffectID::EventBonusPickupEffect, true);
}

void UIEventBonusItemCell::PlayEffect(EffectHandle& handle, int id, bool loops) const
{
    PlayEffectAt(handle, {.id = id, .loop = loops}, &itemIcon->object);
}

void UIEventBonusWindow::OnAppear()
{
    BlurWhileOpen();
    HideWhileOpen({WindowIndex::FieldMenu, WindowIndex::ChatWindow, WindowIndex::OthersPopupMenuWindow,
        WindowIndex::JoinEliteDungeonWindow});
}

void UIEventBonusWindow::OnDisappear()
{
    isPlay = false;
    // Stopped before the children are deleted, or a late load could still add its part to the
    // emptied root.
    decoration.Stop();
    todayEffect.Release();
    reserveEffect.Release();
    if (avatarComponent) avatarComponent->UnloadAvatar();
    UIUtility::DeleteChildren(createRoot);
}

void UIEventBonusWindow::Play(
    Row<EventBonusData> bonus, const List<EventBonusItemData>& days, std::uint32_t arrivalNumber, bool isGive)
{
    // A second call during a presentation is ignored; OnDisappear clears the flag.
    if (isPlay) return;
    const auto today = First(days, Is(&EventBonusItemData::arrivalNumber, arrivalNumber));
    if (!bonus || !today) return Close();
    if (!IsOpen()) Open();
    isPlay = true;
    // A skip left over from the last presentation would otherwise pass over all lines of this one.
    isSkip = isTabPlay = false;
    nowEventItemDatas = days;
    noArrivalNumber = arrivalNumber;
    StartRoutine(PlayResult(bonus, today, isGive));
}

Routine UIEventBonusWindow::PlayResult(Row<EventBonusData> bonus, Row<EventBonusItemData> today, bool isGive)
{
    // Play has found today's row in the list, so there is a greatest one to read.
    const std::uint32_t maxDay = Greatest(nowEventItemDatas, &EventBonusItemData::arrivalNumber)->arrivalNumber;
    // With seven cells and a last day of 13, tabs 0 and 1 are shown. With a last day of 6
    // everything fits on one page and no tab is.
    for (std::uint32_t week = 0; const auto& tab : objTabRoots)
        UIUtility::SetActive(tab, week++ <= WeekOf(maxDay) && WeekOf(maxDay) > 0);
    UIUtility::SetLabelText(titleLabel, std::string(bonus->name));
    messageLabel->SetText("");
    // If the stamp is given now, it stays hidden until Stamp shows it after the first line.
    ShowWeek(WeekOf(noArrivalNumber), !isGive);
    constexpr float longestLoad = 15; // the screen is dark meanwhile
    decoration = StartRoutine(LoadDecoration(bonus->code));
    // After the time limit the card is shown anyway, and the decoration may still arrive later.
    co_await WaitAtMost(longestLoad, [this] { return decoration.Done(); });
    co_await UpdateAvatar(today);
    co_await FadeManager::FadeInAndWait();

    if (isGive) {
        PlayEffectOn(noArrivalNumber, todayEffect, EffectID::EventBonusAnounceEffect, true);
        co_await Say(today->message1, today->motion1);
        // A skip during the first line leaves out the stamp effect and the second line.
        if (!isSkip) {
            PlayEffectOn(noArrivalNumber, todayEffect, EffectID::EventBonusGetEffect, false);
            if (auto* cell = CellOf(noArrivalNumber)) cell->Stamp();
            co_await Say(today->message2, today->motion2);
        }
        // A skip in either line ends the presentation here, without the preview of tomorrow, the
        // third line or the fade-out.
        if (isSkip) {
            co_await Seconds(0.5f);
            co_return Close();
        }
    }

    // From here on the tabs turn pages. Before this, a click on a tab counts as a tap on the
    // screen.
    isTabPlay = true;
    // With seven cells and today being day 6, tomorrow is day 7 and the card turns to page 1. On
    // the last day there is no preview.
    if (const std::uint32_t tomorrow = noArrivalNumber + 1; tomorrow <= maxDay) {
        OnClickTabs(static_cast<int>(WeekOf(tomorrow)));
        // Must follow the page change, because ShowWeek releases this effect and CellOf finds just
        // the cells on display.
        PlayEffectOn(tomorrow, reserveEffect, EffectID::EventBonusReserveEffect, true);
    }
    co_await Say(today->message3, today->motion3);
    co_await FadeManager::FadeOutAndWait();
    Close();
}

Routine UIEventBonusWindow::LoadDecoration(std::uint32_t code)
{
    co_await LoadPart(
        createRoot, [code](auto& resources, auto onLoaded) { resources.LoadEventBonusPrafab(code, onLoaded); });
}

Routine UIEventBonusWindow::UpdateAvatar(Row<EventBonusItemData> day)
{
    const auto character =
        CharacterTableHelper::GetCharacterData(day->charaCode, static_cast<std::uint32_t>(day->gender));
    if (!character || !avatarComponent || !FieldManager::GetInstance()) co_return;
    const UIAvatarModel model{.Index = 1,
        .CharacterCode = day->charaCode,
        .Avatar = {day->gender, day->face, day->eyeColor, day->hairColor, day->hairStyle, day->uniform, day->equipment1,
            day->equipment2, 0, 0, 0}};
    // Shared with the callback, which may come after the wait below has given up and this routine
    // has ended.
    const auto isBuilt = std::make_shared<bool>();
    // `equipmentHide` is a bit mask: 1 hides the left weapon, 2 the right one, 3 both.
    avatarComponent->BuildEventBonusCharacter(model,
        WhileAlive(WhileOpen(),
            [this, character, isBuilt](Transform& root) {
                if (UIModelView* view = avatarComponent->View()) view->UsePostEffect(false);
                PlaceModel(*avatarComponent, root, OrEmpty(character->personData), character->radiusPhysique);
                // Added to the position that PlaceModel has set, so it has to come after it.
                root.SetLocalPosition(root.LocalPosition() + Vec3(avaterViewPosition));
                *isBuilt = true;
            }),
        {.isHideWeponLeft = (day->equipmentHide & 1) != 0, .isHideWeponRight = (day->equipmentHide & 2) != 0});
    constexpr float longestLoad = 10;
    co_await WaitAtMost(longestLoad, [isBuilt] { return *isBuilt; });
}

Routine UIEventBonusWindow::Say(std::string_view message, std::uint32_t motionId)
{
    motion.Stop();
    motion = StartRoutine(MoveThenIdle(motionId));
    messageLabel->SetText(std::string(message));
    messageLabel->object.Need<UITypewriter>().ResetToBeginning();
    // A tap made before this line began must not dismiss it. `isSkip` is kept, so a skip also
    // passes the lines that follow.
    isTap = false;
    co_await Until([this] { return isTap || isSkip; });
}

Routine UIEventBonusWindow::MoveThenIdle(std::uint32_t motionId)
{
    if (!avatarComponent || !avatarComponent->BuildedAvatarModel()) co_return;
    const Ref<MotionController> motions = avatarComponent->BuildedAvatarModel()->MotionController;
    const auto id = static_cast<MOTION_ID>(motionId);
    if (motions && id != F_IDLE && motions->RequestRegisterMotion(id)) {
        motions->RequestMotion(id);
        // Gives the motion time to start; otherwise the check below could take it for finished
        // already.
        co_await Seconds(0.1f);
        // Also ends if the controller is gone, which is why it is checked again before idling.
        co_await Until([=] { return !motions || !motions->IsNowPlayingMotion(id); });
    }
    if (motions && !motions->IsNowPlayingMotion(F_IDLE)) motions->RequestMotion(F_IDLE);
}

void UIEventBonusWindow::OnClickTabs(int week)
{
    if (!isTabPlay) return OnScreenTapped();
    if (static_cast<std::uint32_t>(week) == nowWeek) return;
    for (const auto& tween : tweenTabStarts) {
        tween->ResetToBeginning();
        tween->PlayForward();
    }
    ShowWeek(static_cast<std::uint32_t>(week), true);
}

void UIEventBonusWindow::ShowWeek(std::uint32_t week, bool showTodayStamp)
{
    nowWeek = week;
    // Both effects sit on cells that are about to show other days.
    todayEffect.Release();
    reserveEffect.Release();
    for (std::uint32_t tab = 0; const auto& mark : objTabMarks) UIUtility::SetActive(mark, tab++ == week);
    // Uses the position in the list as the day, so the list must be ordered from day 0 without
    // gaps. With seven cells and ten days, page 1 shows days 7 to 9 in three cells and hides the
    // other four.
    for (std::size_t day = week * itemCells.size(); const auto& cell : itemCells) {
        cell->object.SetActive(day < nowEventItemDatas.size());
        if (day < nowEventItemDatas.size()) cell->Setup(nowEventItemDatas[day], noArrivalNumber, showTodayStamp);
        ++day;
    }
}

std::uint32_t UIEventBonusWindow::WeekOf(std::uint32_t day) const
{
    // The lower bound of 1 avoids a division by zero if no cells are set up.
    return day / std::max(1u, static_cast<std::uint32_t>(itemCells.size()));
}

UIEventBonusItemCell* UIEventBonusWindow::CellOf(std::uint32_t day) const
{
    // Hidden cells keep the number of a former page, so they are left out. A day on another page
    // gives null.
    for (const auto& cell : itemCells)
        if (cell->object.Active() && cell->ArriveNumber == day) return cell.Get();
    return nullptr;
}

void UIEventBonusWindow::PlayEffectOn(std::uint32_t day, EffectHandle& handle, int id, bool loops)
{
    if (const auto* cell = CellOf(day)) cell->PlayEffect(handle, id, loops);
}

void UIGotEventBonusItemCell::Setup(const EventBonusItemData& day, bool isNew)
{
    ShowItem(itemIcon, blankIcon, day);
    UIUtility::SetActive(newIcon, isNew);
    arrivelNumberLabel->SetText(Format("{0}day", day.arrivalNumber + 1));
}

void UIGotEventBonusInfoPart::Setup(const EventBonusDataStruct& bonus)
{
    titleLabel->SetText(std::string(bonus.eventBonusData->name));
    const std::uint32_t today = bonus.nowArrivalNumber;
    cells.Fill(contentsTable, itemCell, All(bonus.eventItemDataList, UpTo(&EventBonusItemData::arrivalNumber, today)),
        [today](UIGotEventBonusItemCell& cell, auto day) { cell.Setup(*day, day->arrivalNumber == today); });
}

void UIGotEventBonusWindow::Setup(std::vector<EventBonusDataStruct> bonuses)
{
    // The parts read the bonus row without a check, so bonuses lacking a row or days are removed
    // first.
    std::erase_if(bonuses, [](const auto& bonus) { return !bonus.eventBonusData || bonus.eventItemDataList.empty(); });
    parts.Fill(table, infoPart, bonuses, &UIGotEventBonusInfoPart::Setup);
    toggle->SetValue(false, false);
}

void UIGotEventBonusWindow::OnClick()
{
    // Closing with the toggle set turns the summary off for later logins; nothing here turns it on
    // again.
    if (toggle->Value()) Config::GetGameConfig().IsShowGotAllEventBonus = false;
    Close();
}

} // namespace yondel
