#pragma once

namespace yondel {

void RegisterTutorials();

} // namespace yondel
