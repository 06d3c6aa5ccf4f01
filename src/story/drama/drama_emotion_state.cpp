#include "story/drama/drama_emotion_state.h"

#include "engine/log.h"

namespace yondel {

std::unique_ptr<ObjectStateBase> MakeDramaEmotionState(YondelObjectData&, OBJECT_STATE) { NOT_BUILT_YET(nullptr); }

} // namespace yondel
