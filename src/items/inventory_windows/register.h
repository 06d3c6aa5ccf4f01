#pragma once
namespace yondel {

void RegisterInventoryWindows();

} // namespace yondel
