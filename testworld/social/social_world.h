#pragma once
#include "net/test_server.h"
#include "protocol/structs.h"

#include <list>

namespace yondel {

/// Players who can talk to each other, each connected to an area server of their own: they chat, write mails and become
/// friends.
class SocialWorld : public Tracked {
public:
    /// Serves the player who is or will be connected to this server.
    void Join(TestServer& server, std::uint32_t accountId, const std::string& name);
    /// Returns a player's profile, or none for an unknown account. Without this function players have names only.
    std::function<std::optional<target_field_player_information_struct>(std::uint32_t accountId)> describe;
    /// While it returns true, no request is answered.
    std::function<bool()> isSilent = [] { return false; };

private:
    struct Player {
        TestServer& server;
        std::uint32_t accountId;
        std::string name;
        std::vector<mail_struct> mails{};
        std::uint32_t channel = 1;
    };
    Player* Find(std::uint32_t accountId);
    template <class M> void On(Player& player, std::function<void(const M&)> handler)
    {
        player.server.On<M>([this, handler = std::move(handler)](const M& request) {
            if (!isSilent()) handler(request);
        });
    }
    void ServeChat(Player& player);
    void ServeFriends(Player& player);
    void ServeMails(Player& player);
    std::list<Player> players;
    std::uint64_t lastMail = 0;
};

} // namespace yondel
