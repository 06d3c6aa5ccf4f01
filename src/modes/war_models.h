#pragma once
#include "battle/formations/battle_formation.h"
#include "core/common.h"
#include "engine/color.h"
#include "engine/event.h"
#include "modes/war/war_records.h"
#include "protocol/enums.h"
#include "protocol/structs.h"

namespace yondel {

class FieldObjectData;

struct WarModelAllyPlayerInfo {
    std::uint32_t AccountId = 0, State = 0, RemainingBattleCount = 0;
    std::string PlayerName;
};

/// The war of the guilds.
class WarModel : public Model {
public:
    static WarModel& Get() { return GetModel<WarModel>(); }
    void OnSetupReceiver();
    void OnRemoveReceiver();
    bool IsNowWarMode() const;
    /// A recommended one is made when there is none.
    BattleFormation GetAttackFormation();
    /// The IsStrong of the player who is being fought.
    bool IsBattleEnemyStrong() const;
    /// Whether the player has come so far that his side talks to him.
    static bool UpdateChatEnable();
    /// Its menu opens with the answer.
    void RequestWarData(bool openMenu);
    void OnAreaInitialize();
    /// Gives the blocks the war's music.
    void OnInitializeWarArea(const war_area_initialize_struct& war, area_data_struct& areas);
    void RequestWarMenuOpen();
    void OnClickWarStartEntryFeed();
    void OnClickWarEndMatching();
    void RequestExitWarArea();
    void OnFinishInitializeArea();
    void OnSendBlockObjectTouch(FieldObjectData& from, FieldObjectData& to);
    const WarModelPlayerInfo* GetEnemyGroupPlayerByObjectID(std::uint32_t objectId) const;
    static std::string GetWarFieldMapEnemyNumberSpriteName(std::uint32_t number);
    Event<const WarModelPlayerInfo&> OnUpdateFieldEnemyInformationOne;
    std::vector<WarModelAllyPlayerInfo> AllyGroupPlayerList;
    Event<> OnUpdateFieldAllyAccountData, OnFirstTimeNotificationInArea;
    std::uint32_t AllyGroupID() const { return AllyGroup.ID; }
    void RequestGroupMemberInfo(std::uint32_t groupId);
    void ReuqestBattleJoin();

    // What the windows before a battle show.
    Row<WarTableData> WarData;
    WarGroupInfo AllyGroup, EnemyGroup;
    std::uint32_t SelfWinCount = 0, SelfLoseCount = 0, SelfRanking = 0, AttackCount = 0, AttackCountMax = 0,
                  NumOfPlayersHasJoined = 0, FensePassiveId = 0;
    std::uint64_t SelfScore = 0;
    std::vector<WarFieldEffectInfo> SelfFieldEffectInfoList, FieldEffects;
    std::optional<WarModelPlayerInfo> BattleAllyPlayer, BattleEnemyPlayer;
    static std::string GetWarSpeciesBannerSpriteName(WarSpecies species);
    static Color GetWarSpeciesBannerLabelEffectColor(WarSpecies species);
    static std::string GetBattleRecordString2(std::uint32_t wins, std::uint32_t losses);
    static std::string GetRankingString(std::uint32_t rank);
    static std::string GetRemaingingPeopleString(std::uint32_t current, std::uint32_t max);
    /// False when nothing was sent.
    bool RequestStartBattle(enum_response_war_team_confirm::type answer);

    bool IsCharacterUsed(std::uint32_t serial) const;
    /// Puts the attacking team together anew. False when nobody is left to lead it.
    bool SetRecommandTeamDeck();
    // The team editor works on a copy, and hands it over after each change.
    std::optional<BattleFormation> AttackFormation, EditDefenseTeam;
};

/// Earlier wars.
class WarHistoryModel : public Model {
public:
    static WarHistoryModel& Get() { return GetModel<WarHistoryModel>(); }
    void OnSetupReceiver();
    void OnRemoveReceiver();
    std::uint32_t selectedLog = 0;
    void Request(std::uint32_t log);
};

/// Who did best in the wars.
class WarRankingModel : public Model {
public:
    static WarRankingModel& Get() { return GetModel<WarRankingModel>(); }
    void OnSetupReceiver();
    void OnRemoveReceiver();
};

} // namespace yondel
