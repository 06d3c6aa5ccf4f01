/*
 * Shows two notices: one for a cleared quest, followed by its rewards, and one for the current
 * objective. Each runs as a routine kept in `showing`, which is stopped before another starts. The
 * first also owes its caller a `finish` call, which Close makes if the routine hasn't done so yet.
 */
#include "story/quests/field_quest_notices.h"

#include "core/names.h"
#include "core/object_helpers.h"
#include "field/effects/effect_controller.h"
#include "field/effects/effect_root_controller.h"
#include "masterdata/helpers/quest_table_helper.h"
#include "menus/notices/sliding_notice.h"
#include "story/quests/rewards/ui_quest_reward_window.h"
#include "ui/widgets.h"
#include "ui/window/window_routines.h"

namespace yondel {

void UIFieldQuestClearNotification::Play(
    const Shared<QuestInfo>& info, std::optional<float>, UINotificationManager::Finish finish)
{
    Close();
    // A notice that can't be shown still reports its end to the caller.
    if (!object.Active()) return SafeInvoke(finish);
    finishNotice = std::move(finish);
    showing = StartRoutine(StartShow(info->QuestData));
}

void UIFieldQuestClearNotification::Close()
{
    showing.Stop();
    effectCtrl.Release();
    UIUtility::SetActive(notice, false);
    // The callback is emptied before it is called, so it runs once even if Close is called again.
    SafeInvoke(std::exchange(finishNotice, {}));
}

Routine UIFieldQuestClearNotification::StartShow(Row<QuestData> quest)
{
    questNameLabel->SetText(QuestTexts::Name(*quest));
    notice->SetActive(true);
    co_await NextFrame();
    if (quest->endEffect != 0) {
        // The effect loops, so it stays until `effectCtrl` is released.
        EffectRootController::CreateOneShotUIEffect({.id = static_cast<int>(quest->endEffect), .loop = true},
            effectCtrl.Expect(
                [](EffectController& effect) { SetLayerRecursively(effect.object, LayerUtility::GuiBack.Layer); }));
        co_await Seconds(1.5f);
    }
    if (const QuestRewards rewards = All(QuestRewardTableHelper::GetRewards(quest->rewardCode)); !rewards.empty()) {
        WindowManager::Close(WindowIndex::QuestList);
        co_await ShowUntilClosed<UIQuestRewardWindow>(
            [=](UIQuestRewardWindow& window) { window.Setup(*quest, rewards); });
        // The caller is told as soon as the rewards are closed. Close then finds no callback left.
        SafeInvoke(std::exchange(finishNotice, {}));
    }
    effectCtrl.Release();
    co_await Seconds(2);
    Close();
}

void UIFieldQuestObjective::SetObjective(const std::string& text)
{
    showing.Stop();
    UIUtility::SetActive(notice, false);
    if (text.empty() || !object.Active()) return;
    questObjectiveLabel->SetText(text);
    showing = StartRoutine(SlideInAndOut(notice, 3));
}

} // namespace yondel
