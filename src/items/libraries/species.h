#pragma once
#include "items/libraries/character_library_model.h"
#include "ui/layout/icon.h"

namespace yondel {

/// For the seven species of heroes; None or 0 for monsters and anything else.
UIRaceIcon::Race ToUIRaceIconRace(CharacterLibraryModel::Species species);
int ToSpeciesOrder(CharacterLibraryModel::Species species);

/// The gender with this name, as scripts write it ("FEMALE"). Throws Error(Format) for an unknown name.
GENDER GenderType(std::string_view name);

} // namespace yondel
