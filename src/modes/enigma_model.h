#pragma once
#include "battle/formations/battle_formation.h"
#include "core/common.h"
#include "modes/enigma/field_enigma_boss_data.h"
#include "protocol/structs.h"
#include <deque>

namespace yondel {

class EnigmaModel : public Model {
public:
    static EnigmaModel& Get() { return GetModel<EnigmaModel>(); }
    bool IsNowEnigmaMode() const;
    BattleFormation GetFormation() const;
    std::uint32_t CurrentEnigmaCode() const;
    /// None between seasons.
    Row<EnigmaSeasonData> CurrentSeasonData() const;
    /// He lives, has uses left, and has fought in no other enigma.
    bool IsAvailableCharacter(std::uint32_t serial) const;
    /// A season runs, and the server has told how its characters are.
    bool HasCharacterHpList() const;
    /// How often a character can still fight. Those that can't any more are last in either direction.
    std::int32_t GetRemainingUseCountForSort(std::uint32_t serial, bool isDescending) const;
    void OnSetupReceiver();
    void OnRemoveReceiver();
    void OnAreaInitialize();
    void OnInitializeEnigmaArea(const enigma_area_initialize_struct& enigma, const area_data_struct& areas);
    void OnInitializeAreaImmediatelyFollowing();
    bool IsPlayingCoreBrokenCutScene() const;
    std::vector<FieldEnigmaBossData> GetFieldEnigmaBossList() const;
    std::optional<FieldEnigmaBossData> GetMatchFieldEnigmaBossData(const MobFieldData& mob) const;
    bool IsOrderTargetEnemy(const MobFieldData& mob) const;
    void OnFinishInitializeArea();
    void OpenEnigmaTopMenu();
    /// The members of the guild in this enigma, by account id.
    std::map<std::uint32_t, enigma_ally_information_struct> AllyPlayerList;
    Event<> OnUpdateFieldAllyAccountData;
    std::uint64_t CurrentEnigmaScore() const;
    Event<> OnUpdateEnigmaScore;
    /// Answered by OnUpdateGuildMemberData.
    void RequestGuildMemberInfo();
    Event<const std::vector<enigma_ally_information_struct>&> OnUpdateGuildMemberData;
    // These tell their events what holds now.
    void SetActiveEnigmaOrder();
    void UpdateAcceptedTimeLimitEnigmaOrder();
    Event<const std::optional<enigma_order_struct>&> OnUpdateActiveEnigmaOrder;
    Event<bool> OnUpdateAcceptedTimeLimitEnigmaOrder;
    std::uint64_t ForceExitTime() const;
    Event<std::uint64_t> OnUpdateEnigmaForceExitTime;
    std::optional<std::uint64_t> EnigmaSeasonEndTime() const;
    std::vector<FormationCharacterHpData> CharacterHpList() const;
    /// Orders that have been given or fulfilled, until their banner has played.
    std::deque<enigma_order_struct> NotificationQueue;
};

} // namespace yondel
