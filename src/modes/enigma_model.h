#pragma once
#include "battle/formations/battle_formation.h"
#include "modes/enigma/field_enigma_boss_data.h"
#include "modes/enigma/history/enigma_history.h"
#include "modes/shared/pending_request.h"
#include "net/draft.h"
#include "net/hearing.h"
#include "protocol/dungeons_forward.h"
#include "protocol/structs.h"

#include <deque>

namespace yondel {

/// The data of a stage in the campaign's menu.
struct EnigmaTopMenuInformation {
    Row<EnigmaData> enigmaData;
    enigma_status_information_struct statusData;
    enigma_progress_information_struct progressData;
};

/// The guild's campaign: its season, the stage that the player is in or was last in, and the player's team for it.
class EnigmaModel : public ListeningModel {
public:
    static EnigmaModel& Get() { return GetModel<EnigmaModel>(); }

    // The campaign's season and its menu.
    /// The menu opens when the server replies.
    void OpenEnigmaTopMenu();
    void OpenEnigmaSeasonResult();
    /// Requests the progress of one stage after the other, since a reply doesn't name its stage.
    static RoutineOf<std::vector<EnigmaTopMenuInformation>> GetEnigmaTopMenuInformationCoroutine(
        std::vector<enigma_status_information_struct> statusInfos);
    /// Compares the season's times with the server time that came with them.
    bool IsEnigmaChallengeablePeriod() const;
    bool IsBeforeSeason() const { return timeInfo.now_time < timeInfo.season_start_time; }
    /// None until the server has sent the season's times.
    std::optional<std::uint64_t> EnigmaSeasonEndTime() const;
    std::uint64_t EnigmaSeasonStartTime() const { return timeInfo.season_start_time; }
    /// OnUpdateEnigmaBoardNewMessage brings the reply.
    void UpdateLatestBoardMessageTime();
    Event<bool> OnUpdateEnigmaBoardNewMessage;
    /// Stored in seconds, though SetLastCheckedEnigmaBoardTime takes milliseconds.
    static std::uint64_t LastCheckedEnigmaBoardTime();
    static void SetLastCheckedEnigmaBoardTime(std::uint64_t serverTime);
    void RequestEnigmaRanking();
    Event<const A2C_response_enigma_ranking&> OnUpdateEnigmaRanking;
    EnigmaHistory history;

    // The stage that the player is in or was last in.
    void OnInitializeEnigmaArea(const enigma_area_initialize_struct& enigma, const area_data_struct& areas);
    void OnAreaInitialize();
    void OnInitializeAreaImmediatelyFollowing();
    void OnFinishInitializeArea();
    bool IsNowEnigmaMode() const { return isNowEnigmaMode; }
    std::uint32_t CurrentEnigmaCode() const { return currentEnigmaCode; }
    /// The season of the stage; none before the first stage.
    Row<EnigmaSeasonData> CurrentSeasonData() const;
    std::uint64_t CurrentEnigmaScore() const { return score; }
    Event<> OnUpdateEnigmaScore;
    /// The guild's members in this stage, by account id.
    std::map<std::uint32_t, enigma_ally_information_struct> AllyPlayerList;
    Event<> OnUpdateFieldAllyAccountData;
    /// OnUpdateGuildMemberData brings the reply.
    void RequestGuildMemberInfo();
    Event<const std::vector<enigma_ally_information_struct>&> OnUpdateGuildMemberData;
    std::vector<std::uint32_t> AllyPassiveCodeList, EnemyPassiveCodeList;
    /// When everybody must have left the cleared stage; 0 until it is cleared.
    std::uint64_t ForceExitTime() const { return forceExitTime; }
    bool IsCleared() const { return forceExitTime != 0; }
    Event<std::uint64_t> OnUpdateEnigmaForceExitTime;
    bool IsPlayingCoreBrokenCutScene() const { return isPlayingCoreBrokenCutScene; }
    void SetPlayingCoreBrokenCutScene(bool isPlaying) { isPlayingCoreBrokenCutScene = isPlaying; }
    std::vector<FieldEnigmaBossData> GetFieldEnigmaBossList() const;
    std::optional<FieldEnigmaBossData> GetMatchFieldEnigmaBossData(const MobFieldData& mob) const;

    // The stage's orders: tasks for the guild.
    /// The accepted orders, oldest first.
    const std::vector<enigma_order_struct>& EnigmaOrderList() const { return orders; }
    /// The order that the player follows.
    std::optional<enigma_order_struct> TargetEnigmaOrder() const;
    bool IsOrderTargetEnemy(const MobFieldData& mob) const;
    void SetActiveEnigmaOrder(std::uint32_t targetCode);
    /// Raises OnUpdateActiveEnigmaOrder. If the player follows no order, first chooses one.
    void SetActiveEnigmaOrder();
    void UpdateAcceptedTimeLimitEnigmaOrder();
    Event<const std::optional<enigma_order_struct>&> OnUpdateActiveEnigmaOrder;
    Event<bool> OnUpdateAcceptedTimeLimitEnigmaOrder;
    Event<const enigma_order_struct&> OnUpdateAchievedEnigmaOrder;
    /// Orders that were just given or fulfilled, until their banner has played.
    std::deque<enigma_order_struct> NotificationQueue;

    // The player's team for the campaign.
    /// A copy of the team for the campaign, or, if there is none, one made from the player's first team.
    BattleFormation GetFormation() const;
    static void ReuqestUpdateFormation(const BattleFormation& formation);
    bool IsEmptyBattleFormation() const;
    /// Whether any of the player's characters has fought in this stage.
    bool IsOrganizedEvenOnce() const;
    /// The player's characters who have fought in this season.
    const FormationHpList& CharacterHpList() const { return characterHpList; }
    bool HasCharacterHpList() const { return CurrentSeasonData() != nullptr; }
    /// Whether the character is alive, has uses left, and has fought in no other stage.
    bool IsAvailableCharacter(std::uint32_t serial) const;
    /// How often the character can still fight. Characters who can't fight any more come last in either direction.
    std::int32_t GetRemainingUseCountForSort(std::uint32_t serial, bool isDescending) const;

private:
    void Listen() override;
    void ListenToStage();
    void OnReceiveEnigmaTopInformation(const A2C_response_enigma_top_information& reply);
    void OnReceiveEnigmaResultInformation(const A2C_response_enigma_result_information& reply);
    void OnReceiveEnigmaBoard(const A2C_response_enigma_board& reply);
    void TakeScore(const enigma_information_struct& information);
    void TakeAllies(const std::vector<enigma_ally_information_struct>& allies);
    void TakePassives(const enigma_passive_information_struct& passives);
    void TakeBosses(const std::vector<enigma_boss_information_struct>& bosses);
    void TakeOrders(const std::vector<enigma_order_struct>& changed, bool needNotification);
    void OnNoticeOrder(const enigma_order_struct& order);
    void TakeFormation(const std::vector<battleformation_struct>& teams,
        const std::vector<enigma_character_information_struct>& characters);
    void AddFieldBosses(const MobFieldData& mob, std::vector<FieldEnigmaBossData>& list) const;

    enigma_time_information_struct timeInfo;
    PendingRequest topRequest, resultRequest, boardRequest, rankingRequest, memberRequest;
    bool isNowEnigmaMode = false, isPlayingCoreBrokenCutScene = false;
    std::uint32_t currentEnigmaCode = 0, score = 0, targetEnigmaOrderCode = 0;
    std::uint64_t forceExitTime = 0;
    std::map<std::uint32_t, std::shared_ptr<FieldEnigmaBossData::Infos>> enigmaBossList; // by NPC index
    std::vector<enigma_order_struct> orders;
    Draft<BattleFormation> battleFormation;
    FormationHpList characterHpList;
};

} // namespace yondel
