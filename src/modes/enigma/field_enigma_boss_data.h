#pragma once
#include "core/common.h"
#include "masterdata/records.h"
#include "protocol/structs.h"

namespace yondel {

class MobFieldData;

/// The passive skills that an order or a boss's defeat switches on or off; 0 means none.
struct PassiveCodeData {
    std::uint32_t allyActivateCode = 0, allyRemoveCode = 0, enemyActivateCode = 0, enemyRemoveCode = 0;
    /// Replaces each code that is still 0 by the first in its list.
    void FillFrom(const enigma_passive_information_struct& activated, const enigma_passive_information_struct& removed);
};

/// A boss of the enigma in the field. Later updates from the server also change this object.
class FieldEnigmaBossData {
public:
    using Infos = std::vector<enigma_boss_information_struct>;
    FieldEnigmaBossData() = default;
    FieldEnigmaBossData(
        const yondel::MobFieldData& mob, std::vector<Row<EnigmaBossData>> rows, std::shared_ptr<const Infos> infos);

    /// None if the boss has left the field.
    const yondel::MobFieldData* MobFieldData() const;
    bool IsCore() const;
    std::string MediumBossSpriteName() const;
    /// The remaining health of all enemies in the boss's battle together, from 0 to 1.
    float CurrentHpRate() const;
    PassiveCodeData PassiveCodesOnDefeat() const;

private:
    std::uint32_t npcIndex = 0;
    std::vector<Row<EnigmaBossData>> rows;
    std::shared_ptr<const Infos> infos = std::make_shared<Infos>();
};

} // namespace yondel
