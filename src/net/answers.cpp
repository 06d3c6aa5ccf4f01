/*
 * Gives the network manager's connection number, or 0 without a manager.
 */
#include "net/answers.h"

#include "net/network_manager.h"

namespace yondel {

int ConnectionNumber()
{
    const auto& network = NetworkManager::GetInstance();
    return network ? network->ConnectionNumber() : 0;
}

} // namespace yondel
