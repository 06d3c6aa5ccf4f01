#pragma once
#include "story/quests/quest_views.h"
#include "ui/layout/cell_list.h"
#include "ui/window/window_base.h"

namespace yondel {

class UIQuestOrderRewardCell;
struct QuestOffer;

/// Asks whether the player accepts a quest, and then whether to track it.
class UIQuestOrderWindow : public WindowBase, private QuestHeading {
public:
    enum class QuestOrderType { Drama, As /*the area server asks*/ };
    enum class QuestActiveType { Check, Active, NonActive }; // the setting QuestOrderActiveType
    UIQuestOrderWindow();
    WindowTag GetTags() const override { return WindowTag::Field; }

    /// Opens the window for an offer that the server has made in the frame `arrived`. Does nothing if the player has
    /// answered the same offer since: a slow server makes it twice when the player taps twice.
    static void ShowOffer(const QuestOffer& offer, std::uint64_t arrived);
    void OpenQuestQrderWindow(Row<QuestData> data, const QuestRewards& questRewardData, QuestOrderType type);
    /// Whether the player has accepted the last offer.
    bool Result() const { return isAccepted; }

    void OnClickAccept();
    void OnClickReject();
    void OnClickActive();
    void OnClickNonActive();
    void OnClickActiveCheckBox();
    void OnClickExtendRewardButton();
    void OnBackButtonEvent()
    {
        if (isAccepted)
            OnClickNonActive();
        else
            OnClickReject();
    }

private:
    void OnAppear() override;
    void Reply(std::uint32_t result);
    void RememberIfChecked(QuestActiveType answer);

    Field<Ref<UILabel>> descriptionLabel{"descriptionLabel"}, currentDifficultyLabel{"currentDifficultyLabel"},
        rewardType{"rewardType"};
    Field<Ref<SceneObject>> clearReward{"clearReward"}, extendQuestRewardButton{"extendQuestRewardButton"};
    Field<Ref<UITable>> questRewardTable{"questRewardTable"};
    Field<Template<UIQuestOrderRewardCell>> questOrderRewardCell{"questOrderRewardCell"};
    Field<Ref<SceneObject>> offerQuestion{"offerQuestion"}, objActiveDialog{"objActiveDialog"},
        objActiveCheck{"objActiveCheck"};
    Field<Ref<SceneObject>> orderLimitGo{"orderLimitGo"}, confirmationLabel{"confirmationLabel"},
        currentDifficultyGo{"currentDifficultyGo"};
    Field<Ref<UIButton>> acceptButton{"acceptButton"};
    Field<Color> exceededDifficultyColor{"exceededDifficultyColor", Color{0.45f, 0.95f, 0.5f, 1}},
        notExceededDifficultyColor{"notExceededDifficultyColor", Color{1, 0.45f, 0.4f, 1}};
    using Window = UIQuestOrderWindow;
    Handlers<&Window::OnClickAccept, &Window::OnClickReject, &Window::OnClickActive, &Window::OnClickNonActive,
        &Window::OnClickActiveCheckBox, &Window::OnClickExtendRewardButton, &Window::OnBackButtonEvent>
        handlers;
    BackKey<&Window::OnBackButtonEvent> backKey;
    CellList<UIQuestOrderRewardCell> cells;
    Row<QuestData> questData;
    QuestOrderType orderType = QuestOrderType::Drama;
    bool isAccepted = false;
    std::uint64_t repliedAt = 0; // the frame of the last answer to an offer of the server
};

} // namespace yondel
