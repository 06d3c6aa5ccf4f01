/*
 * Prepares the state that guild tests share, and offers short calls to drive the windows. The
 * constructor registers the windows, fixes the time, sets the player's account and connects the
 * model to the receiver; the destructor resets the clock. A test then usually calls Join to put a
 * guild and its members into the model by way of a server message, and works the widgets with
 * Type, IsEnabled and Read.
 */
#pragma once
#include "core/game_time.h"
#include "player/user_info_model.h"
#include "protocol/enums.h"
#include "protocol/social.h"
#include "social/guild/guild_model.h"
#include "social/register.h"
#include "ui/server_stage.h"

#include "engine/ui/ui_button.h"
#include "engine/ui/ui_input.h"

#include <gtest/gtest.h>

namespace yondel {

/// The player has account 1 and is in guild 7. The servers' time is fixed.
struct GuildStage : testing::Test, ServerStage {
    static constexpr std::uint32_t me = 1, ownGuild = 7, master = 255, subMaster = 128, ace = 10;
    static constexpr std::uint32_t refused = enum_result_state::error_guild_invalid,
                                   full = enum_result_state::error_guild_limit,
                                   inEnigma = enum_result_state::error_guild_in_enigma_season;
    static constexpr std::uint32_t invitation = enum_guild_accept_type::invite,
                                   application = enum_guild_accept_type::apply;
    static constexpr std::uint64_t now = 1'700'000'000, hour = 3600; // seconds
    using Members = std::vector<guild_member_information_struct>;

    // The time and the account are set before the model starts to receive, so that no message is
    // handled without them.
    GuildStage()
    {
        RegisterSocialWindows();
        SetTime(now);
        UserInfoModel::Get().AccountId = me;
        model.OnSetupReceiver();
    }
    // The clock is a singleton, so a fixed time would otherwise last into the next test.
    ~GuildStage() override { ServerClock::GetInstance().Reset(); }

    // The clock counts in milliseconds: 1'700'000'000 seconds become 1'700'000'000'000.
    static void SetTime(std::uint64_t seconds) { ServerClock::GetInstance().Set(seconds * 1000); }
    static Date NewYear(int year)
    {
        // A Date counts ticks of 100 nanoseconds, 10'000 to the millisecond. For 1971 the calendar
        // gives 31'536'000'000 ms, so 315'360'000'000'000 ticks are added to ticksAt1970.
        return {Date::ticksAt1970 + Calendar(year, 1, 1).Instant(Zone::Utc).milliseconds * 10'000};
    }
    static guild_member_information_struct Member(std::uint32_t account, std::string name, std::uint32_t rank = 0)
    {
        return {.account_id = account, .name = std::move(name), .guild_id = ownGuild, .authlevel = rank};
    }
    void Join(Members members, std::uint32_t places = 10)
    {
        Receive(
            A2C_get_guild_all_data{.guild_data = {.guild_id = ownGuild, .guild_name = "Wolves", .member_max = places},
                .member_data = std::move(members)});
    }
    /// Returns the text key of the open dialog, and confirms the dialog.
    std::string Read()
    {
        const std::string key = DialogKey();
        if (!key.empty()) Answer();
        return key;
    }
    void Type(std::string_view field, std::string_view text) { Get<UIInput>(field).SetValue(text); }
    bool IsEnabled(std::string_view button) { return Get<UIButton>(button).Enabled(); }
    TestMaster& Data() { return ServerSide::master; }

    // Bound before the constructor's body runs, although it is declared last.
    GuildModel& model = GuildModel::Get();
};

} // namespace yondel
