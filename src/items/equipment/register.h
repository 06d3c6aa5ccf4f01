#pragma once

namespace yondel {

void RegisterEquipmentWindows();

} // namespace yondel
