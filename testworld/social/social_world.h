#pragma once
#include "net/test_server.h"
#include "protocol/structs.h"

#include <list>

namespace yondel {

/// Those in a world who can talk to each other, each in an area server of his own: they say and whisper, write mails
/// and become friends.
class SocialWorld : public Tracked {
public:
    /// Serves the player who is in this server, now or later.
    void Join(TestServer& server, std::uint32_t accountId, const std::string& name);
    /// What a player's profile says; none for who is unknown. Without it they have names only.
    std::function<std::optional<target_field_player_information_struct>(std::uint32_t accountId)> describe;
    /// While this says so nobody is answered.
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
