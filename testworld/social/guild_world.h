#pragma once
#include "protocol/field.h"
#include "testworld/script.h"
#include "testworld/world_piece.h"

#include <map>

namespace yondel {

/// The guilds of the small world, with members whom the world plays. After a moment these answer the player: they
/// approve applications, give requested items, and apply to a guild that the player founds.
class GuildWorld : public WorldPiece {
public:
    static constexpr std::uint32_t self = 1, corin = 200, ilse = 201, maro = 202, wren = 203, lastPlayed = 206;
    static constexpr std::uint32_t lanterns = 1, wanderers = 2, circle = 3; // joined on approval, freely, by invitation
    static constexpr std::uint64_t leaf = 2000540011;
    explicit GuildWorld(TestWorld& world);
    void Describe(A2C_area_initialize& area) override { area.self.guildinfo = AsPlayerSees(); }
    void Update() override;
    void Keep(Memory& memory) override;

    struct Guild {
        guild_data_information_struct data;
        guild_setting_information_struct setting;
        std::vector<guild_member_information_struct> members{};
        std::vector<guild_request_information_struct> requests{};
        std::vector<guild_history_data_struct> history{};
    };
    /// None for an account without a guild.
    Guild* GuildOf(std::uint32_t account);
    guild_member_information_struct* Member(std::uint32_t account);
    void Join(std::uint32_t guildId, std::uint32_t account, std::uint32_t rank = 0);
    /// Adds an application or an invitation.
    void Request(std::uint32_t guildId, std::uint32_t account, std::uint32_t type, const std::string& comment);
    void AskForItem(std::uint32_t account, std::uint64_t code, std::uint32_t count);
    /// Rewards the player with guild points, and adds as much to what they and their guild have contributed.
    void Reward(std::uint32_t points);
    /// Counts a duel against another member, and rewards it.
    void OnDuel(std::uint32_t points);
    /// The name of anybody whom the player can meet, also in rankings and dungeons; empty for unknown accounts.
    std::string NameOf(std::uint32_t account) const;
    static std::string DisplayIdOf(std::uint32_t account) { return "player-" + std::to_string(account); }

private:
    void Populate();
    void ServeSearch();
    void ServeJoining();
    void ServeManagement();
    void ServeBoard();
    void ServeItems();
    void ServeMissions();
    /// Puts the rewards that the player and their guild have reached with these points into the present box.
    void PayForMissions(std::uint32_t points);
    /// Handles requests of this kind while the player is in a guild.
    template <class M> void OnMember(std::function<void(Guild&, const M&)> handler);

    void Found(const std::string& name, const guild_setting_information_struct& setting);
    bool Close(std::uint32_t guildId, std::uint32_t account); // ends a request
    void SetRank(std::uint32_t account, std::uint32_t rank);
    void Log(Guild& guild, std::uint32_t type, std::uint32_t account, std::vector<std::string> words);
    void Later(std::function<void()> action);
    guild_search_data_struct Summary(const Guild& guild) const;
    guild_search_information_struct Search(const std::function<bool(const Guild&)>& fits) const;
    guild_information_struct AsPlayerSees();
    void TellRequests();

    std::map<std::uint32_t, Guild> guilds;
    std::vector<guild_item_request_history_struct> gifts; // gifts that the player hasn't been told of
    Script planned;
    std::uint32_t lastGuild = circle, lastEntry = 0;
};

} // namespace yondel
