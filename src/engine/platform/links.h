#pragma once
#include <functional>
#include <optional>
#include <string>
#include <vector>

namespace engine {

/// Addresses that open the game from outside, from a mail or a page. Anyone can write one.
class Links {
public:
    /// Beginnings of the addresses that are the game's own, as in "yondel://restore/".
    std::vector<std::string> accepted;

    /// The listener gets every link from now on, and first the last one that arrived before anybody listened. An empty
    /// listener ends this.
    void Listen(std::function<void(const std::string&)> newListener);
    /// Called when the system opens a link. Drops those that are too long, unprintable or not the game's own.
    void Arrive(const std::string& address);

private:
    std::function<void(const std::string&)> listener;
    std::optional<std::string> kept;
};

} // namespace engine
