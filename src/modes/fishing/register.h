#pragma once

namespace yondel {

void RegisterFishing();

} // namespace yondel
