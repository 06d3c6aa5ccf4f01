/*
 * Shows a character's anima board page by page and carries out what the player decides about its
 * nodes. A click on a node opens a dialog and gives it a callback, which leads to Enhance both for
 * opening a node and for changing one. Enhance saves the old values, sends the request, brings the
 * shared character up to date, plays the opening on the right page and then shows the gains. Setup
 * has to collect the nodes of the template before ChangePage can fill them, and the same node
 * objects serve every page.
 */
#include "items/anima_accessories/enhancement/ui_anima_enhance_window.h"

#include "battle/formations/battle_power_notification_model.h"
#include "characters/character_inventory_info.h"
#include "core/object_helpers.h"
#include "field/effects/effect_controller.h"
#include "field/effects/effect_id.h"
#include "field/effects/effect_root_controller.h"
#include "items/anima_accessories/enhancement/anima_enhance_model.h"
#include "items/anima_accessories/enhancement/checkpoint_dialogs.h"
#include "items/anima_accessories/enhancement/value_windows.h"
#include "items/equipment/board/board_parts.h"
#include "items/icons/ui_item_data_icon.h"
#include "items/spending/awaited_change.h"
#include "masterdata/helpers/equipment_table_helper.h"
#include "masterdata/helpers/skill_table_helper.h"
#include "protocol/items.h"
#include "ui/dialog/notices.h"
#include "ui/widgets.h"
#include "ui/window/temporarily_hide.h"
#include "ui/window/waiting.h"
#include "ui/window/window_manager.h"

namespace yondel {

using Window = UIAnimaEnhanceWindow;
using UIUtility::SetActive;

namespace {

// A closed node has no effect, so 0 is looked up for it.
Row<PassiveSkillData> ChosenAt(const CharacterInventoryInfo& character, std::uint32_t checkpointCode)
{
    return PassiveSkillTableHelper::GetPassiveSkillData(
        AnimaEnhanceModel::EffectAt(character, checkpointCode).value_or(0));
}

} // namespace

void UIAnimaEnhanceCheckPoint::Setup(
    const CharacterInventoryInfo& character, const AnimaEnhanceData& data, std::function<void()> onClick)
{
    const bool isLarge = data.checkpointType == CheckPointType::Large;
    const auto shownEffect = isLarge ? ChosenAt(character, data.checkpointCode) : nullptr;
    OnClickEvent = std::move(onClick);
    SetActive(SmallRoot, !isLarge);
    SetActive(LargeRoot, isLarge);
    // Both kinds of marks are switched on or off at each call, since the node may still show the
    // state of another page.
    UIUtility::SetActiveObjects(nextMarks, AnimaEnhanceModel::IsNext(character, data.checkpointCode));
    UIUtility::SetActiveObjects(openedMarks, AnimaEnhanceModel::EffectAt(character, data.checkpointCode).has_value());
    SetActive(skillIcon, bool(shownEffect));
    if (shownEffect) skillIcon->Set(OrEmpty(shownEffect->icon));
    // The number gives way only to an icon. A closed large node 10 shows "10", and a small node
    // keeps its number even when open.
    numberLabel->SetText(shownEffect ? "" : std::to_string(data.checkpointCode));
}

Routine UIAnimaEnhanceCheckPoint::PlayOpening()
{
    // The tween is rewound because this node object may have played it before, for this or another
    // page.
    openTween->ResetToBeginning();
    openTween->PlayForward();
    co_await Seconds(openTween->duration);
}

Transform& UIAnimaEnhanceCheckPoint::Center() const { return openTween->transform; }

void Window::OnAppear()
{
    HideWhileOpen({WindowIndex::GameMenu, {WindowIndex::FieldMenu, FieldMenuTemporarilyHideInfo::HideFieldUIElements},
        {WindowIndex::FieldMenu, FieldMenuTemporarilyHideInfo::ForceCloseFieldMenuBar}});
    zoomsOverButtons = true;
    BeginPanAndZoom(WhileOpen(), Vec3(0));
}

void Window::Setup(const Shared<CharacterInventoryInfo>& character)
{
    CharaInventoryInfo = character;
    checkPoints.clear();
    // The nodes are collected before the first page is chosen, because PageSize() is limited by
    // how many there are.
    for (auto* checkPoint : checkPointRoot->Below<UIAnimaEnhanceCheckPoint>(true)) checkPoints.emplace_back(checkPoint);
    itemDataIcon->Show(character->Data());
    nameLabel->SetText(std::string(OrEmpty(character->Data()).name));
    // Starts at the page of the next node to open. With 10 nodes a page, 9 opened ones give page 0
    // and 10 give page 1. When a board of 30 is complete, 30 / 10 gives 3, which ChangePage lowers
    // to the last page, 2.
    ChangePage(static_cast<int>(character->OpenedCheckPointsDic.size()) / PageSize());
}

masterdata::Table<std::uint32_t, AnimaEnhanceData> Window::CheckPointDataDic() const
{
    return AnimaEnhanceTableHelper::GetAnimaEnhanceDataDic(OrEmpty(CharaInventoryInfo->Data()).animaEnhanceCode);
}

void Window::ChangePage(int page)
{
    const auto board = CheckPointDataDic();
    const int pageAmount = static_cast<int>(board.size()) / PageSize(); // an incomplete last page isn't shown
    // With no full page the upper limit is -1, and the outer max turns that into 0. std::clamp
    // wouldn't do, as it requires that the lower bound isn't above the upper one.
    CurrentPageIndex = std::max(std::min(page, pageAmount - 1), 0);
    for (int place = 0; const auto& checkPoint : checkPoints) {
        const bool isOnPage = pageAmount > 0 && place < PageSize();
        // Checkpoint codes start at 1 and run on across the pages, so place is raised before it is
        // added: the first node of page 1 with 10 a page is 1 * 10 + 1 = 11. isOnPage has to be
        // worked out earlier, while place still counts from 0.
        const auto code = static_cast<std::uint32_t>(CurrentPageIndex * PageSize() + ++place);
        const Row<AnimaEnhanceData> data = isOnPage ? Find(board, code) : nullptr;
        SetActive(checkPoint, bool(data));
        if (data) checkPoint->Setup(*CharaInventoryInfo, *data, [this, data] { OnClickCheckPoint(*data); });
    }
    SetActive(stageSelector, pageAmount > 1);
    SetActive(leftArrow, CurrentPageIndex > 0);
    SetActive(rightArrow, CurrentPageIndex < pageAmount - 1);
    SetTextKey(pageTitleLabel, "DIC_ANIMAENHANCE_PAGE_TILTE", CurrentPageIndex + 1);
    // Counts the whole board, not just this page.
    SetTextKey(
        progressLabel, "DIC_CMN_FRACTION_FORMAT2", CharaInventoryInfo->OpenedCheckPointsDic.size(), board.size());
}

void Window::OnClickCheckPoint(const AnimaEnhanceData& data)
{
    const std::uint32_t code = data.checkpointCode;
    const bool isLarge = data.checkpointType == CheckPointType::Large;
    CheckPointChoice choice{CharaInventoryInfo, data};
    if (!AnimaEnhanceModel::EffectAt(*CharaInventoryInfo, code)) {
        choice.onChosen = WhileAlive(WhileOpen(), [this, code](std::uint32_t effect) {
            // The request names only the character and the effect. The node's code goes to Enhance
            // alone, which uses it to see whether this node has changed.
            StartRoutine(Enhance<A2C_response_anima_enhance_open_checkpoint>(
                C2A_request_anima_enhance_open_checkpoint{CharaInventoryInfo->Serial, effect}, code));
        });
        // The large window is handled through its base class, whose Setup serves both sizes.
        WindowManager::CreateAndOpen<UIAnimaEnhanceSmallConfirmWindow>(
            isLarge ? WindowIndex::AnimaEnhanceLargeConfirmWindow : WindowIndex::AnimaEnhanceSmallConfirmWindow,
            [choice](auto& window) { window.Setup(choice); });
    } else if (isLarge && (choice.current = ChosenAt(*CharaInventoryInfo, code))) {
        // Reached only for an open large node whose effect has a row. The condition has also
        // stored that row in choice.current, which the info window dereferences. A click on an
        // open small node does nothing.
        choice.onChosen = WhileAlive(WhileOpen(), std::bind_front(&This::RequestChangeCheckPointSkill, this, code));
        WindowManager::CreateAndOpen<&UIAnimaEnhanceCheckPointInfoWindow::Setup>(choice);
    }
}

void Window::RequestChangeCheckPointSkill(std::uint32_t checkpointCode, std::uint32_t newCode)
{
    // The rule looks at the effect that would be given up, not at the new one.
    if (!AnimaEnhanceModel::CanChangeCheckPointSkill(
            *CharaInventoryInfo, OrEmpty(ChosenAt(*CharaInventoryInfo, checkpointCode))))
        return Tell("DIC_ANIMAENHANCE_CHANGE_AWAKENING_VALUE_WARNING");
    StartRoutine(Enhance<A2C_response_anima_enhance_change_effect>(
        C2A_request_anima_enhance_change_effect{CharaInventoryInfo->Serial, checkpointCode, newCode}, checkpointCode));
}

template <class Reply, class Request> Routine Window::Enhance(Request request, std::uint32_t checkpointCode)
{
    // A copy of the shared pointer keeps the character alive across the waits, and the same one is
    // used to the end even if the window is set up for another.
    const auto character = CharaInventoryInfo;
    // Saved before the request, since the inventory update may come before the answer.
    character->BackupCharacterParameterAndSkills();
    const auto effect = [=] { return AnimaEnhanceModel::EffectAt(*character, checkpointCode); };
    // The old effect is read before the request goes out. Comparing with it covers both uses:
    // opening turns none into a code, and a change turns one code into another.
    const auto change =
        co_await AwaitedChange::Send<Reply>(request, [effect, before = effect()] { return effect() != before; });
    if (const auto& reply = change.reply) {
        if (reply->result.state != enum_result_state::success) co_return Tell("DIC_ANIMAENHANCE_FAILED");
        if (reply->result.character_info.serial != character->Serial) co_return;
        // Puts the answered nodes into the character, then drops its cached parameters, so that
        // the result window doesn't compare with stale values.
        character->OpenCheckPointsProcessing(reply->result.character_info.anima_enhance_checkpoints);
        character->ClearParameterInfoCache();
    }
    // There may be no answer to look at, in which case this test alone decides whether to go on.
    if (!change.Succeeded()) co_return;
    WindowManager::Close(
        {WindowIndex::AnimaEnhanceChangeCheckPointWindow, WindowIndex::AnimaEnhanceCheckPointInfoWindow});
    co_await OpenSuccessProcessing(checkpointCode);
    WindowManager::CreateAndOpen<&UIAnimaEnhanceResultWindow::Setup>(character);
}

Routine Window::OpenSuccessProcessing(std::uint32_t checkpointCode)
{
    constexpr float longestEffect = 4;
    // Lives in the coroutine's frame, and so lasts through all the waits below.
    const Waiting waiting;
    const int place = static_cast<int>(checkpointCode) - 1;
    // The page is turned first, so that the node object shows the right checkpoint when it plays.
    // With 10 a page, code 20 gives place 19, which is page 1 and index 9.
    ChangePage(place / PageSize());
    const Ref<UIAnimaEnhanceCheckPoint> checkPoint = checkPoints[static_cast<std::size_t>(place % PageSize())];
    co_await checkPoint->PlayOpening();
    PlayOnlyClip(boardAnimation);
    EffectRootController::CreateOneShotUIEffect(
        {.id = EffectID::RuneOpenEffect}, effectController.Expect([checkPoint](EffectController& effect) {
            // The effect may arrive after the node is gone, so the reference is tested before its
            // position is used.
            if (checkPoint) EffectRootController::PlaceInInterface(effect, &checkPoint->Center());
        }));
    BattlePowerNotificationModel::Instance().NotifyCharacter(CharaInventoryInfo->Serial);
    // An effect that is still loading has no controller yet and would look finished, hence the
    // separate IsLoading() test. The time limit ends the wait if the animation or the effect
    // doesn't.
    co_await WaitAtMost(longestEffect,
        [this] { return !boardAnimation->Playing() && !effectController && !effectController.IsLoading(); });
}

void Window::OnClickLookValue()
{
    // The last argument hides the link buttons, as the player is already at the board.
    WindowManager::CreateAndOpen<&UIAnimaEnhanceValueWindow::Setup>(
        CharaInventoryInfo, WhileAlive(*this, [this] { Close(); }), true);
}

} // namespace yondel
