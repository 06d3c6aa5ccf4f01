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

    /// Gets every link from now on, first the one that came last before anybody asked. None stops it.
    void Listen(std::function<void(const std::string&)> newListener);
    /// The system brought a link. Long, unprintable and foreign ones are dropped.
    void Arrive(const std::string& address);

private:
    std::function<void(const std::string&)> listener;
    std::optional<std::string> kept;
};

} // namespace engine
