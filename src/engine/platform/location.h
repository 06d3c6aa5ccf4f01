#pragma once

namespace engine {

/// Where on earth the device is. This base class serves devices that can't tell.
class Location {
public:
    virtual ~Location() = default;

    enum class Status { Stopped, Initializing, Running, Failed };
    struct Position {
        float latitude = 0, longitude = 0; // degrees
    };
    /// Whether the player lets the game know the location.
    virtual bool IsEnabled() const { return false; }
    virtual Status GetStatus() const { return Status::Stopped; }
    /// The last known position, valid while the status is Running.
    virtual Position LastPosition() const { return {}; }
    virtual void Start(float /*accuracyInMetres*/, float /*updateDistanceInMetres*/) {}
    virtual void Stop() {}
};

} // namespace engine
