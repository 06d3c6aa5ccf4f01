#pragma once
#include "core/yondel_behaviour.h"
#include "engine/routine.h"
#include "masterdata/records.h"

namespace yondel {

/// After a login: plays the scenes and dramas that are on in these days and that the player has not seen, in the order
/// of the master data. The first one that he may not see now keeps the rest for another time.
class LoginProductDirector final : public YondelBehaviour, public MonoInstance<LoginProductDirector> {
public:
    /// Begins anew when it is at it already.
    void Play(std::function<void()> onComplete);
    static bool CanExecuteProduct(const PlayLoginProductData& product);
    /// Every condition of the list; none when there is no such list.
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
