#pragma once

namespace yondel {

void RegisterShopComponents();

} // namespace yondel
