#pragma once
#include "masterdata/records.h"
#include "modes/shared/countdown_label.h"
#include "protocol/structs.h"
#include "ui/widget/tabs.h"
#include "ui/window/field_window.h"

namespace yondel {

class BareRankingList;
class UIElementIcon;

/// The health left of one part of a boss.
class UIRaidBossPartsData : public YondelBehaviour {
public:
    void Init(const raid_history_part_struct& part);

private:
    Field<Ref<UIProgressBar>> hpBar{"hpBar"};
    Field<Ref<UILabel>> partsHpPercentLabel{"partsHpPercentLabel"};
    Field<Ref<UILabel>> partName{"partName"}; // the monster's name, unless the template gives another
};

/// The parts of one kind of boss. The layout belongs to that boss's content.
class UIRaidBossPartsView : public YondelBehaviour {
public:
    void Init(const std::vector<raid_history_part_struct>& parts);

private:
    // indexed by the monsters' viewIndex
    Field<std::vector<Ref<UIRaidBossPartsData>>> bossPartsDataList{"bossPartsDataList"};
    Field<Ref<UIRaidBossPartsData>> coreParts{"coreParts"};
};

/// A raid's score board, from RaidManager::RaidHistoryDetail.
class UIRaidDetailWindow : public FieldWindow {
public:
    /// Requests the detail of the raid in this block, and opens the window with it.
    static void OpenForFieldRaid(Component& asker);
    void Setup(Row<RaidData> raid, std::uint64_t expiredAt);

    void OnClickLookBonus();
    void OnClickDetailScore();
    void OnClickShop();
    void OnClickTeamSet();

private:
    enum class Tab { Players, Guilds };
    void OnCreate() override;
    void OnUpdate() override { timeLeft.Update(); }
    Routine CreateRaidBossView(std::uint32_t monsterType);
    void ShowRanking(Tab tab);
    std::string OwnGuildRankText() const;
    /// A callback that opens this window again, for windows that replace it.
    std::function<void()> Reopen() const;

    Field<Ref<UILabel>> bossNameLabel{"bossNameLabel"}, bossLevelLabel{"bossLevelLabel"},
        bossCoreHpRateLabel{"bossCoreHpRateLabel"}, lastTimeLabel{"lastTimeLabel"}, myRankLabel{"myRankLabel"};
    Field<Ref<UIProgressBar>> bossCoreHpRateBar{"bossCoreHpRateBar"};
    Field<Ref<UIIcon>> bossIcon{"bossIcon"};
    Field<Ref<UIElementIcon>> bossElementIcon{"bossElementIcon"};
    Field<Ref<SceneObject>> lastTimeRootObject{"lastTimeRootObject"},
        boosPartsInfoRootObject{"boosPartsInfoRootObject"};
    Field<Ref<UIToggle>> togglePlayerTab{"togglePlayerTab"}, toggleGuildTab{"toggleGuildTab"};
    Field<Ref<BareRankingList>> ranking{"ranking"};
    Handlers<&UIRaidDetailWindow::OnClickLookBonus, &UIRaidDetailWindow::OnClickDetailScore,
        &UIRaidDetailWindow::OnClickShop, &UIRaidDetailWindow::OnClickTeamSet>
        handlers;

    Tabs<Tab> tabs;
    CountdownLabel timeLeft;
    Running loadingParts;
    std::uint64_t expiredAtTime = 0;
    std::uint32_t myPlayerRanking = 0, myGuildRanking = 0;
};

/// The parts that make up the player's score in a raid.
class UIRaidScoreInfo : public FieldWindow {
public:
    void Setup(std::uint32_t rank);

private:
    Field<Ref<UILabel>> headLineLabel{"headLineLabel"}, pointLabel{"pointLabel"}, rankLabel{"rankLabel"};
    Field<Ref<UILabel>> scorePlayTimeLabel{"scorePlayTimeLabel"}, scoreDmgMobLabel{"scoreDmgMobLabel"},
        scoreDmgPartsLabel{"scoreDmgPartsLabel"}, scoreDmgCoreLabel{"scoreDmgCoreLabel"},
        scoreDestroyMobLabel{"scoreDestroyMobLabel"}, scoreDestroyPartsLabel{"scoreDestroyPartsLabel"},
        scoreDestroyCoreLabel{"scoreDestroyCoreLabel"}, scoreTimeLabel{"scoreTimeLabel"},
        scoreParticipateLabel{"scoreParticipateLabel"}, scoreSubjugateLabel{"scoreSubjugateLabel"};
};

} // namespace yondel
