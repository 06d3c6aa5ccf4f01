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

/// All that the client talks to, on this machine: the gate, the account service, a world's content, its login server
/// and an area server. It knows a player by his device.
///     TestWorld world;
///     Deployment::Parse(world.Deployment());
/// and then, in every frame: world.Update();
class TestWorld : public Tracked {
public:
    /// With a folder it remembers its players there.
    explicit TestWorld(const std::filesystem::path& folder = {});
    ~TestWorld();
    /// The client's settings for this world.
    std::string Deployment() const { return deployment; }
    void Update();
    /// What belongs to the player is as the last world in this folder has left it, and this one keeps it from now on.
    void Recall();
    /// Also done every few seconds.
    void Keep();

    struct Player {
        bool hasAgreed = false; // to the terms of service
        std::string name;       // empty before he has an avatar
        std::uint32_t species = 0;
        std::vector<std::uint64_t> avatar; // by enum_avatar_index
        bool isNew = false;                // until he has had his first lessons
    };
    std::map<std::string, Player> players; // by device token
    Player& PlayerOf(const std::string& sessionToken);
    /// The one who is logged in.
    Player& Visitor() { return PlayerOf(session); }
    /// What a device that is new to the world finds there.
    Player newcomer;

    /// How a piece answers a request to the area server.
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
    /// Of the pieces' answers, as on a slow server. They keep their order.
    TimeSpan delay;
    /// Is handed what answers the same once more.
    std::function<void(std::uint64_t message, std::function<void()> again)> onAnswered;
    /// The pieces leave this request alone, so that a test can answer it otherwise (`area.On`) or not at all.
    template <class M> void Ignore() { ignored.insert(typeid(M)); }
    /// The pieces neither answer nor tell anything: the player gets an empty area, and that is all.
    bool isSilent = false;
    template <class T> T& Piece()
    {
        for (const auto& piece : pieces)
            if (T* found = dynamic_cast<T*>(piece.get())) return *found;
        throw Error(ErrorKind::MissingKey, "the world has no such piece");
    }

    /// A world of the gate's list; the fields are those of its file.
    Json World(std::uint32_t id, const std::string& name) const;
    void PublishWorlds(Json::Array worlds);

    /// The world's content, with one game setting as the test wants it.
    ContentFiles Content(const std::string& setting = {}, const std::string& value = {}) const;
    void PublishContent(const std::string& setting = {}, const std::string& value = {})
    {
        content.Publish(PackContent(Content(setting, value)));
    }

    // What can go otherwise.
    std::uint32_t protocolMinor; // that the servers speak
    bool greetsAtLogin = true, greetsInArea = true, hangsUpAtLogin = false;
    std::uint32_t avatarRefusal = 0;                // the result for each new avatar; 0: it is made
    bool movesOnAfterCreation = false;              // to the area server at once; else the server hangs up
    std::vector<worldlist_order_struct> worldOrder; // of an account that comes from another device
    /// How often the area server has been asked for all that belongs to the player's area.
    int entered = 0;
    /// Puts him into the area anew, as the pieces describe it.
    void SendArea();
    A2C_area_initialize lastArea;

    // Last, so that nobody asks when the rest is gone.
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
    std::optional<DateTime> nextKeeping; // none: the pieces keep nothing
    std::string deployment;
    std::string session; // of the player who is in the login server
    std::set<std::type_index> ignored;
    struct Request {
        DateTime due;
        std::function<void()> handle;
    };
    std::deque<Request> waiting;
    std::vector<std::unique_ptr<WorldPiece>> pieces;
};

} // namespace yondel
