#include "items/libraries/species_selector.h"

#include "engine/log.h"

namespace yondel {

void SpeciesSelector::Setup(List<LibraryTabData>, OnSpecies, std::uint32_t) { NOT_BUILT_YET(); }

} // namespace yondel
