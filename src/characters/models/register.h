#pragma once

namespace yondel {

/// Makes the components of models and of the menus' views of them known to templates.
void RegisterCharacterModels();

} // namespace yondel
