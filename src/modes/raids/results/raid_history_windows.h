#pragma once
#include "masterdata/records.h"
#include "modes/shared/ranking_row.h"
#include "protocol/raids.h"
#include "ui/forward.h"
#include "ui/window/field_window.h"

#include <map>

namespace yondel {

class BareRankingList;
class UIElementIcon;

/// The player's best result against one boss, and the top of that boss's ranking.
class RaidHistoryWindow : public FieldWindow {
protected:
    static constexpr std::uint32_t rankingMax = 30;
    void ClearRecord();
    void ShowRanking(RankingRows rows);

    Field<Ref<UIIcon>> raidIcon{"raidIcon"};
    Field<Ref<UILabel>> labelName{"labelName"}, labelScore{"labelScore"}, labelRank{"labelRank"},
        labelKill{"labelKill"}, labelMyRank{"labelMyRank"};
    Field<Ref<BareRankingList>> ranking{"ranking"};
};

/// The player's best results against all bosses of one kind, by level and attribute.
class UIRaidBossHistoryWindow : public RaidHistoryWindow {
public:
    void Setup(std::uint32_t monsterType);
    void OnChangeLevel();
    void OnClickAttribute(int attribute);

private:
    static constexpr std::uint32_t levelMax = 2;
    struct Record {
        Row<RaidData> raid;
        std::uint64_t score = 0, rank = 0, kills = 0;
    };
    void OnAppear() override { Hear<&UIRaidBossHistoryWindow::OnRcvHistoryRanking>(); }
    void OnDisappear() override { records.clear(); }
    void ChangeLevel();
    void ChangeAttribute();
    void OnRcvHistoryRanking(const A2C_response_raid_user_history_ranking_range& reply);
    void ShowKnownRanking();

    Field<Ref<UILabel>> labelTitle{"labelTitle"};
    Field<Ref<UIPopupList>> popLevel{"popLevel"};
    // indexed by attribute
    Field<std::vector<Ref<SceneObject>>> objsAttribute{"objsAttribute"}, chosenMarks{"chosenMarks"};
    Handlers<&UIRaidBossHistoryWindow::OnChangeLevel, &UIRaidBossHistoryWindow::OnClickAttribute> handlers;

    std::vector<Record> records;
    std::map<std::uint64_t, RankingRows> rankingData; // by monster
    std::uint32_t viewLevel = 1, viewAttribute = 0;
    std::uint64_t shownMonster = 0;
};

/// The player's best result against the boss of a weekly event, which ranks guilds.
class UIRaidWeeklyHistoryWindow : public RaidHistoryWindow {
public:
    void Setup(Row<RaidEventScheduleData> schedule, const std::string& bossName);

private:
    Routine Load(std::uint32_t eventCode);

    Field<Ref<UILabel>> labelSchedule{"labelSchedule"};
    Field<Ref<UIElementIcon>> elementIcon{"elementIcon"};
    Running loading;
};

} // namespace yondel
