/*
 * Shows received rewards from a quest, a story, an anniversary event or a caller with its own
 * title. The static functions open the window, and each route ends in Fill, except for a quest
 * without rewards, which closes the window. Fill clears the quest and both effects of an earlier
 * filling, so Setup must set its quest and start its end effect afterwards. OnAppear holds the
 * player; OnDisappear undoes this, stops the effects and runs the close callback.
 */
#include "story/quests/rewards/ui_quest_reward_window.h"

#include "field/effects/effect_controller.h"
#include "field/effects/effect_id.h"
#include "field/effects/effect_root_controller.h"
#include "field/objects/field_manager.h"
#include "masterdata/helpers/quest_table_helper.h"
#include "masterdata/helpers/story_table_helper.h"
#include "story/event_scene_manager.h"
#include "story/quests/quest_model.h"
#include "story/quests/rewards/reward_icons.h"
#include "story/quests/rewards/ui_quest_extend_reward_window.h"
#include "ui/dialog/message_windows.h"
#include "ui/widget/ui_text_analysis.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

namespace yondel {
namespace {

// Does nothing without a FieldManager. Each hold in OnAppear needs the matching release in
// OnDisappear, or the player would stay held.
void HoldPlayer(bool hold)
{
    if (const auto& field = FieldManager::GetInstance()) field->OnUnableInteractiveFromEventSceneCommand(hold);
}

} // namespace

void AddUp(std::vector<stack_item_struct>& items, std::uint64_t itemCode, std::uint32_t count)
{
    // Items keep the order in which they first came. Adding 2 of item A, 1 of B and 3 of A gives A
    // 5, B 1.
    const auto same = std::ranges::find(items, itemCode, &stack_item_struct::itemcode);
    if (same == items.end())
        items.push_back({itemCode, count});
    else
        same->count += count;
}

UIQuestRewardWindow::UIQuestRewardWindow() = default;

void UIQuestRewardWindow::Show(const QuestClear& clear)
{
    // The lambda holds its own copy of the result, so it doesn't depend on the lifetime of the
    // caller's object.
    WindowManager::CreateAndOpen<UIQuestRewardWindow>([clear](UIQuestRewardWindow& window) {
        window.Setup(*clear.questData, clear.questRewardData, clear.extendRewards);
        if (!clear.present_rewards.empty())
            UIOverflowPopup::CreateOverflowPopup(window.object, UIOverflowPopup::Type::QUEST_REWARD);
    });
}

void UIQuestRewardWindow::OpenReceiveStoryRewardWindow(
    std::uint64_t storyCode, const Items& items, const Items& present_rewards)
{
    WindowManager::CreateAndOpen<UIQuestRewardWindow>([=](UIQuestRewardWindow& window) {
        window.SetUp(storyCode, items);
        if (!present_rewards.empty())
            UIOverflowPopup::CreateOverflowPopup(window.object, UIOverflowPopup::Type::STORY_REWARD);
    });
}

void UIQuestRewardWindow::OpenReceiveAnniversaryTapEventRewardWindow(
    Row<DailyBuffData> dailyBuffData, const Items& items)
{
    if (!dailyBuffData) return;
    // The missing category makes Fill choose the anniversary heading and sprite.
    WindowManager::CreateAndOpen<&UIQuestRewardWindow::Fill>(
        Filling{UITextAnalysis::Analysis(dailyBuffData->DateName), std::nullopt, items});
}

void UIQuestRewardWindow::OpenRewardWindow(
    const std::string& title, const Items& items, std::function<void()> onCloseAction, bool isAdventure)
{
    WindowManager::CreateAndOpen<UIQuestRewardWindow>([=](UIQuestRewardWindow& window) {
        // If this call replaces rewards that are still being shown, their callback has to be called as well.
        window.onCloseAction = [earlier = std::move(window.onCloseAction), onCloseAction] {
            SafeInvoke(earlier);
            SafeInvoke(onCloseAction);
        };
        // Confetti is tied to adventures here, whereas the other callers of Fill leave it at its
        // default of true.
        window.Fill({title, isAdventure ? enum_quest_category::adventuere : enum_quest_category::story_quest, items, {},
            isAdventure});
    });
}

void UIQuestRewardWindow::Setup(
    const QuestData& questData, const QuestRewards& questRewards, const ExtendRewards& extendRewards)
{
    const int endEffect = static_cast<int>(questData.endEffect);
    // The effect is started without a handle, so it isn't released when the window closes on the
    // next line.
    if (questRewards.empty()) {
        if (endEffect != 0) EffectRootController::CreateOneShotUIEffect({.id = endEffect});
        return Close();
    }
    Filling filling{QuestTexts::Name(questData), static_cast<QuestCategory>(questData.category), {}};
    for (const auto reward : questRewards) filling.items.push_back({reward->itemCode, reward->count});
    // Several met conditions can grant the same item, so their rewards are added up to one cell
    // per item. The quest's regular rewards above are listed row by row.
    for (const auto extend : extendRewards)
        for (const auto& reward : QuestRewardTableHelper::GetRewards(extend->rewardsCode))
            AddUp(filling.extendItems, reward.itemCode, reward.count);
    Fill(filling);
    // Has to follow Fill, which resets the quest. The end effect comes after Fill for the same
    // reason: Fill releases its handle.
    quest = &questData;
    if (endEffect != 0) PlayEffect(endEffect, clearEffectCtrl);
}

void UIQuestRewardWindow::SetUp(std::uint64_t storyCode, const Items& items)
{
    const auto story = CharacterStoryTableHelper::GetCharacterStory(storyCode);
    // With the story category the window shows the usual clear heading and the story icon. The
    // quest stays null, so the button for extended rewards does nothing.
    Fill({UITextAnalysis::Analysis(OrEmpty(story).title), enum_quest_category::story_quest, items});
}

void UIQuestRewardWindow::Fill(const Filling& filling)
{
    // Otherwise the details button could still open the additional rewards of a quest shown
    // earlier.
    quest = nullptr;
    titleLabel->SetText(filling.title);
    SetTextKey(windowTitleLabel, filling.category ? "DIC_QUEST_CLEAR_REWARD" : "DIC_ANNIVERSARY_REWARD");
    const auto iconName = [this](QuestCategory category) -> const std::string& {
        switch (category) {
        case enum_quest_category::mission:
            return missionIconName;
        case enum_quest_category::daily:
            return dailyIconName;
        case enum_quest_category::story_quest:
            return storyIconName;
        case enum_quest_category::adventuere:
            return adventureIconName;
        // Categories without an icon of their own share the general quest icon.
        default:
            return questIconName;
        }
    };
    UIUtility::SetSprite(categorySprite, filling.category ? iconName(*filling.category) : "");
    UIUtility::SetActive(anniversarySprite, !filling.category);

    const auto setUp = [](UIQuestOrderRewardCell& cell, const stack_item_struct& item) {
        cell.Setup(item.itemcode, item.count);
    };
    cells.Fill(itemsTable, rewardCell, filling.items, setUp);
    UIUtility::SetActive(extendRewardAreaGo, !filling.extendItems.empty());
    extendCells.Fill(extendTable, extendCell, filling.extendItems, setUp);
    // The effects loop, so those of an earlier filling have to be released before new ones start.
    clearEffectCtrl.Release();
    clearConfettiEffectCtrl.Release();
    if (filling.hasConfetti) PlayEffect(EffectID::QuestClearConfettiEffect, clearConfettiEffectCtrl);
}

// The effect repeats until its handle is released, which happens in Fill and OnDisappear.
void UIQuestRewardWindow::PlayEffect(int id, EffectHandle& handle)
{
    EffectRootController::CreateOneShotUIEffect({.id = id, .loop = true}, handle.Expect());
}

void UIQuestRewardWindow::OnClickQuestExntedRewardDetailBtn()
{
    if (quest) UIQuestExtendRewardWindow::OpenQuestExtendRewardWindow(*quest);
}

void UIQuestRewardWindow::OnAppear()
{
    BlurWhileOpen();
    HideWhileOpen({WindowIndex::Drama});
    // An event scene that starts meanwhile closes the window, and OnDisappear then lets go of the
    // player.
    if (const auto& scenes = EventSceneManager::GetInstance()) Hear(scenes->StartEventSceneEvent, [this] { Close(); });
    WindowManager::Close(WindowIndex::ChatWindow);
    HoldPlayer(true);
}

void UIQuestRewardWindow::OnDisappear()
{
    HoldPlayer(false);
    clearEffectCtrl.Release();
    clearConfettiEffectCtrl.Release();
    // The member is emptied before the call, so the callback runs once, and one that it sets by
    // opening new rewards isn't overwritten. The player is already released by then.
    SafeInvoke(std::exchange(onCloseAction, {}));
}

} // namespace yondel
