#pragma once
#include "account_kit/purchases/link_purchase.h"

#include "engine/routine.h"

namespace ZumbrelLink {

struct LinkWrapper;

// The steps of a payment. Each ends with what its caller is told.
RoutineOf<BoughtProduct> BuyProcess(
    std::shared_ptr<LinkWrapper> kit, std::string productId, std::string gameInfo, std::string worldName);
RoutineOf<RestoredProducts> RestoreProcess(std::shared_ptr<LinkWrapper> kit);
RoutineOf<ConsumedProducts> ForceConsumeProcess(std::shared_ptr<LinkWrapper> kit);

} // namespace ZumbrelLink
