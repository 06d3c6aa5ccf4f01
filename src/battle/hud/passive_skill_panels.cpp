/*
 * Announces the passive effects at the start of a battle in two separate displays.
 * UIBattlePassiveSkillEffect gathers entries from all fighters, then a routine slides them in and
 * out as cards, a column for each side at the same time. UIBattleTeamPassiveSkillEffect picks a
 * single team skill and shows its kind and strength together with two effects. Both switch their
 * own object on in Setup and off again at the end of their routine.
 */
#include "battle/hud/passive_skill_panels.h"

#include "battle/battle_manager.h"
#include "battle/battle_object_data.h"
#include "battle/hud/hud_utility.h"
#include "battle/objects/object_kinds.h"
#include "core/ui_utility.h"
#include "field/camera/camera_util.h"
#include "field/effects/effect_handle.h"
#include "field/effects/effect_id.h"
#include "field/effects/effect_request.h"
#include "field/effects/effect_root_controller.h"
#include "masterdata/database_asset.h"
#include "masterdata/helpers/library_table_helper.h"
#include "masterdata/helpers/skill_table_helper.h"
#include "masterdata/helpers/string_table_helper.h"
#include "masterdata/lookup.h"
#include "masterdata/schema.h"
#include "social/profile/player_information.h"
#include "ui/widgets.h"

#include "engine/camera.h"
#include "engine/numbers.h"

namespace yondel {

namespace {

using Entry = UIBattlePassiveSkillEffectPanel::Entry;

template <class Skill> Entry EntryOf(const Skill& skill, const BattleObjectData& owner, bool isDailyBuff = false)
{
    return {BattleIconOf(owner), std::string(skill.name), std::string(skill.description), isDailyBuff};
}
void AddLeaderSkill(std::vector<Entry>& entries, std::uint32_t code, const BattleObjectData& owner)
{
    // Code 0 stands for no leader skill, so it adds nothing even if the table has a row for it.
    if (const auto skill = LeaderSkillTableHelper::GetLeaderSkillData(code); skill && code != 0)
        entries.push_back(EntryOf(*skill, owner));
}
bool IsDailyBuff(std::uint32_t code)
{
    return First(DailyBuffTableHelper::DailyBuffGroupTable(), Is(&DailyBuffGroupData::PassiveCode, code)) != nullptr;
}

std::optional<std::size_t> TypeOf(const PassiveSkillData& skill)
{
    // A skill may name a second one. If the two cover the physical and the magic side of the same
    // value, they count as one combined type, whichever comes first: physical attack with magic
    // attack gives 4, physical attack alone gives 0. The result is an index into the panel's
    // types.
    const auto also = OrEmpty(PassiveSkillTableHelper::GetPassiveSkillData(skill.addititonalCode)).effectType;
    switch (skill.effectType) {
    case enum_effecttype::rate_hp:
        return 6;
    case enum_effecttype::rate_physics_attack:
        return also == enum_effecttype::rate_magic_attack ? 4 : 0;
    case enum_effecttype::rate_magic_attack:
        return also == enum_effecttype::rate_physics_attack ? 4 : 1;
    case enum_effecttype::rate_physics_defence:
        return also == enum_effecttype::rate_magic_defence ? 5 : 2;
    case enum_effecttype::rate_magic_defence:
        return also == enum_effecttype::rate_physics_defence ? 5 : 3;
    default:
        return std::nullopt;
    }
}

} // namespace

void UIBattlePassiveSkillEffectPanel::Set(const Entry& entry)
{
    object.SetActive(true);
    characterIcon->Set(entry.icon);
    nameLabel->SetText(entry.name);
    descriptionLabel->SetText(entry.description);
    UIUtility::SetActive(dailyBuffIcon, entry.isDailyBuff);
}
void UIBattlePassiveSkillEffectPanel::Slide(bool in, float distance, float seconds)
{
    const Vec3 outside{distance, 0, 0};
    // Moves only the card inside the panel. Sliding in has to start from outside, so the card is
    // put there first; sliding out starts from where the card is.
    if (in) card->transform.SetLocalPosition(outside);
    TweenPosition::Begin(*card, seconds, in ? Vec3(0) : outside);
}

void UIBattlePassiveSkillEffect::Setup()
{
    const auto& battle = BattleManager::GetInstance();
    if (!battle) return;
    Entries ofPlayer, leaders, passives, ofMonsters;
    const auto formation = DatabaseAsset::GetInstance().GetBattleFormationData(battle->SelfFormationCode());
    for (const BattleObjectData* fighter : Fighters()) {
        const auto* hero = dynamic_cast<const PlayerBattleData*>(fighter);
        if (!hero) AddLeaderSkill(ofMonsters, OrEmpty(fighter->mobData).leaderSkill, *fighter);
        // Heroes of other players are left out, and monsters have been dealt with above.
        if (!hero || !hero->IsSelf()) continue;
        // Inside this loop only the formation goes into ofPlayer, so the list being empty means
        // that it hasn't been added yet. It thus appears once, with the icon of the first own
        // hero.
        if (formation && battle->SelfFormationCode() != 0 && ofPlayer.empty()) {
            battle->CreatePassiveSkillEffect(hero->Position());
            ofPlayer.push_back(
                {BattleIconOf(*hero), std::string(formation->name), TextOf("DIC_BATTLE_FORMATION_EFFECT")});
        }
        for (const std::uint32_t code : hero->PlayerInformation.passiveskills) {
            const auto skill = PassiveSkillTableHelper::GetPassiveSkillData(code);
            if (!skill || !skill->isVisible) continue;
            battle->CreatePassiveSkillEffect(hero->Position());
            passives.push_back(EntryOf(*skill, *hero, IsDailyBuff(code)));
        }
        AddLeaderSkill(leaders, OrEmpty(OrEmpty(hero->charaData).skill).leaderSkillCode, *hero);
    }
    // Leader skills and passives were collected apart so that the cards come in the order
    // formation, leaders, passives, and not hero by hero.
    ofPlayer.insert(ofPlayer.end(), leaders.begin(), leaders.end());
    ofPlayer.insert(ofPlayer.end(), passives.begin(), passives.end());
    StopRoutines();
    object.SetActive(true);
    // The object may still be inactive through a parent, in which case no routine is started.
    if (object.Active()) StartRoutine(Present(ofPlayer, ofMonsters));
}
Routine UIBattlePassiveSkillEffect::Present(Entries ofPlayer, Entries ofMonsters)
{
    constexpr float distance = 700;
    // The columns run side by side and enter from opposite directions. The monsters' column is
    // started without waiting, and the object stays on until both are done. The lists are passed
    // by value because the routines outlive the call to Setup.
    const Running monsters = StartRoutine(ShowColumn(mobInfoPanels, ofMonsters, distance));
    co_await ShowColumn(playerInfoPanels, ofPlayer, -distance);
    co_await Until([monsters] { return monsters.Done(); });
    object.SetActive(false);
}
Routine UIBattlePassiveSkillEffect::ShowColumn(Panels panels, Entries entries, float distance)
{
    for (std::size_t first = 0;; first += panels.size()) {
        // Hiding comes before the test for the end, so the last page is cleared too. Three panels
        // and seven entries give pages of 3, 3 and 1 cards. Without panels the index would never
        // advance, hence the second condition.
        for (const auto& panel : panels) UIUtility::SetActive(panel, false);
        if (first >= entries.size() || panels.empty()) co_return;
        const std::size_t count = std::min(panels.size(), entries.size() - first);
        for (std::size_t i = 0; i < count; ++i) {
            panels[i]->Set(entries[first + i]);
            panels[i]->Slide(true, distance, slideTime);
        }
        // The slide runs during this wait, so its time is added to the reading time. With the
        // default values a page takes 0.25 + 1.5 + 0.25 = 2 seconds.
        co_await Seconds(slideTime + readingTime);
        for (std::size_t i = 0; i < count; ++i) panels[i]->Slide(false, distance, slideTime);
        co_await Seconds(slideTime);
    }
}

void UIBattleTeamPassiveSkillEffect::Setup()
{
    object.SetActive(false);
    const auto& battle = BattleManager::GetInstance();
    if (!battle) return;
    for (const std::uint32_t code : battle->SelfTeamPassiveCode) {
        const auto skill = PassiveSkillTableHelper::GetPassiveSkillData(code);
        if (!skill || !skill->isBattleStartEffect) continue;
        const auto type = TypeOf(*skill);
        // The first skill marked for the start of battle decides alone; if its type has no
        // picture, the panel stays hidden.
        if (!type) return;
        for (std::size_t i = 0; i < types.size(); ++i) UIUtility::SetActive(types[i], i == *type);
        // An effect value of 25.7 is cut to 25 and gives 125 percent, which the label shows as
        // 1.25.
        const int buffScale = TruncateTo<int>(std::trunc(skill->effectValue) + 100);
        labelScale->SetText(Format("{0:F2}", static_cast<float>(buffScale) / 100));
        object.SetActive(true);
        if (object.Active()) StartRoutine(Present(buffScale));
        return;
    }
}
Routine UIBattleTeamPassiveSkillEffect::Present(int buffScale)
{
    EffectHandle first;
    EffectOwner owner;
    EffectRootController::CreateOneShotUIEffect({.id = EffectID::BattleTeamPassiveFirstEffect}, first.Expect());
    co_await Seconds(2);
    auto* root = EffectRootController::FindEffectRoot();
    if (const Camera* camera = CameraUtil::FindMainCamera(); camera && root) {
        // The limits belong to the higher step: 149 still gets the first effect, 150 the second
        // and 200 the third. Without a camera or an effect root this effect is skipped, but the
        // panel stays for the same time.
        const int id = buffScale < limitUpper ? EffectID::BattleTeamPassiveSecond1Effect
                       : buffScale < limitMax ? EffectID::BattleTeamPassiveSecond2Effect
                                              : EffectID::BattleTeamPassiveSecond3Effect;
        root->CreateEffectToController(
            {.id = id, .pos = camera->transform.Position() + camera->transform.Forward() * 3.0f}, {owner});
    }
    co_await Seconds(2);
    object.SetActive(false);
}

} // namespace yondel
