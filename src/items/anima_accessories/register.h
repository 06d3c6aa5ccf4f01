#pragma once

namespace yondel {

void RegisterAnimaAndAccessoryWindows();

} // namespace yondel
