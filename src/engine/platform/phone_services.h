#pragma once
#include "engine/event.h"
#include "engine/platform/http.h"

#include <chrono>
#include <cstdint>
#include <optional>
#include <string>

namespace engine {

/// Notifications that the system shows later, whether the game runs then or not.
class Notifications {
public:
    virtual ~Notifications() = default;
    /// Replaces an earlier notification with this id.
    virtual void Schedule(int id, std::string title, std::string text, std::chrono::seconds delay) = 0;
    virtual void Cancel(int id) = 0;
    virtual void CancelAll() = 0;
};

struct AttributionEvent {
    std::string token;
    TextPairs parameters{};
    std::optional<double> revenue{};
    std::string currency{};
};

/// Tells the advertiser's service what players do after an installation.
class Attribution {
public:
    virtual ~Attribution() = default;
    virtual void Start(const std::string& applicationToken) = 0;
    virtual void Track(const AttributionEvent& event) = 0;
};

/// Sends crashes and logged errors to the service with this name.
class CrashReports {
public:
    virtual ~CrashReports() = default;
    virtual void Start(const std::string& service, const TextPairs& settings) = 0;
};

/// The system's achievements and leaderboards.
class GamesService {
public:
    virtual ~GamesService() = default;
    virtual void Connect() = 0;
    virtual bool Connected() const = 0;
    virtual void Unlock(const std::string& achievement) = 0;
    virtual void Submit(const std::string& board, std::int64_t score) = 0;
    virtual void ShowBoards() = 0;
    virtual void ShowAchievements() = 0;
    Event<int> onResult; // raised with the result of Connect: 0 for success, else the service's error code
};

} // namespace engine
