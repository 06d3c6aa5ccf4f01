#include "modes/enigma/field_enigma_boss_data.h"

#include "engine/log.h"

namespace yondel {

const MobFieldData* FieldEnigmaBossData::MobFieldData() const { NOT_BUILT_YET(nullptr); }
bool FieldEnigmaBossData::IsCore() const { NOT_BUILT_YET(false); }
std::string FieldEnigmaBossData::MediumBossSpriteName() const { NOT_BUILT_YET(""); }
void UIEnigmaMediumBossInfoCell::SetUp(const FieldEnigmaBossData&) { NOT_BUILT_YET(); }
void UIEnigmaMediumBossInfoCell::SetActiveBuffRoot(bool) { NOT_BUILT_YET(); }

} // namespace yondel
