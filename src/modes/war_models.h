#pragma once
#include "core/game_time.h"
#include "engine/color.h"
#include "engine/event.h"
#include "modes/shared/pending_request.h"
#include "modes/war/war_records.h"
#include "net/draft.h"
#include "net/hearing.h"
#include "protocol/enums.h"
#include "protocol/structs.h"
#include "protocol/war_forward.h"

namespace yondel {

class FieldObjectData;

/// The war of the species: in each round of a season the player's group attacks the defence teams of another group.
class WarModel : public ListeningModel {
public:
    static WarModel& Get() { return GetModel<WarModel>(); }
    /// The passive skill of the walls, which isn't listed among an enemy's effects.
    static constexpr std::uint32_t FensePassiveId = 990000020;

    // The war's season and its current round.
    std::uint32_t WarCode = 0, Round = 0;
    Row<WarTableData> WarData;
    enum_war_phase::type WarPhase = enum_war_phase::non_holding;
    GameTime RoundBattleStartTime, RoundBattleEndTime, EntryPreiodEndTime, SeasonStartTime, SeasonEndTime;
    bool IsEntried = false;
    bool IsNonHolding() const { return WarPhase == enum_war_phase::non_holding; }
    bool IsEntryPreiod() const { return WarPhase == enum_war_phase::entry; }
    bool IsPrearationPreion() const { return WarPhase == enum_war_phase::prepare; }
    bool IsUnderAttack() const { return WarPhase == enum_war_phase::battle; }
    bool IsCanDefenseTeamEdit() const { return IsEntryPreiod() && IsEntried; }

    // The state of the player and of both sides.
    WarGroupInfo AllyGroup, EnemyGroup;
    std::uint32_t AllyGroupID() const { return AllyGroup.ID; }
    std::uint32_t SelfWinCount = 0, SelfLoseCount = 0, SelfRanking = 0, AttackCount = 0, AttackCountMax = 0,
                  NumOfPlayersHasJoined = 0, SpeciesRanking = 0;
    std::uint64_t SelfScore = 0, SpeciesRankingScore = 0;
    Event<> OnUpdateFieldAllyCharacterCount, OnUpdateFieldEnemyCharacterCount;

    // Requests to the server.
    /// If the player hasn't unlocked the war yet, only says so.
    void RequestWarMenuOpen();
    /// `openMenu`: opens the war's menu when the server replies.
    void RequestWarData(bool openMenu);
    static void RequestWarSituationWIndow();
    /// Moves the player into the war's area. A player who is in a party is asked first whether to leave it.
    void RequestWarRoundStart();
    /// Enters the war with recommended defence teams.
    void RequestEntry();
    void RequestEditDefenseTeamDeck();
    void RequestGroupMemberInfo(std::uint32_t groupId);
    void RequestMemberDefenseTeamDeck(std::uint32_t defensePlayerId);
    /// False if nothing was sent.
    bool RequestStartBattle(enum_response_war_team_confirm::type answer);
    void ReuqestBattleJoin();
    void RequestExitWarArea();
    void OnClickWarStartEntryFeed() { RequestWarMenuOpen(); }
    void OnClickWarEndMatching();

    // The player's teams. The team editor works on a copy, and returns it after each change.
    std::optional<BattleFormation> AttackFormation, DefenseTeam;
    Draft<std::optional<BattleFormation>> EditDefenseTeam;
    /// Also raised after a refusal.
    Event<> OnUpdateDefenseDeck;
    std::vector<std::uint32_t> ParticipatedCharacaterList;
    std::uint32_t DefenseDeckCountMax() const { return WarData ? WarData->defenseDeckCount : 1; }
    bool IsCharacterUsed(std::uint32_t serial) const;
    /// Makes a recommended formation if there is none. If the player has no hero, it has no team.
    BattleFormation GetAttackFormation();
    /// Replaces the attack team by a recommended one. False if no hero is left to lead it.
    bool SetRecommandTeamDeck();

    // The player's stay in the area where the war takes place.
    bool IsNowWarMode() const { return isNowWarMode; }
    /// Whether the player has unlocked the chat of their side.
    static bool UpdateChatEnable();
    /// Also sets the war's music for the blocks.
    void OnInitializeWarArea(const war_area_initialize_struct& war, area_data_struct& areas);
    void OnAreaInitialize();
    void OnFinishInitializeArea();
    void OnSendBlockObjectTouch(FieldObjectData& from, FieldObjectData& to);
    std::vector<WarModelAllyPlayerInfo> AllyGroupPlayerList;
    std::vector<WarModelEnemyPlayerInfo> EnemyGroupPlayerList;
    std::uint32_t EnemyCount = 0, EnemyTotalCount = 0;
    std::vector<WarFieldEffectInfo> SelfFieldEffectInfoList, FieldEffects;
    std::optional<WarModelPlayerInfo> BattleAllyPlayer;
    std::optional<WarModelEnemyPlayerInfo> BattleEnemyPlayer;
    bool IsBattleEnemyStrong() const { return BattleEnemyPlayer && BattleEnemyPlayer->IsStrong(); }
    const WarModelEnemyPlayerInfo* GetEnemyGroupPlayerByObjectID(std::uint32_t objectId) const;
    const WarModelEnemyPlayerInfo* GetEnemyGroupPlayerByDefenseID(std::uint32_t defensePlayerId) const;
    const WarFieldEffectInfo* GetFieldEffectInfo(std::uint32_t defensePlayerId) const;
    Event<> OnFirstTimeNotificationInArea, OnUpdateFieldAllyAccountData, OnUpdateFieldEnemyInformation,
        OnUpdateFieldEffect;
    Event<const WarModelPlayerInfo&> OnUpdateFieldEnemyInformationOne;
    /// Raised when an effect has begun or ended.
    Event<const WarFieldEffectInfo&> OnUpdateFieldEffectOne;

    // Texts and pictures for the war's windows.
    static std::string GetSpeciesName(WarSpecies species);
    static std::string GetTeamNameWithWorld(const war_group_information_struct& group);
    static std::string GetWarFieldMapEnemyNumberSpriteName(std::uint32_t number);
    static std::string GetWarSpeciesBannerSpriteName(WarSpecies species);
    static Color GetWarSpeciesBannerLabelEffectColor(WarSpecies species);
    static std::string GetBattleRecordString2(std::uint32_t wins, std::uint32_t losses);
    static std::string GetRankingString(std::uint32_t rank);
    static std::string GetRemaingingPeopleString(std::uint32_t current, std::uint32_t max);

private:
    void Listen() override;
    void ListenInArea();
    void OnRecvResponseWarTopInformation(const A2C_response_war_top_information& top);
    void OnRecvResponseWarGroupMember(const A2C_response_war_group_member& reply);
    void OnRecvResponseWarUpdateDefenseDeck(const A2C_response_war_update_defense_deck& reply);
    void OnRecvResponseWarDefenseDeckInformation(const A2C_response_war_defense_deck_information& reply);
    void OnRecvOpenWarTeamConfirm(const A2C_request_war_team_confirm& question);
    void OnRecvUpdateRecordInfo(const war_player_record_struct& record);
    void OnRecvUpdateSelfInfo(const war_self_information_struct& self);
    void SetWar(std::uint32_t code);
    void SetGroup(WarGroupInfo& side, const war_group_information_struct& group);
    void SetDefenseTeam(const std::vector<war_battle_defense_deck_struct>& decks);
    void SendDefenseDecks(const BattleFormation& formation);
    void MergeEnemies(std::vector<war_field_enemy_information_struct> enemies);
    void MergeAllies(const std::vector<war_field_ally_information_struct>& allies);
    void MergeEffects(const std::vector<war_field_effect_struct>& effects);

    PendingRequest topRequest, startRequest, deckUpdate, memberRequest, deckRequest;
    bool isNowWarMode = false, IsCallFirstTimeNotificationInArea = false, IsRequestOpenMenu = false;
};

} // namespace yondel
