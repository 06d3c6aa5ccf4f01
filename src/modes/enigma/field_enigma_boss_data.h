#pragma once
#include "core/yondel_behaviour.h"

namespace yondel {

class MobFieldData;

/// A boss of the enigma that stands in the field.
class FieldEnigmaBossData {
public:
    const yondel::MobFieldData* MobFieldData() const;
    bool IsCore() const;
    std::string MediumBossSpriteName() const;
};

/// Beside the large map: a boss's number, its health, and what its defeat brings.
class UIEnigmaMediumBossInfoCell : public YondelBehaviour {
public:
    void SetUp(const FieldEnigmaBossData& boss);
    void SetActiveBuffRoot(bool isActive);
};

} // namespace yondel
