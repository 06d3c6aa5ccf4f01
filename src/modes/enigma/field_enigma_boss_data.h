#pragma once
#include "core/common.h"
#include "masterdata/records.h"
#include "protocol/structs.h"

namespace yondel {

class MobFieldData;

/// The passive skills that something switches on or off; 0 for none.
struct PassiveCodeData {
    std::uint32_t allyActivateCode = 0, allyRemoveCode = 0, enemyActivateCode = 0, enemyRemoveCode = 0;
    /// Each code that is still 0 becomes the first of its list.
    void FillFrom(const enigma_passive_information_struct& activated, const enigma_passive_information_struct& removed);
};

/// A boss of the enigma that stands in the field. It follows what the server tells later.
class FieldEnigmaBossData {
public:
    using Infos = std::vector<enigma_boss_information_struct>;
    FieldEnigmaBossData() = default;
    FieldEnigmaBossData(
        const yondel::MobFieldData& mob, std::vector<Row<EnigmaBossData>> rows, std::shared_ptr<const Infos> infos);

    /// None when it has left the field.
    const yondel::MobFieldData* MobFieldData() const;
    bool IsCore() const;
    std::string MediumBossSpriteName() const;
    /// Of all who fight in its battle together.
    float CurrentHpRate() const;
    PassiveCodeData PassiveCodesOnDefeat() const;

private:
    std::uint32_t npcIndex = 0;
    std::vector<Row<EnigmaBossData>> rows;
    std::shared_ptr<const Infos> infos = std::make_shared<Infos>();
};

} // namespace yondel
