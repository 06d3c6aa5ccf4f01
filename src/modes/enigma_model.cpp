/*
 * Defines members of EnigmaModel whose bodies consist of NOT_BUILT_YET alone, so no arguments are
 * read and no state changes. Where a member has a result, the macro is given a neutral value:
 * false, 0, an empty object or a null row. Callers such as UIEnigmaTeamFormation must cope with
 * these values.
 */
#include "modes/enigma_model.h"

#include "engine/log.h"

namespace yondel {

bool EnigmaModel::IsNowEnigmaMode() const { NOT_BUILT_YET(false); }
BattleFormation EnigmaModel::GetFormation() const { NOT_BUILT_YET({}); }
std::uint32_t EnigmaModel::CurrentEnigmaCode() const { NOT_BUILT_YET(0); }
bool EnigmaModel::HasCharacterHpList() const { NOT_BUILT_YET(false); }
std::int32_t EnigmaModel::GetRemainingUseCountForSort(std::uint32_t, bool) const { NOT_BUILT_YET(0); }
void EnigmaModel::OnSetupReceiver() { NOT_BUILT_YET(); }
void EnigmaModel::OnRemoveReceiver() { NOT_BUILT_YET(); }
void EnigmaModel::OnAreaInitialize() { NOT_BUILT_YET(); }
void EnigmaModel::OnInitializeEnigmaArea(const enigma_area_initialize_struct&, const area_data_struct&)
{
    NOT_BUILT_YET();
}
void EnigmaModel::OnInitializeAreaImmediatelyFollowing() { NOT_BUILT_YET(); }
bool EnigmaModel::IsPlayingCoreBrokenCutScene() const { NOT_BUILT_YET(false); }
void EnigmaModel::OnFinishInitializeArea() { NOT_BUILT_YET(); }
std::uint64_t EnigmaModel::CurrentEnigmaScore() const { NOT_BUILT_YET(0); }
void EnigmaModel::OpenEnigmaTopMenu() { NOT_BUILT_YET(); }
void EnigmaModel::RequestGuildMemberInfo() { NOT_BUILT_YET(); }
void EnigmaModel::SetActiveEnigmaOrder() { NOT_BUILT_YET(); }
void EnigmaModel::UpdateAcceptedTimeLimitEnigmaOrder() { NOT_BUILT_YET(); }
std::uint64_t EnigmaModel::ForceExitTime() const { NOT_BUILT_YET(0); }
// An empty optional stands for an unknown end, which a time of 0 couldn't express.
std::optional<std::uint64_t> EnigmaModel::EnigmaSeasonEndTime() const { NOT_BUILT_YET({}); }

// With an empty list, UIEnigmaTeamFormation counts each team member as new to the season.
std::vector<FormationCharacterHpData> EnigmaModel::CharacterHpList() const { NOT_BUILT_YET({}); }
// A null row means no season: UIEnigmaTeamFormation then leaves its season labels alone and
// refuses to save.
Row<EnigmaSeasonData> EnigmaModel::CurrentSeasonData() const { NOT_BUILT_YET(nullptr); }
// True, unlike the other yes-or-no members here, so this test rules out no character.
bool EnigmaModel::IsAvailableCharacter(std::uint32_t) const { NOT_BUILT_YET(true); }
std::vector<FieldEnigmaBossData> EnigmaModel::GetFieldEnigmaBossList() const { NOT_BUILT_YET({}); }
std::optional<FieldEnigmaBossData> EnigmaModel::GetMatchFieldEnigmaBossData(const MobFieldData&) const
{
    NOT_BUILT_YET({});
}
bool EnigmaModel::IsOrderTargetEnemy(const MobFieldData&) const { NOT_BUILT_YET(false); }

} // namespace yondel
