#pragma once
#include "account_kit/purchases/link_purchase.h"

#include "engine/routine.h"

namespace ZumbrelLink {

struct LinkWrapper;

// The steps of each kind of payment. They return the result for the caller's callback.
RoutineOf<BoughtProduct> BuyProcess(
    std::shared_ptr<LinkWrapper> kit, std::string productId, std::string gameInfo, std::string worldName);
RoutineOf<RestoredProducts> RestoreProcess(std::shared_ptr<LinkWrapper> kit);
RoutineOf<ConsumedProducts> ForceConsumeProcess(std::shared_ptr<LinkWrapper> kit);

} // namespace ZumbrelLink
