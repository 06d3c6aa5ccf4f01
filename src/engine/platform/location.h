#pragma once

namespace engine {

/// Where on earth the device is. As it is here, it is that of a device that can't tell.
class Location {
public:
    virtual ~Location() = default;

    enum class Status { Stopped, Initializing, Running, Failed };
    struct Position {
        float latitude = 0, longitude = 0; // degrees
    };
    /// Whether the player lets the game know it.
    virtual bool IsEnabled() const { return false; }
    virtual Status GetStatus() const { return Status::Stopped; }
    /// While it is running.
    virtual Position LastPosition() const { return {}; }
    virtual void Start(float /*accuracyInMetres*/, float /*updateDistanceInMetres*/) {}
    virtual void Stop() {}
};

} // namespace engine
