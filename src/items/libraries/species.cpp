/*
 * Converts species to icons and sort positions, and gender names to their enumerators, relying on
 * matching numeric values.
 */
#include "items/libraries/species.h"

#include "engine/error.h"

#include <algorithm>

namespace yondel {

using Species = CharacterLibraryModel::Species;

UIRaceIcon::Race ToUIRaceIconRace(Species species)
{
    return species >= Species::Human && species <= Species::Ancient ? static_cast<UIRaceIcon::Race>(species)
                                                                    : UIRaceIcon::Race::None;
}

// Lizzard men and Gessy trade places; species outside the hero range get the value of None.
int ToSpeciesOrder(Species species)
{
    if (species == Species::LizzardMan) return static_cast<int>(Species::Gessy);
    if (species == Species::Gessy) return static_cast<int>(Species::LizzardMan);
    return static_cast<int>(ToUIRaceIconRace(species));
}

GENDER GenderType(std::string_view name)
{
    // The position is the enumerator's value: "FEMALE" gives 2. Case matters.
    constexpr std::string_view names[] = {"UNKNOWN", "MALE", "FEMALE", "UNDECIDED"};
    const auto* found = std::ranges::find(names, name);
    if (found == std::end(names)) throw Error(ErrorKind::Format, "no gender is called " + std::string(name));
    return static_cast<GENDER>(found - names);
}

} // namespace yondel
