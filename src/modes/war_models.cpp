/*
 * Supplies the war's windows with banner names, label colours and formatted texts, tells whether
 * the chat is unlocked, and hands out the attack formation. The banner functions and texts depend
 * only on their arguments and the game's text table, so they can be called at any time.
 * GetAttackFormation works on the stored AttackFormation instead.
 */
#include "modes/war_models.h"

#include "masterdata/helpers/string_table_helper.h"
#include "player/user_flag_model.h"

#include "engine/log.h"

namespace yondel {

void WarModel::OnSetupReceiver() { NOT_BUILT_YET(); }
void WarModel::OnRemoveReceiver() { NOT_BUILT_YET(); }
void WarHistoryModel::OnSetupReceiver() { NOT_BUILT_YET(); }
void WarHistoryModel::OnRemoveReceiver() { NOT_BUILT_YET(); }
void WarRankingModel::OnSetupReceiver() { NOT_BUILT_YET(); }
void WarRankingModel::OnRemoveReceiver() { NOT_BUILT_YET(); }
BattleFormation WarModel::GetAttackFormation()
{
    // The result of the call is ignored, and what counts is whether AttackFormation holds a value
    // afterwards. If it doesn't, the caller gets an empty formation, so it must check for an
    // active team before using one. A formation that exists is returned as a copy, and changes to
    // that copy don't reach the model.
    if (!AttackFormation) SetRecommandTeamDeck();
    return AttackFormation.value_or(BattleFormation());
}
std::string WarModel::GetWarFieldMapEnemyNumberSpriteName(std::uint32_t) { NOT_BUILT_YET(""); }
bool WarModel::IsNowWarMode() const { NOT_BUILT_YET(false); }
bool WarModel::UpdateChatEnable()
{
    return UserFlagModel::GetCategory(UserFlagKey::CategorySnario)
        .GetFlag(UserFlagKey::IndexSinarioContentsOpenWarChat);
}
void WarModel::RequestWarData(bool) { NOT_BUILT_YET(); }
void WarModel::OnAreaInitialize() { NOT_BUILT_YET(); }
void WarModel::OnInitializeWarArea(const war_area_initialize_struct&, area_data_struct&) { NOT_BUILT_YET(); }
void WarModel::RequestWarMenuOpen() { NOT_BUILT_YET(); }
void WarModel::RequestExitWarArea() { NOT_BUILT_YET(); }
void WarModel::OnFinishInitializeArea() { NOT_BUILT_YET(); }
void WarModel::OnSendBlockObjectTouch(FieldObjectData&, FieldObjectData&) { NOT_BUILT_YET(); }
const WarModelPlayerInfo* WarModel::GetEnemyGroupPlayerByObjectID(std::uint32_t) const { NOT_BUILT_YET(nullptr); }
void WarModel::RequestGroupMemberInfo(std::uint32_t) { NOT_BUILT_YET(); }
void WarHistoryModel::Request(std::uint32_t) { NOT_BUILT_YET(); }
bool WarModel::IsBattleEnemyStrong() const { NOT_BUILT_YET(false); }
void WarModel::ReuqestBattleJoin() { NOT_BUILT_YET(); }
void WarModel::OnClickWarStartEntryFeed() { NOT_BUILT_YET(); }
void WarModel::OnClickWarEndMatching() { NOT_BUILT_YET(); }
bool WarModel::RequestStartBattle(enum_response_war_team_confirm::type) { NOT_BUILT_YET(false); }
bool WarModel::IsCharacterUsed(std::uint32_t) const { NOT_BUILT_YET(false); }
bool WarModel::SetRecommandTeamDeck() { NOT_BUILT_YET(false); }

std::string WarModel::GetWarSpeciesBannerSpriteName(WarSpecies species)
{
    constexpr std::array names{"none", "human", "elf", "dwarf", "ork"};
    const auto index = static_cast<std::size_t>(species);
    // A number outside the table falls back to the first name: Dwarf is 3 and gives banner_dwarf,
    // while 7 gives banner_none. A negative number becomes a huge one in the unsigned cast and is
    // caught by the same comparison.
    return Format("banner_{0}", names[index < names.size() ? index : 0]);
}
Color WarModel::GetWarSpeciesBannerLabelEffectColor(WarSpecies species)
{
    // One colour for each species in the order of the enum, with None first. A new species needs
    // its entry at the same place here and among the banner names, or it is shown as None.
    constexpr Color colors[] = {
        {0, 0, 0}, {0.29f, 0.29f, 0.3f}, {0.25f, 0.27f, 0.2f}, {0.42f, 0.29f, 0.06f}, {0.18f, 0.28f, 0.22f}};
    const auto index = static_cast<std::size_t>(species);
    return colors[index < std::size(colors) ? index : 0];
}
std::string WarModel::GetBattleRecordString2(std::uint32_t wins, std::uint32_t losses)
{
    // The wins fill the first place in the text and the losses the second, so swapping the
    // arguments would swap the record on screen.
    return TextOf("DIC_WAR_MENU_BATTLE_RECORD_FORMAT_2", wins, losses);
}
std::string WarModel::GetRankingString(std::uint32_t rank) { return TextOf("DIC_CMN_RANKING_FORMAT", rank); }
std::string WarModel::GetRemaingingPeopleString(std::uint32_t current, std::uint32_t max)
{
    return TextOf("DIC_WAR_MEMBER_LIST_REMAINING_PEOPLE_FORMAT", current, max);
}

} // namespace yondel
