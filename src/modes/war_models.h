#pragma once
#include "battle/formations/battle_formation.h"
#include "core/common.h"
#include "engine/event.h"
#include "protocol/structs.h"

namespace yondel {

class FieldObjectData;

struct WarModelPlayerInfo {
    std::uint32_t ObjectID = 0, AliveCharacterCount = 0, TotalCharacterCount = 0;
};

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
    BattleFormation AttackFormation() const;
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
    Event<const WarModelPlayerInfo&> OnUpdateFieldEnemyInformationOne;
    std::vector<WarModelAllyPlayerInfo> AllyGroupPlayerList;
    Event<> OnUpdateFieldAllyAccountData;
    std::uint32_t AllyGroupID() const;
    void RequestGroupMemberInfo(std::uint32_t groupId);
    void ReuqestBattleJoin();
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
