#pragma once
#include "account_kit/testing/account_service.h"
#include "net/test_server.h"
#include "protocol/field.h"
#include "protocol/structs.h"
#include "resources/testing/content_server.h"
#include "testworld/world_piece.h"

#include "engine/device_clock.h"

#include <deque>
#include <filesystem>
#include <map>
#include <set>
#include <typeindex>

namespace yondel {

/// All servers that the client talks to, on this machine: the gate, the account service, a world's content, its login
/// server and an area server. Players are recognised by their device.
///     TestWorld world;
///     Deployment::Parse(world.Deployment());
/// and then in every frame: world.Update();
class TestWorld : public Tracked {
public:
    /// With a folder the world saves its players there.
    explicit TestWorld(const std::filesystem::path& folder = {});
    ~TestWorld();
    /// The client's settings for this world.
    std::string Deployment() const { return deployment; }
    void Update();
    /// Loads what the last world in this folder has saved of the player, and saves it regularly from now on.
    void Recall();
    /// Saves the player's data; also called every few seconds.
    void Keep();
    /// Lets the player have played before. Otherwise they are new.
    void HavePast();

    struct Player {
        bool hasAgreed = false; // whether the player has accepted the terms of service
        std::string name;       // empty until the player has an avatar
        std::uint32_t species = 0;
        std::vector<std::uint64_t> avatar; // indexed by enum_avatar_index
        bool isNew = false;                // until the player has finished the first tutorials
    };
    std::map<std::string, Player> players; // by device token
    Player& PlayerOf(const std::string& sessionToken);
    /// The player who is logged in.
    Player& Visitor() { return PlayerOf(session); }
    /// The data of a player whose device is new to the world.
    Player newcomer;

    /// Sets the handler of a piece for a request to the area server.
    template <class M> void On(std::function<void(const M&)> handler)
    {
        area.On<M>([this, handler = std::move(handler)](const M& request) {
            if (isSilent || ignored.contains(typeid(M))) return;
            const auto answer = [this, handler, request] {
                handler(request);
                if (onAnswered) onAnswered(M::commandId, [handler, request] { handler(request); });
            };
            if (delay == TimeSpan{} && waiting.empty()) return answer();
            waiting.push_back({DeviceNow() + delay, answer});
        });
    }
    /// How late the pieces answer, as on a slow server. The answers keep their order.
    TimeSpan delay;
    /// Whether requests still wait for their late answers.
    bool IsAnswering() const { return !waiting.empty(); }
    /// Called after each request that a piece has answered, with a function that answers the request again.
    std::function<void(std::uint64_t message, std::function<void()> again)> onAnswered;
    /// The pieces leave this request alone, so that a test can answer it otherwise (`area.On`) or not at all.
    template <class M> void Ignore() { ignored.insert(typeid(M)); }
    /// The pieces neither answer nor send anything; the player gets only an empty area.
    bool isSilent = false;
    template <class T> T& Piece()
    {
        for (const auto& piece : pieces)
            if (T* found = dynamic_cast<T*>(piece.get())) return *found;
        throw Error(ErrorKind::MissingKey, "the world has no such piece");
    }

    /// An entry for the gate's list of worlds.
    Json World(std::uint32_t id, const std::string& name) const;
    void PublishWorlds(Json::Array worlds);

    /// The world's content, with one game setting that a test changes.
    ContentFiles Content(const std::string& setting = {}, const std::string& value = {}) const;
    void PublishContent(const std::string& setting = {}, const std::string& value = {});

    // Settings that tests can change.
    std::uint32_t protocolMinor; // the version that the servers speak
    bool greetsAtLogin = true, greetsInArea = true, hangsUpAtLogin = false;
    std::uint32_t avatarRefusal = 0; // the result for each new avatar; 0: success
    // the login server moves the player to the area server at once; otherwise it closes the connection
    bool movesOnAfterCreation = false;
    std::vector<worldlist_order_struct> worldOrder; // the worlds of an account that comes from another device
    /// The first block of the area.
    static inline const area_position_struct meadow{.areaid = 1, .blockid = 1};
    /// How often the area has been sent to the player.
    int entered = 0;
    /// Sends the player into the area again, as the pieces describe it.
    void SendArea();
    A2C_area_initialize lastArea;

    // The servers are the last members, so that their threads end before the data that their handlers use.
    LoopbackHttp gate;
    ZumbrelLink::AccountService accounts;
    ContentServer content;
    TestServer login, area;

private:
    void ServeLogin();
    void ServeArea();
    void EnterArea();
    void Load();
    void Save();
    const std::unique_ptr<Memory> memory;
    std::optional<DateTime> nextKeeping; // none: nothing is saved
    std::string deployment;
    std::string session; // the session of the player at the login server
    std::set<std::type_index> ignored;
    struct Request {
        DateTime due;
        std::function<void()> handle;
    };
    std::deque<Request> waiting;
    std::vector<std::unique_ptr<WorldPiece>> pieces;
};

} // namespace yondel
