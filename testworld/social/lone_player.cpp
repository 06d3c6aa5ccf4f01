/*
 * Plays the other side of the player's friend list, looks and profiles. Handlers registered at
 * construction answer the client's requests. Changes of friendship go through Meet, which rewrites
 * the list, mirrors it into the last area and returns the entry for the reply; a friend request
 * then waits there until Update turns it into a friendship. ProfileOf gathers an account from the
 * other pieces of the world and feeds both the friend entries and the social world. Chosen
 * characters are held as serials, which the purse resolves whenever an area is described or a look
 * changes.
 */
#include "battle/formations/battle_power_utility.h"
#include "characters/character_inventory_info.h"
#include "protocol/field.h"
#include "protocol/items.h"
#include "protocol/quests.h"
#include "protocol/session.h"
#include "protocol/social.h"
#include "testworld/characters/characters_world.h"
#include "testworld/clock.h"
#include "testworld/colosseum/duel_world.h"
#include "testworld/colosseum/menus_world.h"
#include "testworld/items/purse.h"
#include "testworld/memory.h"
#include "testworld/menus/rewards_world.h"
#include "testworld/modes/ranking_board.h"
#include "testworld/social/guild_world.h"
#include "testworld/social/social_world.h"
#include "testworld/test_world.h"

namespace yondel {
namespace {

/// Answers the player's mails and accepts their friend requests for the characters whom the world plays, since nobody
/// else is there.
class LonePlayer : public WorldPiece {
public:
    explicit LonePlayer(TestWorld& world) : WorldPiece(world)
    {
        social.describe = [this](std::uint32_t accountId) { return ProfileOf(accountId); };
        // The constructor's parameter hides the member of the same name and isn't captured, so the
        // lambda has to write this->world.
        social.isSilent = [this] { return this->world.isSilent; };
        ServeFriends();
        ServeLooks();
        world.On<C2A_request_update_battlepower>([this](const auto& told) { power = told.battlepower; });
    }
    void Describe(A2C_area_initialize& start) override
    {
        // The friend list goes out as it stands, with open requests and blocked accounts; the
        // status in each entry tells them apart.
        start.self.friendinfo.friends = known;
        // When the purse has no character for this serial, the figure that is already in the
        // message stays. The companion below is overwritten in either case, if need be with an
        // empty character.
        if (const auto chosen = world.Piece<Purse>().Character(figure))
            start.self.displayinfo.displayercharacter = *chosen;
        start.self.servantinfo = HeroOf(companion);
    }
    void Keep(Memory& memory) override
    {
        memory.Keep("friends", known);
        memory.Keep("chat_picture", face);
        memory.Keep("figures", figure, companion);
    }
    /// The character whom the player has asked to be a friend accepts after a moment.
    void Update() override
    {
        // Counted from establish_at, which Account sets: a request made at 10000 is accepted by
        // the first update at 13000 or later. One update accepts at most one request; others that
        // are due wait for the next.
        constexpr std::uint64_t moment = 3000;
        const auto asked = std::ranges::find_if(known, [](const auto& one) {
            return one.status == enum_friend_status::request && Now() >= one.establish_at + moment;
        });
        // Meet erases the entry to which asked points, so the iterator must not be used after this
        // call. The id has been copied into the parameter by then.
        if (asked != known.end())
            Send(A2C_notify_response_request_friend{
                Request(Meet(asked->account_id, enum_friend_status::done)), enum_request_friend_response::approve});
    }
    void OnEnter() override
    {
        // The flag lets the player join the social world on the first entry only; later entries
        // find it set.
        if (!std::exchange(hasJoined, true)) social.Join(world.area, 1, world.Visitor().name);
    }

private:
    template <class M> void Send(const M& message) { world.area.Send(message); }

    friend_player_information_struct Account(std::uint32_t accountId, std::uint32_t status)
    {
        // An unknown account yields an empty profile and so the account_id 0, by which Meet and
        // the handler of friend requests recognise it.
        const auto profile = ProfileOf(accountId).value_or(target_field_player_information_struct());
        return {.account_id = profile.player_info.account_id,
            .account_name = profile.player_info.account_name,
            .last_login = profile.last_login,
            .leader_character = profile.player_info.leader_character,
            .display_id = profile.player_info.display_id,
            .status = status,
            .establish_at = Now()};
    }
    /// Sets how this account is related to the player.
    friend_player_information_struct Meet(std::uint32_t accountId, std::uint32_t status)
    {
        // Erasing first keeps one entry per account. A new status therefore also renews
        // establish_at and moves the account to the end of the list.
        std::erase_if(known, [=](const auto& one) { return one.account_id == accountId; });
        const auto account = Account(accountId, status);
        // With the status none, or for an unknown account, nothing is added, so the call amounts
        // to a removal. The entry is still returned, because the replies need it.
        if (account.account_id != 0 && status != enum_friend_status::none) known.push_back(account);
        world.lastArea.self.friendinfo.friends = known;
        // Only accepted friends count, not open requests or blocked accounts. The deed is reported
        // on each change that leaves three or more of them, not just on the one that reaches
        // three.
        if (std::ranges::count(known, enum_friend_status::done, &friend_player_information_struct::status) >= 3)
            world.Piece<RewardsWorld>().OnDeed(RewardsWorld::threeFriends);
        return account;
    }

    static friend_request_player_information_struct Request(const friend_player_information_struct& account)
    {
        return {
            account.account_id, account.account_name, account.last_login, account.leader_character, account.display_id};
    }

    void ServeFriends()
    {
        using namespace enum_friend_status;
        // Offers the accounts 200 to 206, except those in the list with whatever status: somebody
        // asked or blocked isn't recommended either.
        world.On<C2A_request_recommand_players>([this](const auto&) {
            A2C_request_recommand_players reply;
            for (std::uint32_t id = GuildWorld::corin; id <= GuildWorld::lastPlayed; ++id)
                if (std::ranges::count(known, id, &friend_player_information_struct::account_id) == 0)
                    reply.players.push_back(Account(id, none));
            Send(reply);
        });
        world.On<C2A_request_friend>([this](const auto& request) {
            // The status needs its full name here, since the lambda's parameter request hides the
            // enumerator.
            const auto account = Meet(request.target_account_id, enum_friend_status::request);
            if (account.account_id == 0)
                return Send(A2C_request_friend_result{enum_result_state::error_player_not_found});
            Send(A2C_request_friend_result{.from_account = Request(account)});
        });
        world.On<C2A_cancel_request_friend>([this](const auto& request) {
            Send(A2C_cancel_request_friend_result{.target_account = Request(Meet(request.target_account_id, none))});
        });
        world.On<C2A_remove_friend>([this](const auto& request) {
            Send(A2C_remove_friend_result{.target_account = Meet(request.target_account_id, none)});
        });
        world.On<C2A_add_blacklist>([this](const auto& request) {
            // This reply takes the whole entry under target_account_id, while the reply to
            // remove_blacklist takes the bare id.
            Send(A2C_add_blacklist_result{.target_account_id = Meet(request.target_account_id, blacklist)});
        });
        world.On<C2A_remove_blacklist>([this](const auto& request) {
            Meet(request.target_account_id, none);
            Send(A2C_remove_blacklist_result{.target_account_id = request.target_account_id});
        });
    }

    /// Answers requests about the player's name, chat picture, look in the field and companion.
    void ServeLooks()
    {
        world.On<C2A_request_name_update>([this](const auto& request) {
            world.Visitor().name = request.updatename;
            Send(A2C_response_name_update{0, request.updatename});
        });
        world.On<C2A_request_set_chat_icon>([this](const auto& request) { face = request.icon; });
        world.On<C2A_request_get_chat_icon>([this](const auto&) {
            Send(A2C_response_get_chat_icon{face.code != 0 ? face : PortraitOf(world.Visitor().avatar)});
        });
        // A function rather than a value: the handlers are registered at construction, but the
        // object id has to come from the area that is current when a request arrives. The handlers
        // copy it, as it ends with this method.
        const auto self = [this] { return world.lastArea.self.displayinfo.blockobject.baseinformatin.objectid; };
        world.On<C2A_request_change_fieldavatar>([this, self](const auto& request) {
            // Runs from right to left: the serial is remembered, its character looked up and
            // stored in the last area, and shown refers to that stored copy. A serial that the
            // purse doesn't know gives an empty character.
            auto& shown = world.lastArea.self.displayinfo.displayercharacter = HeroOf(figure = request.serial);
            Send(A2C_update_avatar{self(), shown});
            Send(A2C_response_change_fieldavatar{});
        });
        world.On<C2A_request_change_fieldservant>([this, self](const auto& request) {
            auto& shown = world.lastArea.self.servantinfo = HeroOf(companion = request.serial);
            Send(A2C_update_servant{self(), shown});
            Send(A2C_response_change_fieldservant{});
        });
    }

    characterinformation_struct HeroOf(std::uint32_t serial)
    {
        return world.Piece<Purse>().Character(serial).value_or(characterinformation_struct());
    }

    /// The hero whose portrait stands for this account.
    static std::uint64_t FaceOf(std::uint32_t accountId, const std::string& name)
    {
        constexpr std::uint64_t corin = 60134000203, joss = 60134004703, edda = 60134004804;
        constexpr std::string_view women = "Brynja Delphine Fenna Isolde Jorun Liesel Nerys Quilla Sunniva Ulla Xanthe "
                                           "Zelie Bettany Dagny Signy";
        // The played accounts take three portraits in turn: 200 gives 60134000203, 201 gives
        // 60134000303, 202 gives 60134000403, and 203 starts again. The subtraction is unsigned,
        // so ids below 200 must not come here; ProfileOf replaces this face for others than the
        // player only.
        if (accountId <= GuildWorld::lastPlayed) return corin + (accountId - GuildWorld::corin) % 3 * 100;
        // An empty name would be found at position 0, but ProfileOf has returned by then.
        return women.find(name) == std::string_view::npos ? joss : edda;
    }

    // Builds the profile in layers: values derived from the id, then the characters, teams and
    // guild. The player's own come from what the world holds or the client has reported; for
    // others they are made up from the player's characters, so that they refer to heroes which
    // exist.
    std::optional<target_field_player_information_struct> ProfileOf(std::uint32_t accountId)
    {
        const bool isSelf = accountId == GuildWorld::self;
        const std::string name = world.Piece<GuildWorld>().NameOf(accountId);
        if (name.empty()) return {};

        target_field_player_information_struct profile{.active_team_id = 1};
        field_player_information_struct& player = profile.player_info;
        player.account_id = accountId;
        player.account_level = 1 + accountId % 50;
        player.display_id = GuildWorld::DisplayIdOf(accountId);
        player.account_name = name;
        player.leader_character = {.code = TravellerOf(world.Visitor().avatar), .level = 20};
        // Account 200, for example, gets the account level 1 + 200 % 50 = 1 and a leader of level
        // 8 + 200 % 7 = 12.
        if (!isSelf) player.leader_character = {FaceOf(accountId, name), 0, 8 + accountId % 7};
        profile.last_login.logined = true;
        if (isSelf) player.yondel_experience = world.lastArea.self.yondelinfo.exp;
        profile.colosseumrank_info = world.Piece<DuelWorld>().Record(accountId);
        player.characters_info = world.Piece<Purse>().Owned().character.characters;
        profile.battlepower = power;
        if (!isSelf) {
            // The minimum keeps resize from adding empty characters when the player owns fewer
            // than three.
            player.characters_info.resize(std::min<std::size_t>(player.characters_info.size(), 3));
            std::uint32_t sum = 0;
            for (characterinformation_struct& hero : player.characters_info) {
                // The level must be set before the power is computed from it. This changes the
                // profile's copy, not the characters that the player owns.
                hero.level.level = player.leader_character.level;
                sum += BattlePowerUtility::GetCharacterBattlePower(CharacterInventoryInfo(hero));
            }
            profile.battlepower = {.total = sum, .player = sum};
        }
        if (isSelf) profile.teams = world.Piece<ColosseumMenusWorld>().teams;
        for (std::uint32_t id = 1; id <= 2 && !isSelf; ++id) {
            colosseum_team_struct team{.team_id = id, .team_name = id == 1 ? "Vanguard" : "Reserve"};
            for (std::uint32_t slot = 0; slot < 10; ++slot) {
                // The second team starts two characters further on. With three characters, the
                // first team holds the indexes 0, 1 and 2, and the second only 2, in its first
                // slot. Free slots get the serial 0, and the last five of the ten are always free.
                const std::size_t member = slot + (id - 1) * 2;
                const bool isTaken = slot < 5 && member < player.characters_info.size();
                team.slots.push_back({id, slot + 1, isTaken ? player.characters_info[member].serial : 0});
            }
            profile.teams.push_back(std::move(team));
        }
        GuildWorld& guilds = world.Piece<GuildWorld>();
        if (const auto* guild = guilds.GuildOf(accountId)) {
            profile.guild_info = guild->data;
            // Relies on GuildOf: an account that has a guild must also be found by Member.
            profile.member_info = *guilds.Member(accountId);
        } else if (const auto ranked = world.Piece<RankingBoard>().Players({accountId}); !ranked.empty()) {
            profile.guild_info.guild_name = ranked[0].guild.guild_name;
        }
        return profile;
    }

    std::vector<friend_player_information_struct> known;
    chatmessage_icon_struct face; // the picture that the player has chosen for the chat
    battlepower_struct power;     // as the client has reported it
    // By serial, the character who stands for the player in the field, and the one who follows them; 0: none chosen.
    std::uint32_t figure = 0, companion = 0;
    SocialWorld social;
    bool hasJoined = false;
};
// The class lies in an unnamed namespace, so this object is what brings it into the world.
const WorldPiece::Joins<LonePlayer> joins;

} // namespace
} // namespace yondel
