#pragma once
namespace yondel {

void RegisterSpendingWindows();

} // namespace yondel
