/*
 * Reads a tree of groups from JSON and works out how loud each plays. A group has a level moved by
 * snapshots and a separate one set by a parameter, and Gain multiplies both along the way up to
 * the root. TransitionTo only sets where the levels start and end; repeated calls of Advance carry
 * them there.
 */
#include "engine/sound/audio_mixer.h"

#include "engine/error.h"
#include "engine/json.h"
#include "engine/sound/hearing.h"

#include <algorithm>

namespace engine {

std::shared_ptr<AudioMixer> AudioMixer::Parse(std::string_view text, std::string path)
{
    const Json json = Json::Parse(text, path);
    auto mixer = std::make_shared<AudioMixer>();
    mixer->path = std::move(path);
    const auto exact = [&](std::string_view wanted) {
        const auto found = std::ranges::find(mixer->groups, wanted, &Group::path);
        return found == mixer->groups.end() ? -1 : static_cast<int>(found - mixer->groups.begin());
    };
    // Only groups already read are known, so parents stand before their children and the way up
    // that Gain follows can't form a circle.
    const auto known = [&](const std::string& wanted) {
        const int group = exact(wanted);
        if (group < 0) throw Error(ErrorKind::Format, mixer->path + ": no group \"" + wanted + "\" before its use");
        return group;
    };
    for (const Json& item : json["groups"].Items()) {
        Group group{.path = item.Text()};
        // The parent is all before the last slash: "Master" for "Master/SE".
        if (const auto slash = group.path.rfind('/'); slash != std::string::npos)
            group.parent = known(group.path.substr(0, slash));
        mixer->groups.push_back(std::move(group));
    }
    for (const auto& [name, group] : json["parameters"].Members())
        mixer->parameters[name] = {.group = known(group.Text())};
    for (const auto& [name, levels] : json["snapshots"].Members()) {
        // Groups that the snapshot doesn't mention get the factor 1, which is 0 decibels.
        std::vector<float> gains(mixer->groups.size(), 1.0f);
        for (const auto& [group, level] : levels.Members())
            gains[known(group)] = GainOfDecibels(static_cast<float>(level.Number()));
        mixer->snapshots[name] = std::move(gains);
    }
    if (const auto start = mixer->snapshots.find("Default"); start != mixer->snapshots.end()) {
        for (std::size_t i = 0; i < mixer->groups.size(); ++i) {
            Group& group = mixer->groups[i];
            group.from = group.to = group.now = start->second[i];
        }
    }
    return mixer;
}

int AudioMixer::FindGroup(std::string_view path) const
{
    if (path.empty()) return -1;
    // The added slashes make whole parts match: "SE" finds "Master/SE" but not "Master/SEQ".
    const std::string wanted = "/" + std::string(path) + "/";
    const auto found = std::ranges::find_if(
        groups, [&](const Group& group) { return ("/" + group.path + "/").find(wanted) != std::string::npos; });
    return found == groups.end() ? -1 : static_cast<int>(found - groups.begin());
}

float AudioMixer::Gain(int group) const
{
    float gain = 1;
    for (; group >= 0; group = groups[group].parent) gain *= groups[group].now * groups[group].parameter;
    return gain;
}

bool AudioMixer::HasSnapshot(std::string_view name) const { return snapshots.contains(name); }

void AudioMixer::TransitionTo(std::span<const Weighted> blend, float seconds)
{
    float sum = 0;
    std::vector<float> target(groups.size());
    for (const auto& [name, weight] : blend) {
        const auto snapshot = snapshots.find(name);
        // Written this way, the test also skips a weight that is not a number.
        if (snapshot == snapshots.end() || !(weight > 0)) continue;
        sum += weight;
        for (std::size_t i = 0; i < target.size(); ++i) target[i] += snapshot->second[i] * weight;
    }
    // With no usable snapshot, a transition under way goes on unchanged.
    if (sum <= 0) return;
    for (std::size_t i = 0; i < target.size(); ++i) {
        // Starting from the present level avoids a jump when one transition interrupts another.
        groups[i].from = groups[i].now;
        // Factors are averaged, not decibels: 1 with weight 3 and 0.25 with weight 1 give 3.25 / 4
        // = 0.8125.
        groups[i].to = target[i] / sum;
    }
    // Without a duration the progress is complete at once, and Advance(0) applies the goal before
    // this returns.
    progress = seconds > 0 ? 0 : 1;
    speed = seconds > 0 ? 1 / seconds : 0;
    Advance(0);
}

void AudioMixer::Advance(float seconds)
{
    progress = std::min(progress + seconds * speed, 1.0f);
    for (Group& group : groups) group.now = group.from + (group.to - group.from) * progress;
}

std::optional<float> AudioMixer::Parameter(std::string_view name) const
{
    const auto found = parameters.find(name);
    return found == parameters.end() ? std::nullopt : std::optional(found->second.decibels);
}

bool AudioMixer::SetParameter(std::string_view name, float decibels)
{
    const auto found = parameters.find(name);
    if (found == parameters.end()) return false;
    // The decibels are kept beside the factor, so Parameter returns exactly the number that was
    // set.
    found->second.decibels = decibels;
    groups[found->second.group].parameter = GainOfDecibels(decibels);
    return true;
}

} // namespace engine
