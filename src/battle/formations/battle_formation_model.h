#pragma once
#include "battle/formations/battle_formation.h"
#include "net/draft.h"
#include "net/hearing.h"
#include "protocol/battle_forward.h"

namespace yondel {

/// The teams that the area server stores for the player, and the formations that the player has learnt.
/// RecommendedFormations proposes teams.
class BattleFormationModel final : public ListeningModel {
public:
    static BattleFormationModel& Get() { return GetModel<BattleFormationModel>(); }
    BattleFormationModel() { OnSetupReceiver(); }

    void Initialize() { RequestInfo(); }
    /// The server's answer raises OnReceiveInfo and OnUpdateBattleFormationList.
    static void RequestInfo();
    /// Keeps the player's changes without sending them.
    void KeepEdited(const BattleFormation& edited) { formation.Set(edited); }
    /// Sends the player's changes.
    static void UpdateInfo(const BattleFormation& edited);
    static void RequestGetFormation(std::uint64_t code, std::uint32_t campaignCode);

    /// Also raised after a refusal, with the teams that are still valid.
    Event<const BattleFormation&> OnReceiveInfo;
    Event<std::uint64_t> OnGetFormationSucceeded;
    Event<> OnUpdateBattleFormationList;

    /// Has no teams until the server has sent them.
    const BattleFormation& BattleFormationInfo() const { return *formation; }
    const BattleFormationTeam* GetActiveFormationTeam() const { return formation->GetActiveFormation(); }
    /// The serial of the active team's leader. While no team is active, that of the last active team.
    std::optional<std::uint32_t> LeaderSerial() const { return leaderSerial; }
    std::uint32_t GetActiveFormationLeaderCharacterSerial() const { return leaderSerial.value_or(0); }
    Shared<CharacterInventoryInfo> LeaderCharaInfo() const;
    int PlayerTeamLevel() const;
    /// The codes of the active team's characters.
    std::vector<std::uint64_t> ActiveCharacterCodes() const;
    /// One entry for each place of the active team; null where it is empty.
    std::vector<Shared<CharacterInventoryInfo>> ActiveTeamCharacters() const;

    const std::vector<std::uint64_t>& OwnBattleFormationList() const { return ownedCodes; }
    /// The rows of the owned formations; codes without a row are left out.
    std::vector<Row<BattleFormationTableData>> OwnedFormations() const;
    /// The row of this formation at the level that the player owns; none if they don't own it.
    Row<BattleFormationTableData> OwnedOfGroup(std::uint32_t formationGroup) const;
    /// The row of this code if the player owns any level of its formation.
    Row<BattleFormationTableData> OwnSameTypeBattleFormation(std::uint64_t code) const;

    // The two parts of a formation's name, such as "Wedge" and "Lv2".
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
