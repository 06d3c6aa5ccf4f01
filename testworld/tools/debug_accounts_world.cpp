/*
 * Answers the login server's debug-account requests from one list held in memory. Listing and
 * creating also register the tokens of all listed accounts as sessions in the shared accounts
 * world, where a later login with such a token is looked up. That has to happen before the answer
 * goes out, so that a client can use a token as soon as it has it.
 */
#include "protocol/session.h"
#include "testworld/test_world.h"

namespace yondel {
namespace {

/// Serves debug accounts for developers. Each is a player of its own.
class DebugAccountsWorld final : public WorldPiece {
public:
    explicit DebugAccountsWorld(TestWorld& world) : WorldPiece(world)
    {
        // Ids count from 1, so these two become accounts 1 and 2, and the first account that a
        // client creates is number 3.
        Add("aaaa, far in the story");
        Add("bbbb, new");
        world.login.On<C2L_request_debug_account>([this](const auto&) {
            LetIn();
            // The constructor's parameter hides the member of the same name and isn't captured,
            // hence this->world.
            this->world.login.Send(L2C_response_debug_account{.accounts = accounts});
        });
        world.login.On<C2L_request_create_debug_account>([this](const auto& request) {
            const std::string token = Add(request.memo);
            // Comes after Add, so that the new token is registered too.
            LetIn();
            this->world.login.Send(L2C_response_create_debug_account{.accounttoken = token});
        });
        world.login.On<C2L_request_delete_debug_account>([this](const auto& request) {
            std::erase_if(accounts, [&](const auto& account) { return account.accountid == request.accountid; });
            this->world.login.Send(L2C_response_delete_debug_account{});
        });
    }

private:
    /// Makes the accounts' tokens valid for logins, once they have been sent to a client.
    void LetIn()
    {
        for (const auto& account : accounts)
            world.accounts.sessions["DEBUG_" + account.token] = "debug " + std::to_string(account.accountid);
    }
    std::string Add(const std::string& memo)
    {
        // Entries are only appended or erased, so the last one has the highest id in the list.
        const std::uint32_t id = accounts.empty() ? 1 : accounts.back().accountid + 1;
        const std::string token = "s3cret-debug-account-" + std::to_string(id);
        accounts.push_back({.accountid = id, .memo = memo, .token = token});
        return token;
    }
    std::vector<debug_account_struct> accounts;
};
const WorldPiece::Joins<DebugAccountsWorld> joins;

} // namespace
} // namespace yondel
