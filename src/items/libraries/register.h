#pragma once

namespace yondel {

void RegisterLibraryWindows();

} // namespace yondel
