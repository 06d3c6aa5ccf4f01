#pragma once
#include "engine/asset.h"

#include <map>
#include <optional>
#include <span>
#include <string_view>
#include <vector>

namespace engine {

/// The tree of groups that sources play through. The level of a group acts on all below it. A snapshot is a named set
/// of levels; parameters are levels that code sets and no snapshot changes.
class AudioMixer : public Asset {
public:
    /// Reads a mixer. Throws Error(Format) that names the path.
    ///     { "groups": ["Master", "Master/SE"],
    ///       "parameters": { "MasterVolume": "Master" },
    ///       "snapshots": { "Default": {}, "Finish": { "Master/SE": -12 } } }      levels in decibels, else 0
    static std::shared_ptr<AudioMixer> Parse(std::string_view text, std::string path);

    /// The first group whose path equals or contains the wanted path; -1 for none.
    int FindGroup(std::string_view path) const;
    /// The volume, as a factor, of a group and those above it together; 1 for the group -1.
    float Gain(int group) const;

    bool HasSnapshot(std::string_view name) const;
    struct Weighted {
        std::string_view snapshot;
        float weight = 1;
    };
    /// Moves from the current levels to a weighted blend of snapshots. Unknown names are ignored.
    void TransitionTo(std::span<const Weighted> blend, float seconds);
    void Advance(float seconds);

    /// The level of a parameter, in decibels. An unknown name reads as none and sets nothing.
    std::optional<float> Parameter(std::string_view name) const;
    bool SetParameter(std::string_view name, float decibels);

private:
    struct Group {
        std::string path;
        int parent = -1;
        float from = 1, to = 1, now = 1;
        float parameter = 1;
    };
    struct ExposedLevel {
        int group = -1;
        float decibels = 0;
    };
    std::vector<Group> groups; // parents first
    std::map<std::string, ExposedLevel, std::less<>> parameters;
    std::map<std::string, std::vector<float>, std::less<>> snapshots; // gain of each group
    float progress = 1, speed = 0;
};

} // namespace engine
