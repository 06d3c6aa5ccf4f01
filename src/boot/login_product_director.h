#pragma once
#include "core/yondel_behaviour.h"
#include "engine/routine.h"
#include "masterdata/records.h"

namespace yondel {

/// After a login, plays the current scenes and dramas in the order of the master data, up to the first one that the
/// player has already seen or whose conditions aren't met.
class LoginProductDirector final : public YondelBehaviour, public MonoInstance<LoginProductDirector> {
public:
    /// Starts again from the beginning if it is already playing.
    void Play(std::function<void()> onComplete);
    static bool CanExecuteProduct(const PlayLoginProductData& product);
    /// Whether all conditions of this list are met. True if there is no such list.
    static bool IsSatisfyAllCondition(std::uint32_t code);

private:
    static Routine PlayProduct(std::function<void()> onComplete);
    static Routine PlayEventScene(std::uint64_t code);
    static Routine PlayDrama(std::int32_t code, std::int32_t index);
    void OnCreate() override { SetInstance(*this); }
    void OnDestroy() override { RemoveInstance(*this); }
    Running productCoroutine;
};

} // namespace yondel
