/*
 * Plays the servers that a client talks to: a gate and a content server, a login connection and an
 * area connection. The constructor publishes the addresses and adapted master data, loads the
 * saved players, registers the message handlers and then makes the pieces, which add their share
 * to each area. Login stores the session that the area connection later checks, and both find the
 * player through it. Update() has to be called regularly, as it drives the connections, the
 * delayed work, the pieces and the periodic saving.
 */
#include "testworld/test_world.h"

#include "core/platform/crypt.h"
#include "core/platform/deployment.h"
#include "core/platform/version.h"
#include "masterdata/builder.h"
#include "masterdata/writer.h"
#include "protocol/enums.h"
#include "protocol/field.h"
#include "protocol/items.h"
#include "protocol/quests.h"
#include "protocol/session.h"
#include "testworld/characters/characters_world.h"
#include "testworld/clock.h"
#include "testworld/field/away.h"
#include "testworld/items/purse.h"
#include "testworld/memory.h"
#include "testworld/web_pages.h"

#include "engine/device_clock.h"
#include "engine/numbers.h"
#include "engine/platform/random.h"
#include "engine/text.h"

#include <deque>

namespace yondel {
namespace {

constexpr const char* stateFile = "players.json";
constexpr const char* portFile = "port";

/// The gate's address is part of the content. With the port of the last start, players have nothing new to download.
LoopbackHttp OpenGate(const std::filesystem::path& folder)
{
    // A missing or unreadable number becomes 0 instead of failing, so the fallback below is for
    // errors thrown on the way, such as a port that can't be opened.
    try {
        return LoopbackHttp(Parse<int>(Memory(folder).Load(portFile).value_or("")).value_or(0));
    } catch (const Error&) {
        return LoopbackHttp(); // another program uses the port now
    }
}

/// The client's settings, with new secrets for each world. In a saved world, the developers' tools write into its
/// content, which is loaded at the next start; files for other servers go into the world's folder.
std::string NewDeployment(const std::string& gate, const ZumbrelLink::LinkConfig& accounts, const std::string& content,
    const std::filesystem::path& folder)
{
    const bool isKept = !folder.empty();
    return Json(Json::Object{{"tokenCipher", Json::Object{{"password", NewGuid()}, {"salt", NewGuid()}}},
                    {"gate", Json::Object{{"Production", gate + "/"}, {"Develop", gate + "/"}}},
                    {"store", Json::Object{{"site", gate}}},
                    {"videoSearch", Json::Object{{"site", gate + "/pages/videos"}, {"title", "Yondel"}}},
                    {"links", Json::Array{"yondel://"}},
                    {"brackenward", Json::Object{{"eventPage", gate + "/pages/brackenward"}}},
                    {"accountKitSample",
                        Json::Object{{"accessToken", accounts.LinkAccessToken}, {"url", accounts.LinkBaseUrl}}},
                    {"developers", Json::Object{{"content", content}, {"nightlyContent", content}}},
                    {"authoredContent", isKept ? "testworld/content" : ""},
                    {"serverResource", isKept ? (folder / "server").string() : ""}})
        .Dump(2);
}

/// Packs a bundle. The worlds of a program's tests differ only in their master data, so the other bundles are packed
/// once.
std::string PackChanged(const ContentFiles& files)
{
    struct Bundle {
        ContentFiles files;
        std::string packed;
    };
    // The cache is static, so every world in the process shares it. Files must not be empty, since
    // the first name is the key. A bundle is packed again when any name or content in it differs
    // from the last call: a second world with other master data replaces that one entry and reuses
    // the rest.
    static std::map<std::string, Bundle> bundles; // by their first file
    Bundle& bundle = bundles[files.begin()->first];
    if (bundle.files != files) bundle = {files, AssetBundle::Pack(files)};
    return bundle.packed;
}

} // namespace

// Members are initialised in the order of their declaration, not of this list. The deployment is
// built from the addresses of the gate, the accounts and the content, so those three must be
// declared before it.
TestWorld::TestWorld(const std::filesystem::path& folder)
    : protocolMinor(mission_protocol::Version::Minor), gate(OpenGate(folder)), memory(std::make_unique<Memory>(folder)),
      deployment(NewDeployment(gate.Url(), accounts.Config(), content.Url(), folder))
{
    Deployment::Parse(deployment);
    // The text after the last colon is the port, which OpenGate() reads at the next start: a URL
    // ending in ":4711" saves "4711". The search runs from the end because the scheme has a colon
    // too.
    memory->Save(portFile, gate.Url().substr(gate.Url().rfind(':') + 1));
    const Version client = ClientVersion::Current();
    gate.Answer("/android/version.json",
        {.body = Json(Json::Object{{"master_version",
                          Json::Object{{"major", client.Major}, {"minor", client.Minor}, {"revision", 0}}}})
                     .Dump()});
    gate.Answer("/android/in_review_versions.json", {.body = R"({ "versions": [] })"});
    gate.Answer("/", &WebPage);
    PublishWorlds({World(1, "Brackenward"), World(2, "Tallowmere")});

    PublishContent();
    content.AnswerText("licences/DIC_TOS_LICENSE_COMMON_TEXT.txt",
        "Yondel stands on the shoulders of free software. Its licences are in /usr/share/doc on this device.");
    Load();
    ServeLogin();
    ServeArea();
    // The pieces come last because their constructors get this world and can already register
    // handlers on it, as ScenesWorld does.
    for (const WorldPiece::Maker make : WorldPiece::Makers()) pieces.push_back(make(*this));
}

// Defined here, where Memory is a complete type, as its unique_ptr needs for deleting it.
TestWorld::~TestWorld() = default;

// Copies the sample content and rewrites its master data for this world: the gate's address goes
// into settings and banners, and seasons, events and offers are moved to the present. Many tables
// end up as views of the local vectors below, so these must live, and must not grow again, until
// WriteFile() has turned the database into bytes.
ContentFiles TestWorld::Content(const std::string& setting, const std::string& value) const
{
    // The folder is read once per process. Each call changes its own copy, so one world's
    // addresses never get into another's content.
    static const ContentFiles sample = ReadContent("testworld/content");
    ContentFiles files = sample;
    // This is a reference into files, so assigning to it at the end is what puts the new database
    // into the result.
    std::string& master = files["Masters/YondelData.bytes"];
    const auto written = masterdata::ReadFile<YondelDatabase>(master);
    // The addresses of this world's servers are only known now.
    MasterBuilder builder;
    // The settings keep string views of these texts. A deque leaves its elements in place when it
    // grows at the end, whereas a vector would move them and leave views of short strings
    // dangling.
    std::deque<std::string> texts;
    std::vector<Entry<std::string_view, List<std::string_view>>> settings;
    for (const auto& [key, row] : written->GameSettings) {
        // The chosen setting takes the value as it is, without filling in "$gate". A key that
        // isn't in the table is not added. A row whose first text stays the same is kept whole,
        // while a changed one is replaced by a row with a single text.
        texts.push_back(key == setting ? value : Replace(row.front(), "$gate", gate.Url()));
        settings.push_back({key, texts.back() == row.front() ? row : builder.Rows({std::string_view(texts.back())})});
    }
    YondelDatabase database = *written;
    database.GameSettings = builder.Entries(std::span(std::as_const(settings)));
    std::vector<EventBannerTableData> banners(written->EventBannerTable.begin(), written->EventBannerTable.end());
    for (EventBannerTableData& banner : banners)
        banner.param1 = texts.emplace_back(Replace(banner.param1, "$gate", gate.Url()));
    database.EventBannerTable = {banners.data(), banners.size()};
    // The last seasons in the master data would last for years.
    const auto shorten = []<class Season>(List<Season>& seasons, std::vector<Season>& rows, std::uint64_t days) {
        rows.assign(seasons.begin(), seasons.end());
        // Only a season that has begun and would end after the 28-day limit is cut; past, future
        // and shorter ones stay. The limit is 28 even where days is 7, so a daily boss season that
        // ends before it keeps its end. EndOfSeason() counts in milliseconds and the table in
        // seconds: 1,700,000,000,000 becomes 1,700,000,000.
        for (Season& season : rows)
            if (season.beginAt <= NowInSeconds() && season.endAt > EndOfSeason(28) / 1000)
                season.endAt = static_cast<std::uint32_t>(EndOfSeason(days) / 1000);
        seasons = {rows.data(), rows.size()};
    };
    // shorten() leaves each list pointing into its vector, so the vectors are declared here rather
    // than inside it.
    std::vector<TowerScheduleData> towers;
    std::vector<DailyBossScheduleData> bosses;
    std::vector<LegendaryBossScheduleData> legends;
    // The database reaches these tables through a pointer, so changes to this copy count only once
    // PartialData points to it, just before writing.
    YondelDatabasePartial partial = *written->PartialData;
    shorten(database.TowerScheduleTable, towers, 28);
    shorten(database.DailyBossScheduleTable, bosses, 7);
    shorten(partial.LegendaryBossScheduleTable, legends, 28);
    std::vector<Entry<std::uint32_t, NewDuelSeasonData>> duels(
        partial.NewDuelSeasonTable.begin(), partial.NewDuelSeasonTable.end());
    const DateTime seasonEnd{static_cast<std::int64_t>(EndOfSeason(28))};
    // 28 days are 2,419,200,000 milliseconds, more than a 32-bit int can hold, hence the ll
    // suffix.
    const DateTime seasonBegin = seasonEnd - TimeSpan{28 * 86'400'000ll};
    // The duel seasons store year, month, day and hour as separate numbers in Japan's time, so the
    // moments are split into calendar fields first. Minutes are dropped.
    const Calendar from(seasonBegin, Zone::Japan), to(seasonEnd, Zone::Japan);
    for (auto& [id, season] : duels) {
        std::tie(season.startYear, season.startMonth, season.startDay, season.startHour) =
            std::tie(from.year, from.month, from.day, from.hour);
        std::tie(season.endYear, season.endMonth, season.endDay, season.endHour) =
            std::tie(to.year, to.month, to.day, to.hour);
    }
    partial.NewDuelSeasonTable = builder.Entries(std::span(std::as_const(duels)));
    std::vector<Entry<std::uint32_t, GuildMissionData>> missions(
        database.GuildMissionSeasonTable.begin(), database.GuildMissionSeasonTable.end());
    // Dates in the master data count ticks of 100 nanoseconds, 10,000 to the millisecond, and are
    // written in Japan's time, nine hours ahead of UTC. Time 0 therefore becomes 09:00 on 1
    // January 1970.
    const auto inJapan = [](DateTime time) {
        return masterdata::Date{masterdata::Date::ticksAt1970 + (time.milliseconds + 9 * 3'600'000) * 10'000};
    };
    // Generic because events and the maps inside them are different types with the same two
    // fields.
    const auto runNow = [&](auto& event) {
        event.startTime = inJapan(seasonBegin);
        event.endTime = inJapan(seasonEnd);
    };
    for (auto& [id, mission] : missions) runNow(mission);
    database.GuildMissionSeasonTable = builder.Entries(std::span(std::as_const(missions)));
    std::vector<Entry<std::uint32_t, EventMapGroupData>> events(
        partial.EventMapTable.begin(), partial.EventMapTable.end());
    // Each event's map list becomes a view of its own vector, which has to outlive the loop.
    // Without this store the lists would point to freed memory when the database is written.
    std::deque<std::vector<EventMapData>> places;
    for (auto& [id, event] : events) {
        runNow(event);
        auto& maps = places.emplace_back(event.mapDataList.begin(), event.mapDataList.end());
        std::ranges::for_each(maps, runNow);
        event.mapDataList = {maps.data(), maps.size()};
    }
    partial.EventMapTable = builder.Entries(std::span(std::as_const(events)));
    std::vector<Entry<std::uint32_t, WorldChallengeData>> challenges(
        partial.WorldChallengeTable.begin(), partial.WorldChallengeTable.end());
    // Only the end moves; the start stays as it is in the master data.
    for (auto& [code, challenge] : challenges) challenge.endTime = inJapan(seasonEnd);
    partial.WorldChallengeTable = builder.Entries(std::span(std::as_const(challenges)));
    std::vector<GpsListTableData> walks(partial.GpsListTable.begin(), partial.GpsListTable.end());
    for (GpsListTableData& walk : walks) {
        walk.viewStartAt = walk.getStartAt = inJapan(seasonBegin);
        walk.viewEndAt = walk.getEndAt = inJapan(seasonEnd);
    }
    partial.GpsListTable = {walks.data(), walks.size()};
    std::vector<GpsHintTableData> hints(partial.GpsHintTable.begin(), partial.GpsHintTable.end());
    for (GpsHintTableData& hint : hints) hint.getEndAt = inJapan(seasonEnd);
    partial.GpsHintTable = {hints.data(), hints.size()};
    // The first weekly raid boss is this week's, the second last week's, and so on.
    std::vector<RaidEventScheduleData> raids(
        partial.RaidEventScheduleTable.begin(), partial.RaidEventScheduleTable.end());
    // Goes back one week per row, so the order of the table decides which week a boss gets. The
    // start of one raid is the end of the next row's raid, without a gap: if the week ends on day
    // 14, the first row runs from day 7 to 14 and the second from day 0 to 7.
    DateTime weekEnd{static_cast<std::int64_t>(EndOfSeason())};
    for (RaidEventScheduleData& raid : raids) {
        raid.endTime = inJapan(weekEnd);
        weekEnd = weekEnd - TimeSpan{7 * 86'400'000ll};
        raid.startTime = inJapan(weekEnd);
    }
    partial.RaidEventScheduleTable = {raids.data(), raids.size()};
    std::vector<Entry<std::uint32_t, ShopTabLineUpItemData>> offers(
        database.ShopTabLineUpItemTable.begin(), database.ShopTabLineUpItemTable.end());
    // An expiry of 0 is left alone. Every other offer gets the new end, even one that expired long
    // ago.
    for (auto& [code, offer] : offers)
        if (offer.expiredAt != 0) offer.expiredAt = static_cast<std::uint32_t>(EndOfSeason(28) / 1000);
    database.ShopTabLineUpItemTable = builder.Entries(std::span(std::as_const(offers)));
    // The database now points to a local object, so it has to be written before this function
    // returns. The result holds only the finished bytes.
    database.PartialData = &partial;
    master = masterdata::WriteFile(database);
    return files;
}

// Each call starts from the sample again, so a setting changed by an earlier call is back at its
// sample value unless it is passed again.
void TestWorld::PublishContent(const std::string& setting, const std::string& value)
{
    content.Publish(PackContent(Content(setting, value), PackChanged));
}

// Every entry leads to the same login, account, content and gate servers, so two worlds differ
// only in id and name.
Json TestWorld::World(std::uint32_t id, const std::string& name) const
{
    return Json::Object{{"id", id}, {"name", name}, {"login_sv_host", "127.0.0.1"}, {"login_sv_port", login.Port()},
        {"link_url", accounts.http.Url()}, {"account_svr_url", gate.Url()},
        {"link_access_token", Crypt::EncryptString(accounts.Config().LinkAccessToken)}, {"cdn_url", content.Url()},
        {"replay_svr_url", gate.Url()}, {"service_region_code", nullptr}, {"status", 1}, {"crash_report_rate", 0},
        {"is_maintenance", false}, {"is_visible", true}};
}
void TestWorld::PublishWorlds(Json::Array worlds)
{
    gate.Answer("/worlds.json", {.body = Json(Json::Object{{"worlds", std::move(worlds)}}).Dump()});
}

// Players are stored by device, and accounts.sessions leads from a session to its device, so a
// later session on the same device finds the same player. An unknown device starts as a copy of
// newcomer. Pass a token that the account service knows; the login handler checks this before it
// stores the session.
TestWorld::Player& TestWorld::PlayerOf(const std::string& sessionToken)
{
    return players.try_emplace(accounts.sessions[sessionToken], newcomer).first->second;
}

void TestWorld::Update()
{
    login.Update();
    area.Update();
    // Only the front is looked at, so entries must be in order of their due time: with 100 and 250
    // waiting, time 200 runs the first and stops. The entry is taken out before it is called, so
    // the handler may itself add to the queue or clear it.
    while (!waiting.empty() && waiting.front().due <= DeviceNow()) {
        const auto handle = std::move(waiting.front().handle);
        waiting.pop_front();
        handle();
    }
    // A silent world still serves its connections and delayed work, but its pieces stand still and
    // the periodic saving stops.
    if (isSilent) return;
    for (const auto& piece : pieces) piece->Update();
    // nextKeeping is empty until the first Keep(). Recall() returns before that call if there is
    // no folder, so such a world doesn't start saving by itself.
    if (nextKeeping && DeviceNow() >= *nextKeeping) Keep();
}

void TestWorld::Recall()
{
    if (!memory->HasFolder()) return;
    // If the world's initial items have changed since, the saved data of the pieces no longer fit, and only the
    // player's account is kept.
    constexpr const char* beginning = "beginning";
    // Has to be taken before the pieces recall their data, while the purse still holds the initial
    // items.
    inventory_struct stock = Piece<Purse>().Owned();
    for (auto& character : stock.character.characters) character.name.clear(); // a new name doesn't change the items
    // At the first start nothing is saved yet, so the comparison fails and the stock is stored for
    // the next time. The flag turns the pieces' Keep() from saving to recalling, and must be off
    // again before the Keep() at the end, which writes the current state and starts the timer.
    memory->isRecalling = memory->Load(beginning) == Memory::BytesOf(stock);
    if (memory->isRecalling)
        for (const auto& piece : pieces) piece->Keep(*memory);
    else
        memory->Save(beginning, Memory::BytesOf(stock));
    memory->isRecalling = false;
    Keep();
}

void TestWorld::Keep()
{
    constexpr TimeSpan interval{5000};
    nextKeeping = DeviceNow() + interval;
    Save();
    for (const auto& piece : pieces) piece->Keep(*memory);
}

void TestWorld::HavePast()
{
    for (const auto& piece : pieces) piece->HavePast();
}

/// The session of the account service is also that of the game.
void TestWorld::ServeLogin()
{
    login.onConnect = [this] {
        // These switches let a login fail in two ways: the connection is closed at once, or it
        // stays open without a greeting.
        if (hangsUpAtLogin) return login.HangUp();
        if (greetsAtLogin)
            login.Send(L2C_balanceserver_connected{
                .version_major = mission_protocol::Version::Major, .version_minor = protocolMinor});
    };
    login.On<C2L_request_create_user_token>([this](const C2L_request_create_user_token& request) {
        // An unknown token gets an error and leaves the session of the last successful login in
        // place.
        if (!accounts.sessions.contains(request.link_auth_token))
            return login.Send(L2C_response_create_user_token{.result = enum_result_state::error_create_usertoken});
        session = request.link_auth_token;
        // The first login of a device creates its player here. An empty name marks a player who
        // has no avatar yet, both in this answer and in the login request below, which then asks
        // for an avatar instead of opening the area.
        const Player& player = PlayerOf(session);
        login.Send(L2C_response_create_user_token{.is_new_registered = player.name.empty(),
            .is_fellary_site_connected = true,
            .is_agree = player.hasAgreed,
            .sessiontoken = session,
            .display_id = "player-" + accounts.sessions[session]});
    });
    login.On<C2L_request_agree_to_terms>([this](const C2L_request_agree_to_terms&) {
        PlayerOf(session).hasAgreed = true;
        Save();
    });
    login.On<C2L_request_login>([this](const C2L_request_login&) {
        PlayerOf(session).name.empty() ? login.Send(L2C_request_setting_avatar{}) : EnterArea();
    });
    login.On<C2L_request_create_avatar>([this](const C2L_request_create_avatar& request) {
        // Refused before the player is touched, so the name stays empty and the next login asks
        // for an avatar again.
        if (avatarRefusal != 0) return login.Send(A2C_response_create_avatar{.result = avatarRefusal});
        Player& player = PlayerOf(session);
        player.name = request.name;
        player.species = request.species;
        player.avatar = request.avatar;
        player.isNew = true;
        Save();
        // If the connection is closed instead, the client has to log in again. The name is saved
        // by then, so that login leads straight to the area.
        if (movesOnAfterCreation)
            EnterArea();
        else
            login.HangUp();
    });
    login.On<C2L_request_redume_first_worldlist_order>([this](const C2L_request_redume_first_worldlist_order&) {
        login.Send(L2C_response_redume_first_worldlist_order{.world_list = worldOrder});
    });
    login.On<request_disconnect>([this](const request_disconnect&) { login.HangUp(); });
}

void TestWorld::EnterArea()
{
    // The ready request in ServeArea() compares the access token with this same text, so both
    // places must change together.
    login.Send(L2C_response_login{.ipaddress = "127.0.0.1", .port = area.Port(), .accesstoken = "area of " + session});
}

// Builds the description of the area in steps: the player and one block first, then the additions
// of every piece, then sending. OnEnter() comes after that, so what a piece sends there follows
// the area itself.
void TestWorld::SendArea()
{
    ++entered;
    const Player& player = PlayerOf(session);
    constexpr std::uint32_t areaCode = 1, map = 2000101;
    A2C_area_initialize start;
    start.areas.code = areaCode;
    start.areas.areaid = meadow.areaid;
    // The block must exist before the pieces describe themselves, since they may add objects to
    // the first block, as ScenesWorld does.
    start.areas.blocks = {{.blockid = meadow.blockid, .background = {.mapcode = map}}};
    auto& self = start.self.displayinfo;
    self.blockobject.baseinformatin.objectid = 1;
    self.blockobject.baseinformatin.name = player.name;
    self.blockobject.baseinformatin.type = enum_baseobject_type::player;
    self.blockobject.baseinformatin.position = meadow;
    self.account_level = 20;
    self.displayercharacter.code = TravellerOf(player.avatar);
    self.displayercharacter.level.level = 20;
    self.displayercharacter.avatar = player.avatar;
    start.gamecalender = {.servertime = static_cast<std::uint64_t>(DeviceNow().milliseconds), .minuterate = 2500};
    // A silent world sends just the player and the empty block, and lastArea keeps its earlier
    // value.
    if (isSilent) return area.Send(start);
    for (const auto& piece : pieces) piece->Describe(start);
    // When Away reports that it sends, the area isn't sent again here, but lastArea still records
    // it and the pieces still enter.
    if (!Piece<Away>().Sends(start)) area.Send(start);
    lastArea = start;
    for (const auto& piece : pieces) piece->OnEnter();
}

void TestWorld::ServeArea()
{
    area.onConnect = [this] {
        // Delayed work belongs to the connection it was queued on; left in place, it would run on
        // the new one.
        waiting.clear();
        if (greetsInArea)
            area.Send(A2C_areaserver_connected{
                .version_major = mission_protocol::Version::Major, .version_minor = protocolMinor});
    };
    area.On<request_ready>([this](const request_ready& request) {
        // Both tokens must come from the latest login, so a client with an older session gets the
        // error.
        const bool isKnown = request.usertoken == session && request.accesstoken == "area of " + session;
        area.Send(response_ready{.result = isKnown ? 0u : std::uint32_t{enum_result_state::error_usertoken}});
    });
    area.On<C2A_ping>([this](const C2A_ping& ping) {
        area.Send(A2C_pong{.value = ping.value, .servertime = static_cast<std::uint64_t>(DeviceNow().milliseconds)});
    });
    area.On<C2A_request_initialize_data>([this](const C2A_request_initialize_data&) { SendArea(); });
    On<C2A_request_change_character_name>([this](const C2A_request_change_character_name& request) {
        const auto hero = Piece<Purse>().Character(request.serial);
        // A serial that the purse doesn't know counts as the player's own character, just like the
        // traveller. Renaming anyone else leaves the player's name alone and is only answered
        // here.
        if (!hero || hero->serial == traveller) PlayerOf(session).name = request.name;
        area.Send(A2C_response_change_character_name{.serial = request.serial, .name = request.name});
    });
    On<C2A_request_update_avatar>([this](const C2A_request_update_avatar& request) {
        PlayerOf(session).avatar = request.avatar;
        area.Send(
            A2C_response_update_avatar{.characterserialcode = request.characterserialcode, .avatar = request.avatar});
    });
    area.On<request_disconnect>([this](const request_disconnect&) { area.HangUp(); });
}

void TestWorld::Load()
{
    const auto text = memory->Load(stateFile);
    if (!text) return;
    const Json all = Json::Parse(*text, stateFile);
    for (const auto& [device, player] : all.Members()) {
        // The account service has to know the saved devices too, so that their players are found
        // again under the same key.
        accounts.devices.insert(device);
        Player& known = players[device];
        known.hasAgreed = player["hasAgreed"].Bool();
        known.name = player["name"].Text();
        known.species = static_cast<std::uint32_t>(player["species"].Unsigned());
        // Appending needs an avatar that is still empty: loading twice into the same player would
        // double its parts.
        for (const Json& part : player["avatar"].Items()) known.avatar.push_back(part.Unsigned());
        // Files without isNew are accepted and count as false. The other fields are read without
        // such a test.
        const Json* isNew = player.Find("isNew");
        known.isNew = isNew && isNew->Bool();
    }
}

// Writes all players into one file each time, not just the one that changed. The keys must match
// those in Load(), and a new one needs a default there for files saved without it, as isNew has.
void TestWorld::Save()
{
    Json::Object all;
    for (const auto& [device, player] : players) {
        all.emplace_back(
            device, Json::Object{{"hasAgreed", player.hasAgreed}, {"name", player.name}, {"species", player.species},
                        {"avatar", Json::Array(player.avatar.begin(), player.avatar.end())}, {"isNew", player.isNew}});
    }
    memory->Save(stateFile, Json(std::move(all)).Dump(2));
}

} // namespace yondel
