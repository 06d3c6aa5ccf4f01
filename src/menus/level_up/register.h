#pragma once

namespace yondel {

void RegisterLevelUpPresentations();

} // namespace yondel
