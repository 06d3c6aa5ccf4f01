#pragma once
#include "field/effects/effect_request.h"

#include <span>
#include <unordered_map>
#include <vector>

namespace yondel {

/// The effects of one family by their id, playing or asleep.
class EffectCasheController {
public:
    void AddCasheObject(EffectController& effect);
    /// The first one that sleeps, else a clone of the last one that plays, else none. The caller wakes it.
    EffectController* GetCacheObjectOrInstantiate(int id);
    /// Destroys those that have slept for longer than they are kept.
    void UpdateList();
    /// Those on these layers; with none, all.
    void ForceDormancy(EffectDeleteType deleteType, std::span<const int> layers);
    /// Destroys nothing.
    void Clear() { casheDictionary.clear(); }

private:
    std::unordered_map<int, std::vector<Ref<EffectController>>> casheDictionary;
};

} // namespace yondel
