#pragma once
#include "engine/date_time.h"
#include "protocol/battle_forward.h"
#include "protocol/structs_forward.h"
#include "story/quests/list/memories_cells.h"
#include "ui/layout/cell_list.h"
#include "ui/ui_view.h"
#include "ui/widget/tabs.h"

namespace yondel {

class UIQuestOrderRewardCell;

/// The page of the quest window with past battles that can be fought again, sorted by difficulty. Enough wins within a
/// week open a reward chest.
class UIQuestMemories : public UIView, private MemoriesChest {
public:
    UIQuestMemories();
    void SetupMemories();
    /// Tells the player which story unlocks a past battle.
    void CallMemoriesCharacterDialog(const CharacterData& chara, const std::string& message);
    /// The next end of a week. The game settings define its weekday and hour.
    static DateTime EndOfWeek(DateTime now);
    static std::string TimeLeftText(TimeSpan left);

    void OnClickGetBonus();
    void OnClickMemoriesShop();
    void OnClickMemoriesCharacterClose();
    void OnClickMemoriesCharacterStory();

private:
    void OnCreate() override;
    void OnAppear() override;
    void OnDisappear() override { memoriesLastDay.reset(); }
    void OnUpdate() override;
    void OnRecvBattleMemoriesInfo(const A2C_response_battle_memories_info& reply);
    void OnRecvBattleMemoriesBounty(const A2C_response_battle_memories_bounty& reply);
    void OnChangeTopTag(std::size_t tab);
    void Rebuild();
    void ShowChests();
    battle_memories_struct* WeekOf(std::uint32_t difficultyCode);

    Field<std::vector<Ref<UIQuestMemoriesTabCell>>> memoriesTablCells{"memoriesTablCells"};
    Field<Ref<UITable>> gridMemoriesCell{"gridMemoriesCell"}, rewardTable{"rewardTable"};
    Field<Template<UiQuestMemoriesCell>> memoriesCell{"memoriesCell"};
    Field<Template<UIQuestOrderRewardCell>> rewardCell{"rewardCell"};
    Field<int> rewardSlots{"rewardSlots", 4};
    Field<Ref<UILabel>> labelMemoriesTime{"labelMemoriesTime"}, labelMemoriesMoney{"labelMemoriesMoney"},
        labelMemoriesClearNowCount{"labelMemoriesClearNowCount"},
        labelMemoriesClearMaxCount{"labelMemoriesClearMaxCount"};
    Field<Ref<SceneObject>> objMemoriesCharacterDialog{"objMemoriesCharacterDialog"};
    Field<Ref<UIItemDataIcon>> iconMemoriesCharacterDialog{"iconMemoriesCharacterDialog"};
    Field<Ref<UILabel>> labelMemoriesCharacterDialog{"labelMemoriesCharacterDialog"};
    Handlers<&UIQuestMemories::OnClickGetBonus, &UIQuestMemories::OnClickMemoriesShop,
        &UIQuestMemories::OnClickMemoriesCharacterClose, &UIQuestMemories::OnClickMemoriesCharacterStory>
        handlers;

    Tabs<std::size_t> tabs;
    CellList<UiQuestMemoriesCell> cells;
    CellList<UIQuestOrderRewardCell> rewards;
    std::optional<std::vector<battle_memories_struct>> memoriesInfos; // none before the server's first answer
    Row<BattleMemoriesDifficultyTableData> nowDiffcultyData;
    Row<CharacterData> memoriesCharaData;
    std::optional<DateTime> memoriesLastDay;
};

} // namespace yondel
