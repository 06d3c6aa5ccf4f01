#pragma once

namespace yondel {

void RegisterQuestWindows();

} // namespace yondel
