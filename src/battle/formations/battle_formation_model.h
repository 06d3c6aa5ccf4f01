#pragma once
#include "battle/formations/battle_formation.h"
#include "core/draft.h"
#include "net/hearing.h"

namespace yondel {

/// The teams that the area server keeps for the player, and the formations that he has learnt. Teams that the client
/// proposes come from RecommendedFormations.
class BattleFormationModel final : public ListeningModel {
public:
    static BattleFormationModel& Get() { return GetModel<BattleFormationModel>(); }
    BattleFormationModel() { OnSetupReceiver(); }

    void Initialize() { RequestInfo(); }
    /// Answered by OnReceiveInfo and OnUpdateBattleFormationList.
    static void RequestInfo();
    /// What the player has changed so far.
    void KeepEdited(const BattleFormation& edited) { formation.Set(edited); }
    /// Sends it.
    static void UpdateInfo(const BattleFormation& edited);
    static void RequestGetFormation(std::uint64_t code, std::uint32_t campaignCode);

    /// Also after a refusal, with the teams that still hold.
    Event<const BattleFormation&> OnReceiveInfo;
    Event<std::uint64_t> OnGetFormationSucceeded;
    Event<> OnUpdateBattleFormationList;

    /// Without teams until the server has told them.
    const BattleFormation& BattleFormationInfo() const { return *formation; }
    const BattleFormationTeam* GetActiveFormationTeam() const { return formation->GetActiveFormation(); }
    /// Of the character that leads the team in use.
    std::optional<std::uint32_t> LeaderSerial() const { return leaderSerial; }
    std::uint32_t GetActiveFormationLeaderCharacterSerial() const { return leaderSerial.value_or(0); }
    Shared<CharacterInventoryInfo> LeaderCharaInfo() const;
    int PlayerTeamLevel() const;
    /// Of those who stand in the team in use.
    std::vector<std::uint64_t> ActiveCharacterCodes() const;
    /// The places of the team in use; none where nobody stands.
    std::vector<Shared<CharacterInventoryInfo>> ActiveTeamCharacters() const;

    const std::vector<std::uint64_t>& OwnBattleFormationList() const { return ownedCodes; }
    /// Their rows; a code without one is left out.
    std::vector<Row<BattleFormationTableData>> OwnedFormations() const;
    /// The level of this formation that the player has, or none.
    Row<BattleFormationTableData> OwnedOfGroup(std::uint32_t formationGroup) const;
    /// The row of this code when he has any level of its formation.
    Row<BattleFormationTableData> OwnSameTypeBattleFormation(std::uint64_t code) const;

    // A formation is named "Wedge Lv2".
    static std::string GetBattleFormationDataName(const BattleFormationTableData& row);
    static std::string GetBattleFormationDataLevel(const BattleFormationTableData& row);

private:
    void Listen() override;
    void OnReseiveBattleFormationInfo(const A2C_update_battleformation& update);
    void OnResponseChangeBattleForamtion(const A2C_response_change_battleformation& reply);
    void OnResponseBattleForamtionList(const A2C_response_battleformationlist& reply);
    void OnResponseGetBattleForamtion(const A2C_response_get_battleformation& reply);

    Draft<BattleFormation> formation;
    std::vector<std::uint64_t> ownedCodes;
    std::optional<std::uint32_t> leaderSerial;
};

} // namespace yondel
