#pragma once
#include "core/yondel_behaviour.h"
#include "masterdata/records.h"

namespace yondel {

/// A row of tabs, one for each species; 0 stands for all.
class SpeciesSelector : public YondelBehaviour {
public:
    using OnSpecies = std::function<void(std::uint32_t)>;
    void Setup(List<LibraryTabData> tabRows, OnSpecies onSpeciesSelected, std::uint32_t preSelectedSpecies = 0);
};

} // namespace yondel
