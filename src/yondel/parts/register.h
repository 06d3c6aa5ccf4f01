#pragma once

namespace yondel {

void RegisterYondelPartsComponents();

} // namespace yondel
