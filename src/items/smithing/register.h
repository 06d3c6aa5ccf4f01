#pragma once

namespace yondel {

void RegisterSmithingWindows();

} // namespace yondel
