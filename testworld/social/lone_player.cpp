#include "protocol/field.h"
#include "testworld/items/purse.h"
#include "testworld/social/guild_world.h"
#include "testworld/social/social_world.h"
#include "testworld/test_world.h"

namespace yondel {
namespace {

/// The player's chat, mails and searches are answered, although nobody else is there but those whom the world plays.
class LonePlayer : public WorldPiece {
public:
    explicit LonePlayer(TestWorld& world) : WorldPiece(world)
    {
        social.describe = [this](std::uint32_t accountId) { return ProfileOf(accountId); };
    }
    void OnEnter() override
    {
        if (!std::exchange(hasJoined, true)) social.Join(world.area, 1, world.Visitor().name);
    }

private:
    std::optional<target_field_player_information_struct> ProfileOf(std::uint32_t accountId)
    {
        constexpr std::pair<std::uint32_t, const char*> others[] = {{GuildWorld::corin, "Corin"},
            {GuildWorld::ilse, "Ilse"}, {GuildWorld::maro, "Maro"}, {GuildWorld::wren, "Wren"}};
        const bool isSelf = accountId == GuildWorld::self;
        const auto other = std::ranges::find(others, accountId, &std::pair<std::uint32_t, const char*>::first);
        if (!isSelf && other == std::end(others)) return {};

        target_field_player_information_struct profile{.active_team_id = 1};
        field_player_information_struct& player = profile.player_info;
        player.account_id = accountId;
        player.account_level = 1 + accountId % 50;
        player.account_name = isSelf ? world.Visitor().name : other->second;
        player.leader_character = {.code = 60102000203, .gender = 2, .level = 20};
        profile.last_login.logined = true;
        player.characters_info = world.Piece<Purse>().Owned().character.characters;
        if (!isSelf && player.characters_info.size() > 3) player.characters_info.resize(3);
        for (std::uint32_t id = 1; id <= 2; ++id) {
            colosseum_team_struct team{.team_id = id, .team_name = id == 1 ? "Vanguard" : "Reserve"};
            for (std::uint32_t slot = 0; slot < 10; ++slot) {
                const std::size_t member = slot + (id - 1) * 2;
                const bool isTaken = slot < 5 && member < player.characters_info.size();
                team.slots.push_back({id, slot + 1, isTaken ? player.characters_info[member].serial : 0});
            }
            profile.teams.push_back(std::move(team));
        }
        GuildWorld& guilds = world.Piece<GuildWorld>();
        if (const auto* guild = guilds.GuildOf(accountId)) {
            profile.guild_info = guild->data;
            profile.member_info = *guilds.Member(accountId);
        }
        return profile;
    }

    SocialWorld social;
    bool hasJoined = false;
};
const WorldPiece::Joins<LonePlayer> joins;

} // namespace
} // namespace yondel
