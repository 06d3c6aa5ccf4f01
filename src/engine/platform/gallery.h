#pragma once
#include <functional>
#include <string>

namespace engine {

/// The player's pictures, and the system's way to hand one to another app.
class Gallery {
public:
    virtual ~Gallery() = default;

    /// Whether the game may save pictures. NeedsReason: the player has refused before, and should be told why the game
    /// asks.
    enum class Permission { Granted, NotAsked, NeedsReason };
    virtual Permission GetPermission() const = 0;
    virtual void RequestPermission() = 0;
    /// `name` has no file extension.
    virtual void Save(const std::string& name, const std::string& png, std::function<void(bool isSaved)> onResult) = 0;

    struct Post {
        std::string appPattern; // a part of the package name of the app that is offered
        std::string caption, message;
        std::string png; // empty: without a picture
    };
    virtual void Share(const Post& post) = 0;
};

} // namespace engine
