#pragma once
#include "items/libraries/character_library_model.h"
#include "ui/layout/icon.h"

namespace yondel {

/// Of the seven peoples; None and 0 for beasts and all others.
UIRaceIcon::Race ToUIRaceIconRace(CharacterLibraryModel::Species species);
int ToSpeciesOrder(CharacterLibraryModel::Species species);

/// By its name, as scripts write it: "FEMALE". Throws Error(Format) for another text.
GENDER GenderType(std::string_view name);

} // namespace yondel
