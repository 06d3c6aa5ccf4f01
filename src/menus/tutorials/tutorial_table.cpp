/*
 * Holds the fixed data of the tutorials and finds a row by flag key, by type or by window.
 * TutorialManager takes windows by type and drama ids by key, while a menu tutorial's window finds
 * its own row through its window index. The three lookups share one linear search that returns the
 * first match, so a key, type or window that is to be found must not appear in an earlier row.
 * Blank columns are common here, and the lookups take care that a blank never counts as a match.
 */
#include "menus/tutorials/tutorial_table.h"

#include "player/user_flag_keys.h"

namespace yondel {
namespace {

using enum WindowIndex;
using enum Tutorial::Written;
using Type = TutorialType;
using Key = UserFlagKey;

// The columns follow the order of Tutorial's members: window, type, flag key, drama, when the flag
// is written, and whether a menu can start it. Columns left off at the end take the member's
// default, so the row of FieldCamera has an empty key, drama 0, Elsewhere and false, and the row
// of HighRarityEquipStrengthening has drama 321 with Elsewhere. An empty pair of braces means no
// window or no type. For Elsewhere, other code has to set the flag;
// TutorialManager::EndMenuTutorial does so for tutorials begun with StartMenuTutorial.
constexpr Tutorial tutorials[] = {
    // Tutorials without a flag, or whose flag their own feature sets.
    {TutorialFieldCamera, Type::FieldCamera},
    {TutorialFieldMove, Type::FieldMove},
    {TutorialFieldMob1, Type::FieldMob1},
    {TutorialFieldNpc, Type::FieldNpc},
    {TutorialFieldMob2, Type::FieldMob2},
    {TutorialBattleAttack, Type::BattleAttack},
    {TutorialBattleSkill, Type::BattleSkill},
    {TutorialBattleHealing, Type::BattleHealing},
    {TutorialBattleAttackSkill, Type::BattleSkillAttack},
    {TutorialFieldMenu, Type::FieldMenu},
    {TutorialQuestAuto, Type::QuestAuto},
    {TutorialGuild, Type::Guild},
    {TutorialDuel, Type::Duel},
    {TutorialBattleColosseum, Type::Colosseum},
    {TutorialMenuColosseum, Type::ColosseumMenu},
    // Tutorials whose steps are a script.
    {TutorialWarpPoint, Type::WarpPoint, Key::IndexTutorialWarpPoint, 190, AtClosing},
    {TutorialSellGold, Type::SellGold, Key::IndexTutorialSellGold, 290, AtClosing},
    {TutorialShop, Type::Shop, Key::IndexTutorialShop, 185, AtClosing},
    {TutorialStaminaEmpty, Type::StaminaEmpty, Key::IndexTutorialStaminaEmpty, 350, AtClosing},
    {TutorialMap, Type::Map, Key::IndexTutorialMap, 360, AtClosing},
    {TutorialYondelFacility, Type::YondelFacility, Key::IndexTutorialYondelFacility, 130, AtClosing},
    {TutorialYondelExterior, Type::YondelExterior, Key::IndexTutorialYondelExterior, 170, AtOpening},
    {TutorialSmithing, Type::Smithing, Key::IndexTutorialSmithing, 135, AtOpening},
    {TutorialKibidango, Type::Kibidango, Key::IndexTutorialKibidango, 260, AtClosing},
    {TutorialLottery, Type::Lottery, Key::IndexTutorialLottery, 270, AtOpening},
    {TutorialLotterySetting, Type::LotteryFacilitySetting, Key::IndexTotorialLotterySetting, 265, AtOpening},
    {TutorialEvolutionLevel, Type::evolutionLevel, Key::IndexTutorialEvolutionLevel, 280, AtOpening},
    {TutorialEquipStrengthening, Type::EquipStrengthening, Key::IndexTutorialEquipStrengthening, 320, AtOpening},
    {TutorialHighRarityEquipStrengthening, Type::HighRarityEquipStrengthening,
        Key::IndexTutorialHighRarityEquipStrengthening, 321},
    {TutorialYondelFacilityLevelUp, Type::YondelFacilityLevelUp, Key::IndexTutorialYondelFacilityLevelUp, 340,
        AtClosing},
    {TutorialSkillStrengthening, Type::SkillStrengthening, Key::IndexTutorialSkillStrengthening, 136, AtOpening},
    {TutorialReviewFirst, Type::ReviewFirst, "FLAG_TUTORIAL_REVIEW_FIRST", 0, AtOpening},
    {TutorialReviewSecond, Type::ReviewSecond, "FLAG_TUTORIAL_REVIEW_SECOND", 0, AtOpening},
    {TutorialBeastFloor, {}, Key::IndexTutorialBeastFloor, 20100, AtClosing},
    // Tutorials of menus.
    {TutorialMenuFormation, {}, Key::IndexTutorialMenuCharaFormation, 101, Elsewhere, true},
    {TutorialMenuStatus, {}, Key::IndexTutorialMenuCharaStatus, 102, Elsewhere, true},
    {TutorialMenuEquipment, {}, Key::IndexTutorialMenuCharaEquipment, 103, Elsewhere, true},
    {TutorialMenuSkill, {}, Key::IndexTutorialMenuCharaSkill, 104, Elsewhere, true},
    {TutorialMenuStrengthening, {}, Key::IndexTutorialMenuCharaStrengthening, 105, Elsewhere, true},
    {TutorialMenuEvolution, {}, Key::IndexTutorialMenuCharaEvolution, 106, Elsewhere, true},
    {TutorialMenuLevelUp, {}, Key::IndexTutorialMenuCharaLevelUp, 107, Elsewhere, true},
    {TutorialMenuEquipmentBoard, {}, Key::IndexTutorialMenuCharaEquipmentBoard, 109, Elsewhere, true},
    {TutorialMenuWarehounseWeapon, {}, Key::IndexTutorialMenuWarehounseWeapon, 112, Elsewhere, true},
    {TutorialMenuWarehounseMaterial, {}, Key::IndexTutorialMenuWarehounseMaterial, 113, Elsewhere, true},
    {TutorialMenuEnigmaFormation, {}, Key::IndexTutorialMenuEnigmaFormation, 125, Elsewhere, true},
    {TutorialMenuFormationSelect, {}, Key::IndexTutorialMenuFormationSelect, 440, Elsewhere, true},
    {TutorialMenuAuxiliaryEquip, {}, Key::IndexTutorialMenuAuxiliaryEquip, 450, Elsewhere, true},
    {TutorialMenuAdventureGuide, {}, Key::IndexTutorialAdventureGuide, 20300, Elsewhere, true},
    {TutorialStoryQuestReward, {}, Key::IndexTutorialStoryQuestReward, 970, AtClosing, true},
    {TutorialYondelLevelUp, {}, Key::IndexTutorialYondelLevelUp, 200, AtClosing, true},
    {TutorialWarpFaclityLevelUp, {}, Key::IndexTutorialWarpFaclityLevelUp, 510, Elsewhere, true},
    {TutorialYondelExteriorStrength, {}, Key::IndexTutorialYondelExteriorStrength, 520, AtClosing, true},
    {TutorialAutopilot, Type::Autopilot, Key::IndexTutorialAutopilot, 271, Elsewhere, true},
    {TutorialFriend, Type::Friend, Key::IndexTutorialFriend, 430, Elsewhere, true},
    {TutorialAnimaEnhance, Type::AnimaEnhance, Key::IndexTutorialAnimaEnhance, 530, AtClosing, true},
    // Dramas without a window, which other features play.
    {{}, {}, Key::IndexTutorialMenuCharaFirst, 100},
    {{}, {}, Key::IndexTutorialMenuWarehounseChara, 110},
    {{}, {}, Key::IndexTutorialMenuWarehounseMob, 111},
    {{}, {}, Key::IndexTutorialYondelBattleTopMenuPartBattle, 30050},
    {{}, {}, Key::IndexTutorialYondelBattleTopMenu, 30051},
};

// Searches by whichever member is passed, so one function serves all three lookups. The row is
// returned by value, and a caller may change its copy without touching the table.
template <class Value, class Member> Tutorial With(Member member, const Value& value)
{
    // An optional member compares directly with a plain value, and an empty optional never equals
    // one. Two empty optionals do equal each other, which ShownBy has to guard against.
    const auto found = std::ranges::find_if(tutorials, [&](const Tutorial& one) { return one.*member == value; });
    // The empty Tutorial has drama 0 and no window. UIMenuTutorialBase::Open closes at once on
    // such a drama id, but code that dereferences the window must know that its type has a row.
    return found == std::end(tutorials) ? Tutorial{} : *found;
}

} // namespace

// Without the test, an empty key would match the first row with a blank key, that of FieldCamera.
// OfType needs no such test, as it always gets a real type and rows without one can't match it.
Tutorial Tutorial::OfKey(std::string_view key) { return key.empty() ? Tutorial{} : With(&Tutorial::key, key); }
Tutorial Tutorial::OfType(TutorialType type) { return With(&Tutorial::type, type); }
Tutorial Tutorial::ShownBy(const WindowBase& window)
{
    // A window without an index would otherwise match the first row that has no window, the one
    // with drama 100.
    return window.ThisWindowIndex ? With(&Tutorial::window, window.ThisWindowIndex) : Tutorial{};
}

} // namespace yondel
