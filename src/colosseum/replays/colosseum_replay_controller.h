#pragma once
#include "net/replay.h"

#include "engine/log.h"

namespace yondel {

class ColosseumManager;

class ColosseumReplayController {
public:
    explicit ColosseumReplayController(ColosseumManager&) {}
    void StartReplay(std::vector<RecordData>) { NOT_BUILT_YET(); }
    void ReplayUpdate(float) {}
    void FinalizeReplay() {}
    void EndReplay() {}
    bool IsReplay() const { return false; }
    bool IsDoneReplay() const { return false; }
};

} // namespace yondel
