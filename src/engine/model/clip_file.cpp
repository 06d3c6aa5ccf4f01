#include "engine/animation/clip.h"
#include "engine/log.h"
#include "engine/model/gltf_file.h"
#include "engine/model/model_file.h"

#include <algorithm>
#include <filesystem>

namespace engine {
namespace {

/// The keys of one channel, `width` numbers each.
struct Track {
    std::vector<double> times, values;
    std::size_t width = 1;
    bool cubic = false, steps = false; // a key of a cubic track is its slope in, its value and its slope out

    Curve CurveOf(std::size_t number, float factor) const
    {
        const auto at = [&](std::size_t item) { return static_cast<float>(values[item * width + number]) * factor; };
        Curve curve;
        for (std::size_t i = 0; i < times.size(); ++i) {
            const auto time = static_cast<float>(times[i]);
            curve.keys.push_back(
                cubic ? CurveKey{time, at(i * 3 + 1), at(i * 3), at(i * 3 + 2)} : CurveKey{time, at(i)});
            if (cubic || i == 0) continue;
            CurveKey &from = curve.keys[i - 1], &to = curve.keys[i];
            from.out = to.in =
                steps ? std::numeric_limits<float>::infinity() : (to.value - from.value) / (to.time - from.time);
        }
        // Tools write a key for each frame, even for a bone that only turns: its other numbers need one key each.
        const CurveKey first = curve.keys.front();
        const bool stays = std::ranges::all_of(curve.keys, [&](const CurveKey& key) {
            return std::fabs(key.value - first.value) < 1e-6f && (!cubic || (key.in == 0 && key.out == 0));
        });
        return stays ? Curve::Constant(first.value) : curve;
    }

    /// A quaternion and its negative are the same rotation. Picks the one nearer to the key before, so that the way
    /// between two keys is the short one.
    void KeepTurnsOnOneSide()
    {
        for (std::size_t i = 4; !cubic && i < values.size(); i += 4) {
            double side = 0;
            for (std::size_t part = i; part < i + 4; ++part) side += values[part] * values[part - 4];
            for (std::size_t part = i; side < 0 && part < i + 4; ++part) values[part] = -values[part];
        }
    }
};

/// When the first key of any bone comes. Tools count frames from 1, and several motions may share one time line.
double StartOf(const GltfFile& file, const tinygltf::Animation& motion)
{
    double start = std::numeric_limits<double>::infinity();
    for (const tinygltf::AnimationSampler& sampler : motion.samplers)
        for (const double time : file.Numbers(sampler.input, 1)) start = std::min(start, time);
    return start;
}

Track ReadTrack(
    const GltfFile& file, const tinygltf::AnimationSampler& sampler, int itemWidth, std::size_t width, double start)
{
    Track track{file.Numbers(sampler.input, 1), file.Numbers(sampler.output, itemWidth), width,
        sampler.interpolation == "CUBICSPLINE", sampler.interpolation == "STEP"};
    if (track.times.empty() || track.values.size() != track.times.size() * width * (track.cubic ? 3 : 1))
        file.Fail("a channel has not one value for each time");
    if (std::ranges::adjacent_find(track.times, std::greater_equal()) != track.times.end())
        file.Fail("keys out of order");
    for (double& time : track.times) time -= start;
    return track;
}

void AddChannel(AnimationClip& clip, const GltfFile& file, const tinygltf::AnimationChannel& channel,
    const tinygltf::AnimationSampler& sampler, double start)
{
    const std::string& path = file.PathOf(channel.target_node);
    if (path.empty()) file.Fail("it names a missing bone");
    Track track;
    const auto add = [&](std::string field, std::initializer_list<float> factors, std::size_t first = 0) {
        auto& curves = clip.channels.emplace_back(path, std::move(field)).curves;
        for (const float factor : factors) curves.push_back(track.CurveOf(first++, factor));
        clip.length = std::max(clip.length, static_cast<float>(track.times.back()));
    };
    if (channel.target_path == "translation") {
        track = ReadTrack(file, sampler, 3, 3, start);
        add("position", {-1, 1, 1});
    } else if (channel.target_path == "rotation") {
        track = ReadTrack(file, sampler, 4, 4, start);
        track.KeepTurnsOnOneSide();
        add("turn", {1, -1, -1, 1});
    } else if (channel.target_path == "scale") {
        track = ReadTrack(file, sampler, 3, 3, start);
        add("scale", {1, 1, 1});
    } else if (channel.target_path == "weights") {
        const auto names =
            GltfFile::ShapesOf(file.At(file.model.meshes, file.model.nodes[channel.target_node].mesh, "mesh"));
        track = ReadTrack(file, sampler, 1, names.size(), start);
        for (std::size_t i = 0; i < names.size(); ++i) add("blendShape." + names[i], {100}, i);
    }
}

/// Tools write all motions of a character into each file. The one that has the file's name is meant, or else the first:
/// some tools write a body and its face as two animations with names of their own.
const tinygltf::Animation& MotionOf(const GltfFile& file)
{
    const auto& motions = file.model.animations;
    const std::string name = std::filesystem::path(file.path).stem();
    const auto found = std::ranges::find(motions, name, &tinygltf::Animation::name);
    if (found != motions.end()) return *found;
    if (motions.size() > 1)
        Log(LogKind::Info, file.path + ": of its animations none is called " + name + ", so the first is played");
    return file.At(motions, 0, "animation");
}

} // namespace

std::shared_ptr<AnimationClip> ReadClipFile(std::string_view bytes, const std::string& path)
{
    const GltfFile file(bytes, path);
    const tinygltf::Animation& animation = MotionOf(file);
    const auto clip = AnimationClip::Parse(ToJson(animation.extras).Dump(), path);
    const double start = StartOf(file, animation);
    for (const tinygltf::AnimationChannel& channel : animation.channels)
        AddChannel(*clip, file, channel, file.At(animation.samplers, channel.sampler, "track"), start);
    return clip;
}

} // namespace engine
