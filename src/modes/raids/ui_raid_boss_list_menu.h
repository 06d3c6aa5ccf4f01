#pragma once
#include "masterdata/records.h"
#include "modes/shared/countdown_label.h"
#include "protocol/structs.h"
#include "ui/layout/cell_list.h"
#include "ui/widget/tabs.h"
#include "ui/window/field_window.h"

namespace yondel {

class UIRaidJoinCounts;

/// A raid in which the player has taken part.
class UIRaidBossInfoColumn : public YondelBehaviour {
public:
    void Init(const raid_history_struct& result, std::function<void()> newOnCollected);
    /// Collects the raid's reward, or shows the raid's detail if there is none.
    void OpenScoreBoard();

private:
    void OnUpdate() override { timeLeft.Update(); }
    void SwitchStateButton();
    void ShowStatus();
    Routine Collect();

    Field<Ref<UILabel>> columnNameLabel{"columnNameLabel"}, columnResultLabel{"columnResultLabel"},
        columnRankingLabel{"columnRankingLabel"}, columnTimeLabel{"columnTimeLabel"};
    Field<Ref<UIButton>> bountyButton{"bountyButton"}, informationButton{"informationButton"};
    Field<Ref<UIIcon>> raidIcon{"raidIcon"};
    Field<Color> playColor{"playColor", Color{0, 1, 0}}, winColor{"winColor", Color{0, 0, 0}},
        loseColor{"loseColor", Color{1, 0, 0}};
    Handler<&UIRaidBossInfoColumn::OpenScoreBoard> clickDetails, clickCollect{"OnClickCollect"};

    raid_history_struct raidHistory;
    std::function<void()> onCollected;
    CountdownLabel timeLeft;
    Running collecting;
};

/// A boss of a weekly event. The layout belongs to that boss's content.
class UIRaidBossWeeklyCell : public YondelBehaviour {
public:
    /// `rewardedOrder` is the player's final rank, if the server has a reward for it.
    void Setup(Row<RaidEventScheduleData> schedule, std::optional<std::uint32_t> rewardedOrder);
    /// Collects the reward for the player's rank, or shows the ranking if there is none.
    void OnClickRanking();
    void OnClickReward();

private:
    Row<RaidEventScheduleData> Schedule() const;
    void ShowButton();
    Routine Collect();

    Field<Ref<UILabel>> labelRanking{"labelRanking"};
    Field<Ref<UILabel>> labelRaidName{"labelRaidName"}; // the NPC's name, unless the template gives another
    Field<Ref<UIIcon>> raidIcon{"raidIcon"};
    Handlers<&UIRaidBossWeeklyCell::OnClickRanking, &UIRaidBossWeeklyCell::OnClickReward> handlers;

    std::uint32_t scheduleCode = 0;
    std::optional<std::uint32_t> bountyOrder;
    Running collecting;
};

/// The player's raids of today, the player's records, and the weekly events.
class UIRaidBossListMenu : public FieldWindow {
public:
    WindowTag GetTags() const override { return WindowTag::Field | WindowTag::FieldNotYondel; }
    void CallTabWeekly() { tabs.Select(Tab::Weekly); }
    void OnClickDetailsInfo(int monsterType);

private:
    enum class Tab { Today, History, Weekly };
    void OnCreate() override;
    void OnAppear() override;
    void ShowTab(Tab tab);
    void UpdateBossList();
    void RefleshBadge();
    Routine InitializeWeeklyRaidInfo();

    Field<Ref<UIToggle>> toggleTabToday{"toggleTabToday"}, toggleTabHistory{"toggleTabHistory"},
        toggleTabWeekly{"toggleTabWeekly"};
    Field<Ref<SceneObject>> todayObjRoot{"todayObjRoot"}, historyObjRoot{"historyObjRoot"},
        weeklyObjRoot{"weeklyObjRoot"};
    Field<Ref<UITable>> bossInfoColumnTableRoot{"bossInfoColumnTableRoot"}, gridWeeklyCellRoot{"gridWeeklyCellRoot"};
    Field<Template<UIRaidBossInfoColumn>> raidBossInfoColumn{"raidBossInfoColumn"};
    Field<Ref<UIRaidJoinCounts>> joinCounts{"joinCounts"};
    Field<Ref<SceneObject>> labelNone{"labelNone"}, labelWeeklyNone{"labelWeeklyNone"};
    Field<Ref<UINotificationBadgeController>> badgeToday{"badgeToday"};
    Handlers<&UIRaidBossListMenu::OnClickDetailsInfo> handlers;

    Tabs<Tab> tabs;
    CellList<UIRaidBossInfoColumn> bossInfoColumnList;
    Running loadingWeekly;
    bool IsInitializeWeelyRaid = false;
};

} // namespace yondel
