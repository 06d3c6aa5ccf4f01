#pragma once

namespace yondel {

void RegisterSkillWindows();

} // namespace yondel
