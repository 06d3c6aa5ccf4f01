#pragma once
#include "field/effects/effect_handle.h"
#include "protocol/structs.h"
#include "story/quests/quest_info.h"
#include "ui/forward.h"
#include "ui/layout/cell_list.h"
#include "ui/window/field_window.h"

namespace yondel {

class UIQuestOrderRewardCell;
struct QuestClear;

/// Increases the count of this item, or appends it to the list.
void AddUp(std::vector<stack_item_struct>& items, std::uint64_t itemCode, std::uint32_t count);

/// Shows the rewards for a quest, a story or anything else. The player's character can't move meanwhile.
class UIQuestRewardWindow : public FieldWindow {
public:
    using Items = std::vector<stack_item_struct>;
    using ExtendRewards = std::vector<Row<QuestItemExtendRewardData>>;
    UIQuestRewardWindow();

    // These functions open the window. The first two also show which items were sent to the present box.
    static void Show(const QuestClear& clear);
    static void OpenReceiveStoryRewardWindow(std::uint64_t storyCode, const Items& items, const Items& present_rewards);
    static void OpenReceiveAnniversaryTapEventRewardWindow(Row<DailyBuffData> dailyBuffData, const Items& items);
    static void OpenRewardWindow(
        const std::string& title, const Items& items, std::function<void()> onCloseAction, bool isAdventure);

    /// Closes immediately for a quest without rewards.
    void Setup(const QuestData& questData, const QuestRewards& questRewards, const ExtendRewards& extendRewards = {});
    void SetUp(std::uint64_t storyCode, const Items& items);
    void OnClickConfirm() { Close(); }
    void OnClickQuestExntedRewardDetailBtn();

private:
    struct Filling {
        std::string title;
        std::optional<QuestCategory> category; // none: anniversary rewards
        Items items;
        Items extendItems{};
        bool hasConfetti = true;
    };
    void OnAppear() override;
    void OnDisappear() override;
    void Fill(const Filling& filling);
    void PlayEffect(int id, EffectHandle& handle);

    Field<Ref<UILabel>> titleLabel{"titleLabel"}, windowTitleLabel{"windowTitleLabel"};
    Field<Ref<UISprite>> categorySprite{"categorySprite"}, anniversarySprite{"anniversarySprite"};
    Field<std::string> questIconName{"questIconName"}, missionIconName{"missionIconName"},
        dailyIconName{"dailyIconName"}, storyIconName{"storyIconName"}, adventureIconName{"adventureIconName"};
    Field<Ref<UITable>> itemsTable{"itemsTable"}, extendTable{"extendTable"};
    Field<Template<UIQuestOrderRewardCell>> rewardCell{"rewardCell"}, extendCell{"extendCell"};
    Field<Ref<SceneObject>> extendRewardAreaGo{"extendRewardAreaGo"};
    Handlers<&UIQuestRewardWindow::OnClickConfirm, &UIQuestRewardWindow::OnClickQuestExntedRewardDetailBtn> handlers;
    CellList<UIQuestOrderRewardCell> cells, extendCells;
    EffectHandle clearEffectCtrl, clearConfettiEffectCtrl;
    Row<QuestData> quest;
    std::function<void()> onCloseAction;
};

} // namespace yondel
