/*
 * Works out the point where the automatic battle camera looks. LookPosition is called with the
 * elapsed time. It keeps a current focus for a few seconds, lets ChooseFocus pick the next one
 * outside raids, and otherwise averages the places of living heroes. The fighters are held as
 * references that may become empty, so they are tested before use. ChooseFocus also remembers
 * earlier HP and announced skills, so calling it changes what the next call finds.
 */
#include "battle/camera/battle_camera_focus.h"

#include "battle/battle_object_data.h"
#include "battle/skills/battle_skill_param.h"
#include "core/ui_utility.h"

#include <numeric>

namespace yondel {
namespace {

std::optional<Vec3> MeanOf(const std::vector<Vec3>& places)
{
    if (places.empty()) return std::nullopt;
    return std::accumulate(places.begin(), places.end(), Vec3(0)) / static_cast<float>(places.size());
}

// The limits lie at plus and minus `range` around the origin, with range.y applied to z. With
// range (10, 20), a hero at x 12, z -25 is in row 0, column 2, so cell 2; the origin is in cell 4.
// Among equally full cells the lowest number wins.
void KeepFullestCell(std::vector<Vec3>& places, Vec2 range)
{
    const auto third = [](float at, float limit) { return at < -limit ? 0 : at < limit ? 1 : 2; };
    const auto cellOf = [&](Vec3 place) { return third(place.z, range.y) * 3 + third(place.x, range.x); };
    int counts[9] = {};
    for (const Vec3 place : places) ++counts[cellOf(place)];
    const auto fullest = std::ranges::max_element(counts) - counts;
    std::erase_if(places, [&](Vec3 place) { return cellOf(place) != fullest; });
}

} // namespace

bool BattleCameraFocus::IsFocusTargetableCharacter(const BattleObjectData& fighter)
{
    return fighter.IsPlayer() && !fighter.IsYondelParts();
}

void BattleCameraFocus::AddCharacter(BattleObjectData& hero) { FocusTargetCharacters.emplace_back(&hero); }
void BattleCameraFocus::AddYondel(BattleObjectData& yondel) { FocusTargetYondels.push_back({&yondel, yondel.NowHp()}); }

// The first hero in the list decides the player, so nobody is added while the list is empty.
void BattleCameraFocus::OnBattleCharacterAppear(BattleObjectData& fighter)
{
    const auto first = FocusTargetCharacters.empty() ? nullptr : FocusTargetCharacters.front();
    if (first && first->PlayerID == fighter.PlayerID && IsFocusTargetableCharacter(fighter)) AddCharacter(fighter);
}

void BattleCameraFocus::OnBattleCharacterDisappear(BattleObjectData& fighter)
{
    std::erase(FocusTargetCharacters, &fighter);
}

std::vector<Vec3> BattleCameraFocus::LivingPlaces() const
{
    std::vector<Vec3> places;
    for (const auto& hero : FocusTargetCharacters)
        if (hero && hero->NowHp() > 0) places.push_back(hero->Position());
    return places;
}

std::optional<Vec3> BattleCameraFocus::Middle() const { return MeanOf(LivingPlaces()); }

BattleObjectData* BattleCameraFocus::FallenYondel() const
{
    for (const Yondel& yondel : FocusTargetYondels)
        if (yondel.data && yondel.data->NowHp() == 0) return yondel.data.Get();
    return nullptr;
}

BattleObjectData* BattleCameraFocus::ChooseFocus()
{
    // Comparing also stores the present HP. A fall from 500 to 480 is reported once, and the next
    // call compares 480 with 480. Yondels after the one returned keep their old value, so their
    // damage is still noticed later.
    for (Yondel& yondel : FocusTargetYondels)
        if (yondel.data && yondel.data->NowHp() < std::exchange(yondel.lastHp, yondel.data->NowHp()))
            return yondel.data.Get();

    std::vector<BattleObjectData*> candidates;
    for (const auto& hero : FocusTargetCharacters) {
        if (!hero || hero->NowHp() == 0) continue;
        if (static_cast<float>(hero->NowHp()) <= AUTO_TARGET_CHARA_LIMIT_HP * static_cast<float>(hero->MaxHp)) {
            candidates.push_back(hero.Get());
            continue;
        }
        // A skill makes its hero a candidate once, when it becomes usable, and again only after it
        // has been seen unusable. A hero with two newly usable skills is entered twice and is
        // twice as likely to be drawn.
        for (const auto& [index, slot] : hero->GetSkillList()) {
            if (index < BattleObjectData::firstActiveSlot || index >= BattleObjectData::noSlot) continue;
            if (!slot->IsUsable())
                announcedSkills.erase(slot);
            else if (announcedSkills.insert(slot).second)
                candidates.push_back(hero.Get());
        }
    }
    return candidates.empty() ? nullptr : candidates[UIUtility::Random(0, static_cast<int>(candidates.size()) - 1)];
}

std::optional<Vec3> BattleCameraFocus::LookPosition(float deltaTime, Vec2 heatMapRange, bool isRaid)
{
    auto& focus = autoForcusTargetData;
    // A focus dropped here can be replaced in the same call, except in a raid.
    if (focus && ((autoForcusTime += deltaTime) >= AUTO_TARGET_FINISH_TIME || focus->NowHp() == 0)) DropFocus();
    if (!focus && !isRaid) {
        focus = ChooseFocus();
        autoForcusTime = 0;
    }
    if (focus && focus->IsPlayer()) return focus->Position();
    std::vector<Vec3> places = LivingPlaces();
    // The yondel pulls the mean toward itself but keeps the heroes in account: with four heroes at
    // x 0 and the yondel at x 14, the result is 10 * 14 / 14 = 10.
    if (focus)
        places.insert(places.end(), DANGER_YONDEL_NEAR_LEVEL, focus->Position());
    else if (!isRaid && heatMapRange != Vec2(0))
        KeepFullestCell(places, heatMapRange);
    return MeanOf(places);
}

} // namespace yondel
