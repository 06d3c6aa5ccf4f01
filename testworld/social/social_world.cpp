/*
 * Carries chat, friend requests and mails between players who are each connected to a server of
 * their own: what arrives at one server becomes a message or a stored mail for another. Join adds
 * a player and registers the handlers, which work on the shared list of players. Accounts that
 * aren't in the list can still take part through `describe`; they answer whispers and mails with
 * fixed words. Friendships are passed on but not stored, while mails are kept with each player.
 */
#include "testworld/social/social_world.h"

#include "masterdata/helpers/character_table_helper.h"
#include "protocol/enums.h"
#include "protocol/field.h"
#include "protocol/quests.h"
#include "protocol/social.h"
#include "testworld/clock.h"

namespace yondel {

// Null means only that the account has not joined. `describe` may still know it, so the whisper,
// profile and mail handlers ask there as well.
SocialWorld::Player* SocialWorld::Find(std::uint32_t accountId)
{
    const auto found = std::ranges::find(players, accountId, &Player::accountId);
    return found == players.end() ? nullptr : &*found;
}

void SocialWorld::Join(TestServer& server, std::uint32_t accountId, const std::string& name)
{
    // The handlers keep this reference for as long as they are registered. That works because a
    // std::list never moves its elements; in a vector, the next Join could leave the earlier
    // references dangling. The server is held by reference too and must outlive its use here.
    Player& player = players.emplace_back(Player{server, accountId, name});
    ServeChat(player);
    ServeFriends(player);
    ServeMails(player);
}

void SocialWorld::ServeChat(Player& player)
{
    const auto line = [](std::uint32_t type, std::uint32_t speaker, const std::string& name,
                          const std::string& message) {
        return A2C_recv_chat_messsage{
            {{.chattype = type, .tolkerid = speaker, .tolkername = name, .time = Now(), .message = message}}};
    };
    On<C2A_send_chat_message>(player, [this, line, &player](const C2A_send_chat_message& said) {
        // Goes to all other players, whatever their channel; the speaker gets no echo from here.
        for (Player& other : players)
            if (&other != &player) other.server.Send(line(said.chattype, player.accountId, player.name, said.message));
    });
    On<C2A_send_chat_message_by_id>(player, [this, line, &player](const C2A_send_chat_message_by_id& said) {
        const std::uint32_t target = said.wisper_target_id;
        // A joined player gets the whisper itself. For an account that only `describe` knows, the
        // whisperer gets a ready answer that names the target as speaker. An account unknown to
        // both gives an error.
        if (Player* other = Find(target))
            other->server.Send(line(said.chattype, player.accountId, player.name, said.message));
        else if (const auto profile = describe ? describe(target) : std::nullopt) {
            A2C_recv_chat_messsage answer = line(said.chattype, target, profile->player_info.account_name,
                "Hello! I'm in the middle of something. Let's talk later.");
            const auto leader = CharacterTableHelper::GetCharacterData(profile->player_info.leader_character.code);
            if (const auto portrait = OrEmpty(OrEmpty(leader).personData).icon)
                answer.messagedata[0].icon = {portrait->type, portrait->code};
            player.server.Send(answer);
        } else
            player.server.Send(A2C_send_chat_wisper_error{
                .result = enum_result_state::error_player_not_found, .to_accountid = target});
    });
    const auto tellChannels = [this, &player] {
        A2C_response_channel_list reply{{{.instanceid = 1}, {.instanceid = 2}, {.instanceid = 3}}};
        // Channels are numbered from 1 and the list from 0. The clamp in the move handler keeps
        // `at` in range: a request for channel 0 becomes 1, and one for channel 9 becomes 3.
        for (const Player& one : players) reply.channels.at(one.channel - 1).users.push_back(one.accountId);
        player.server.Send(reply);
    };
    On<C2A_request_channel_list>(player, [tellChannels](const auto&) { tellChannels(); });
    On<C2A_request_channel_move>(player, [tellChannels, &player](const C2A_request_channel_move& request) {
        player.channel = std::clamp(request.instanceid, 1u, 3u);
        tellChannels();
    });
}

void SocialWorld::ServeFriends(Player& player)
{
    const auto about = [](const Player& one, const std::string& comment = "") {
        return friend_request_player_information_struct{
            .account_id = one.accountId, .account_name = one.name, .comment = comment};
    };
    On<C2A_request_search_player_account_name>(player, [this, &player](const auto& request) {
        if (describe) return; // GuildWorld answers, whenever a world sets `describe`
        A2C_request_search_player found;
        for (const Player& other : players)
            if (other.name == request.account_name)
                found.players.push_back({.account_id = other.accountId, .account_name = other.name});
        player.server.Send(found);
    });
    On<C2A_request_field_player_information>(player, [this, &player](const auto& request) {
        const Player* other = Find(request.account_id);
        A2C_response_field_player_information reply;
        reply.result = other ? enum_result_state::success : enum_result_state::error_player_not_found;
        reply.target_info.player_info.account_id = request.account_id;
        reply.target_info.player_info.leader_character = {.code = 60102000203, .gender = 2, .level = 20};
        reply.target_info.last_login.logined = true;
        if (other) reply.target_info.player_info.account_name = other->name;
        // A profile replaces the whole reply, including an error set above, so an account that has
        // not joined still succeeds if `describe` knows it.
        if (const auto profile = describe ? describe(request.account_id) : std::nullopt)
            reply = {enum_result_state::success, *profile};
        player.server.Send(reply);
    });
    On<C2A_request_friend>(player, [this, about, &player](const C2A_request_friend& request) {
        if (describe) return;
        Player* other = Find(request.target_account_id);
        if (!other)
            return player.server.Send(A2C_request_friend_result{.result = enum_result_state::error_player_not_found});
        player.server.Send(A2C_request_friend_result{.from_account = about(*other)});
        other->server.Send(A2C_notify_request_friend{.from_account = about(player, request.comment)});
    });
    On<C2A_response_request_friend>(player, [this, about, &player](const C2A_response_request_friend& answer) {
        // The target is the player who made the request. That player learns the answer from the
        // notification, the answering player from the result; the response value is passed on
        // unchanged to both.
        Player* other = Find(answer.target_account_id);
        if (!other) return;
        player.server.Send(
            A2C_response_request_friend_result{.target_account = about(*other), .response = answer.response});
        other->server.Send(
            A2C_notify_response_request_friend{.from_account = about(player), .response = answer.response});
    });
}

void SocialWorld::ServeMails(Player& player)
{
    On<C2A_request_mail_get_list>(player, [&player](const C2A_request_mail_get_list& request) {
        using namespace enum_mail_request_status;
        A2C_response_mail_get_list reply{request.begin, request.end};
        std::ranges::copy_if(player.mails, std::back_inserter(reply.data), [&](const mail_struct& mail) {
            // Apart from `all`, both sides of the comparison must agree: inbox wants received
            // mails, and any other status wants the rest. A sent mail gives false on the left, so
            // inbox (true) leaves it out and another status (false) keeps it.
            return request.status == all ||
                   (mail.mailtype == enum_mail_reference_type::receiver) == (request.status == inbox);
        });
        player.server.Send(reply);
    });
    On<C2A_request_mail_open>(player, [&player](const C2A_request_mail_open& request) {
        for (mail_struct& mail : player.mails)
            if (std::ranges::find(request.mailids, mail.mailid) != request.mailids.end())
                mail.status = enum_mail_object_status::opened;
        player.server.Send(A2C_response_mail_open{});
    });
    On<C2A_request_mail_protection>(player, [&player](const C2A_request_mail_protection& request) {
        for (mail_struct& mail : player.mails)
            if (std::ranges::count(request.mailids, mail.mailid) != 0) mail.protect = request.protect;
        player.server.Send(A2C_response_mail_protection{0, request.protect});
    });
    On<C2A_request_mail_delete>(player, [&player](const C2A_request_mail_delete& request) {
        std::erase_if(player.mails, [&](const mail_struct& mail) {
            return std::ranges::find(request.mailids, mail.mailid) != request.mailids.end();
        });
        player.server.Send(A2C_response_mail_delete{});
    });
    On<C2A_request_mail_send>(player, [this, &player](const C2A_request_mail_send& request) {
        // All copies of a letter share this number, and automatic answers name it as their parent.
        // The first letter sent to one such account is number 1, its answer number 2.
        mail_struct mail{.mailid = ++lastMail,
            .parent_mailid = request.parent_mailid,
            .from = {.accountid = player.accountId, .name = player.name},
            .title = request.title,
            .time = Now(),
            .can_response = 1,
            .mailtype = enum_mail_reference_type::receiver,
            .text = request.text};
        std::vector<mail_user_struct> away;
        for (const std::uint32_t id : request.to_accountids) {
            const Player* other = Find(id);
            // `describe` is asked only if the account has not joined, so a recipient is either a
            // player or in `away`, never both. An account unknown to both is dropped from the
            // recipients without an error.
            const auto profile = other || !describe ? std::nullopt : describe(id);
            if (profile) away.push_back({id, profile->player_info.account_name, profile->player_info.display_id});
            if (profile || other) mail.to.push_back(profile ? away.back() : mail_user_struct{id, other->name});
        }
        // A second pass, because each copy must carry the complete list of recipients, which is
        // only known after the first.
        for (const std::uint32_t id : request.to_accountids)
            if (Player* other = Find(id)) other->mails.push_back(mail);
        // The answers go straight into the sender's own mails, with sender and recipient
        // exchanged.
        for (const mail_user_struct& one : away)
            player.mails.push_back({.mailid = ++lastMail,
                .parent_mailid = mail.mailid,
                .from = one,
                .to = {mail.from},
                .title = "Re: " + mail.title,
                .time = Now(),
                .can_response = 1,
                .mailtype = enum_mail_reference_type::receiver,
                .text = "Thank you for your letter! I'm on the road and will write more when I'm back."});
        // Changed only after the recipients' copies were made, so theirs count as received and the
        // sender's as sent.
        mail.mailtype = enum_mail_reference_type::sender;
        player.mails.push_back(mail);
        player.server.Send(A2C_response_mail_send{0, mail});
    });
}

} // namespace yondel
