#pragma once

namespace yondel {

void RegisterFormationWindows();

} // namespace yondel
