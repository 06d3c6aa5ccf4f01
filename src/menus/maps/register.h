#pragma once

namespace yondel {

void RegisterMaps();

} // namespace yondel
