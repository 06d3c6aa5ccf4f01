/*
 * Answers questions about one boss from three sources: its index finds the live object in the
 * field, the master rows tell its kind, and the shared server infos give its health and the
 * effects of its defeat. Nothing is cached, so each call reflects the infos as they are at that
 * moment.
 */
#include "modes/enigma/field_enigma_boss_data.h"

#include "field/objects/data/mob_field_data.h"
#include "field/objects/field_manager.h"

#include "engine/text.h"

namespace yondel {

void PassiveCodeData::FillFrom(
    const enigma_passive_information_struct& activated, const enigma_passive_information_struct& removed)
{
    // A code that is already set stays. The lists {7, 9} and then {3} give 7.
    const auto fill = [](std::uint32_t& code, const std::vector<std::uint32_t>& codes) {
        if (code == 0 && !codes.empty()) code = codes.front();
    };
    fill(allyActivateCode, activated.ally_passive_code);
    fill(allyRemoveCode, removed.ally_passive_code);
    fill(enemyActivateCode, activated.enemy_passive_code);
    fill(enemyRemoveCode, removed.enemy_passive_code);
}

// Keeps the index instead of a pointer to the mob, which may leave the field earlier than this
// object goes. The infos must not be null, since the methods below read them unchecked.
FieldEnigmaBossData::FieldEnigmaBossData(
    const yondel::MobFieldData& mob, std::vector<Row<EnigmaBossData>> rows, std::shared_ptr<const Infos> infos)
    : npcIndex(mob.BlockNpcTableIndex()), rows(std::move(rows)), infos(std::move(infos))
{
}

const MobFieldData* FieldEnigmaBossData::MobFieldData() const
{
    const auto& field = FieldManager::GetInstance();
    return field ? field->GetMobFieldData(npcIndex) : nullptr;
}

bool FieldEnigmaBossData::IsCore() const
{
    // One row of type 1 is enough to make the boss a core.
    return std::ranges::any_of(rows, [](const auto& row) { return row->bossType == 1; });
}

std::string FieldEnigmaBossData::MediumBossSpriteName() const
{
    const bool isNumbered = std::ranges::any_of(rows, [](const auto& row) { return row->iconType == 1; });
    // Numbered bosses have a sprite of their own, with the index padded to two digits: 3 gives
    // gvg_enemy03. The others share one sprite.
    return isNumbered ? Format("gvg_enemy{0:D2}", npcIndex) : "enigma_target_boss";
}

float FieldEnigmaBossData::CurrentHpRate() const
{
    std::uint64_t now = 0, max = 0;
    // Adds up health before dividing, so large enemies weigh more: 50 of 100 and 0 of 300 give
    // 0.125, not the average of 0.25.
    for (const auto& info : *infos) now += info.now_hp, max += info.max_hp;
    // Without infos, or with no maximum health, the result is 0 instead of a division by zero.
    return max == 0 ? 0 : static_cast<float>(now) / static_cast<float>(max);
}

PassiveCodeData FieldEnigmaBossData::PassiveCodesOnDefeat() const
{
    PassiveCodeData codes;
    // The infos are visited in order, so for each of the four codes the first info that has one
    // wins.
    for (const auto& info : *infos) codes.FillFrom(info.passive_on_defeat, info.remove_passive_on_defeat);
    return codes;
}

} // namespace yondel
