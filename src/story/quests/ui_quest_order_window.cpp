/*
 * Offers a quest to the player and, once it is accepted, settles whether it becomes the active
 * quest. An offer of type As is answered through Reply; for other types acceptance sends an order
 * request. OnClickAccept then follows the saved habit or shows a second question in the same
 * window, and either answer closes it. The flag isAccepted guards against a second acceptance and
 * a late rejection, and repliedAt lets ShowOffer drop an offer that has been answered.
 */
#include "story/quests/ui_quest_order_window.h"

#include "battle/formations/battle_power_utility.h"
#include "core/settings/game_config.h"
#include "field/map/navigation/auto_move_model.h"
#include "field/objects/field_manager.h"
#include "masterdata/helpers/quest_table_helper.h"
#include "story/quests/quest_model.h"
#include "story/quests/rewards/reward_icons.h"
#include "story/quests/rewards/ui_quest_extend_reward_window.h"
#include "story/ui_drama.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

namespace yondel {

using UIUtility::SetActive;

UIQuestOrderWindow::UIQuestOrderWindow() = default;

void UIQuestOrderWindow::ShowOffer(const QuestOffer& offer, std::uint64_t arrived)
{
    const auto* window = WindowManager::GetWindow<UIQuestOrderWindow>();
    // Both values are compared as frame numbers. For the same quest, a reply in frame 105 settles
    // an offer that arrived in frame 100, but not one that arrived in frame 110.
    if (window && window->questData == offer.questData && window->repliedAt > arrived) return;
    WindowManager::CreateAndOpen<&UIQuestOrderWindow::OpenQuestQrderWindow>(
        offer.questData, offer.questRewardData, QuestOrderType::As);
}

void UIQuestOrderWindow::OnAppear()
{
    isAccepted = false;
    HideWhileOpen({WindowIndex::Drama});
    Hear(WindowManager::GetInstance()->OnFieldMenuOpen, [this] { Close(); });
    WindowManager::Close(WindowIndex::ChatWindow);
}

void UIQuestOrderWindow::OpenQuestQrderWindow(
    Row<QuestData> data, const QuestRewards& questRewardData, QuestOrderType type)
{
    questData = data;
    orderType = type;
    // Reset here as well as in OnAppear, so that a window filled with another offer can accept
    // again.
    isAccepted = false;
    ShowHeading(*data);
    descriptionLabel->SetText(QuestTexts::Description(*data));
    const std::uint32_t power = BattlePowerUtility::GetActivePartyBattlePower();
    currentDifficultyLabel->SetText(std::to_string(power));
    // The comparison is strict: with a difficulty of 5000, a power of 5000 still gets the
    // notExceeded colour and 5001 the other.
    difficultyLabel->SetColor(
        QuestTableHelper::GetDifficulty(data) < power ? exceededDifficultyColor : notExceededDifficultyColor);

    // A group other than 0 means that the player chooses among its rewards, so one such row
    // changes the heading.
    const bool isChoice = std::ranges::any_of(questRewardData, [](const auto& reward) { return reward->group != 0; });
    SetTextKey(rewardType, isChoice ? "DIC_QUEST_CLEAR_SELECTED_REWARD" : "DIC_QUEST_CLEAR_REWARD");
    SetActive(clearReward, !questRewardData.empty());
    SetActive(extendQuestRewardButton, data->itemextendRewardCode != 0);
    cells.Fill(questRewardTable, questOrderRewardCell, questRewardData, &UIQuestOrderRewardCell::ShowReward);

    const bool hasRoom = QuestModel::Get().IsQuestOder(data->code);
    // Goes back to the first question, because the previous offer may have ended on the second
    // one.
    SetActive(offerQuestion, true);
    SetActive(objActiveDialog, false);
    SetActive(objActiveCheck, false);
    // Without room for another quest the offer stays readable, but it can't be accepted and the
    // limit notice replaces the confirmation text.
    acceptButton->SetEnabled(hasRoom);
    SetActive(orderLimitGo, !hasRoom);
    SetActive(confirmationLabel, hasRoom);
    SetActive(currentDifficultyGo, hasRoom);
    FieldManager::ForceSelfMoveStop(false);
}

void UIQuestOrderWindow::OnClickAccept()
{
    // The flag is set before anything is sent, so a second tap sends nothing.
    if (!questData || std::exchange(isAccepted, true)) return;
    if (orderType == QuestOrderType::As)
        Reply(0);
    else
        QuestModel::SendOrderQuestRequest(questData->code);
    const auto habit = static_cast<QuestActiveType>(Config::GetGameConfig().QuestOrderActiveType.Value());
    // Checked first, so a saved NonActive also applies to a quest with forceOrder. That flag
    // merely skips the question when no habit is saved.
    if (habit == QuestActiveType::NonActive) return OnClickNonActive();
    if (habit == QuestActiveType::Active || questData->forceOrder) return OnClickActive();
    SetActive(offerQuestion, false);
    SetActive(objActiveDialog, true);
}

void UIQuestOrderWindow::OnClickReject()
{
    // A reply is due only for an offer of type As that hasn't been accepted. Reply takes 1 for a
    // rejection and 0 for an acceptance.
    if (questData && !isAccepted && orderType == QuestOrderType::As) Reply(1);
    Close();
}

void UIQuestOrderWindow::Reply(std::uint32_t result)
{
    // ShowOffer reads this frame to recognise offers that arrived before the reply.
    repliedAt = object.GetScene().time.frame;
    QuestModel::SendReplyQuestOder(questData->code, result);
}

void UIQuestOrderWindow::OnClickActive()
{
    RememberIfChecked(QuestActiveType::Active);
    QuestModel::Get().SendActiveQuestRequest(questData->code);
    AutoMoveModel& walk = AutoMoveModel::Get();
    if (!UIDrama::IsDramaMode()) {
        walk.DoAutoMoveByQuestInfo(questData->code, questData->IsAutoMove());
        // DoAutoMoveByQuestInfo offers the warp only for a quest that is accepted already.
        if (questData->IsAutoMove() && !QuestModel::Get().IsQuestAccepted(questData->code))
            QuestModel::OpenWarpWindowFromQuestAutoStartNotQuestRecieved(questData->code);
    } else if (questData->IsAutoMove()) {
        // During a drama the player doesn't set off now. The quest and the flag are left in the
        // model for the move afterwards.
        walk.SetAutoQuestId(questData->code);
        walk.isEndDramaQuestAutoMove = true;
    }
    Close();
}

void UIQuestOrderWindow::OnClickNonActive()
{
    RememberIfChecked(QuestActiveType::NonActive);
    Close();
}

void UIQuestOrderWindow::RememberIfChecked(QuestActiveType answer)
{
    // The mark is cleared for each offer, so an answer is saved as the habit only if the player
    // ticks it this time.
    if (objActiveCheck->Active()) Config::GetGameConfig().QuestOrderActiveType = static_cast<int>(answer);
}

void UIQuestOrderWindow::OnClickActiveCheckBox() { objActiveCheck->SetActive(!objActiveCheck->Active()); }

void UIQuestOrderWindow::OnClickExtendRewardButton()
{
    if (questData) UIQuestExtendRewardWindow::OpenQuestExtendRewardWindow(*questData);
}

} // namespace yondel
