#pragma once
#include "field/effects/effect_request.h"

#include <span>
#include <unordered_map>
#include <vector>

namespace yondel {

/// The playing and dormant effects of one family, by id.
class EffectCasheController {
public:
    void AddCasheObject(EffectController& effect);
    /// Returns a dormant effect, or else a clone of one that is playing, or null. The caller must restart it.
    EffectController* GetCacheObjectOrInstantiate(int id);
    /// Destroys effects whose time in the cache is over.
    void UpdateList();
    /// Ends the effects on these layers; all if no layers are given.
    void ForceDormancy(EffectDeleteType deleteType, std::span<const int> layers);
    /// Doesn't destroy the effects.
    void Clear() { casheDictionary.clear(); }

private:
    std::unordered_map<int, std::vector<Ref<EffectController>>> casheDictionary;
};

} // namespace yondel
