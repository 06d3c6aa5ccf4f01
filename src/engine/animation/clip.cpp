/*
 * Builds animation clips from JSON. Parse reads the length, the wrap mode, the channels with their
 * curves and the timed calls, and throws Error(Format) for an unknown wrap mode or malformed keys.
 * ReadCurve also serves component fields that hold a curve, through FieldKind<Curve>.
 */
#include "engine/animation/clip.h"

#include "engine/json.h"

#include <algorithm>

namespace engine {

bool ReadName(std::string_view name, Wrap& wrap)
{
    // Must keep the order of the enumerators in Wrap, since the index found is cast to the enum.
    static constexpr std::string_view names[] = {"Default", "Once", "Loop", "PingPong", "Clamp"};
    const auto found = std::ranges::find(names, name);
    if (found == std::end(names)) return false;
    wrap = static_cast<Wrap>(found - names);
    return true;
}

Curve ReadCurve(const Json& keys, const std::string& path)
{
    Curve curve;
    bool straight = false;
    for (const Json& key : keys.Items()) {
        const auto& numbers = key.Items();
        if (numbers.size() != 2 && numbers.size() != 4)
            throw Error(ErrorKind::Format, path + ": a key has two or four numbers");
        const auto number = [&](std::size_t i) {
            return i < numbers.size() ? static_cast<float>(numbers[i].Number()) : 0.0f;
        };
        // A single key with two numbers makes the whole curve linear, and slopes given by other
        // keys are then replaced between keys.
        straight |= numbers.size() == 2;
        // Strictly rising times are what the search in Curve::At relies on, and they keep the
        // slope division below from dividing by 0.
        if (!curve.keys.empty() && number(0) <= curve.keys.back().time)
            throw Error(ErrorKind::Format, path + ": keys out of order");
        curve.keys.push_back({number(0), number(1), number(2), number(3)});
    }
    if (straight) {
        for (std::size_t i = 1; i < curve.keys.size(); ++i) {
            CurveKey &from = curve.keys[i - 1], &to = curve.keys[i];
            // Equal slopes at both ends turn the cubic into a line: [0, 0] and [1, 10] get slope
            // 10 on both sides.
            from.out = to.in = (to.value - from.value) / (to.time - from.time);
        }
    }
    return curve;
}

const FieldType& FieldKind<Curve>::Type()
{
    static const FieldType type{FieldType::Shape::Number,
        [](void* field, const Json& value, const FieldContext&) {
            if (value.IsArray()) *static_cast<Curve*>(field) = ReadCurve(value, "a curve");
            return value.IsArray();
        },
        &detail::CopyPlain<Curve>};
    return type;
}

std::shared_ptr<AnimationClip> AnimationClip::Parse(std::string_view text, std::string path)
{
    const Json json = Json::Parse(text, path);
    auto clip = std::make_shared<AnimationClip>();
    // A negative length becomes 0, which the player handles without dividing by it.
    clip->length = std::max(static_cast<float>(json["length"].Number()), 0.0f);
    if (json.Find("wrap") && !ReadName(json["wrap"].Text(), clip->wrap))
        throw Error(ErrorKind::Format, path + ": unknown wrap");
    for (const Json& item : json["channels"].Items()) {
        Channel channel{item["path"].Text(), item["field"].Text(), {}};
        for (const Json& keys : item["curves"].Items()) channel.curves.push_back(ReadCurve(keys, path));
        clip->channels.push_back(std::move(channel));
    }
    for (const Json& item : json["events"].Items()) {
        Call call{static_cast<float>(item["time"].Number()), item["call"].Text(), {}};
        const Json& argument = item["argument"];
        // The JSON type decides the type of the argument: 12 is passed as an int, 0.5 as a float.
        // Any other kind of value leaves it empty.
        if (argument.IsBool())
            call.argument = argument.Bool();
        else if (argument.IsText())
            call.argument = argument.Text();
        else if (argument.IsNumber() && argument.Number() == static_cast<double>(argument.Int()))
            call.argument = static_cast<int>(argument.Int());
        else if (argument.IsNumber())
            call.argument = static_cast<float>(argument.Number());
        clip->calls.push_back(std::move(call));
    }
    // Calls with the same time keep their order in the file.
    std::ranges::stable_sort(clip->calls, {}, &Call::time);
    clip->path = std::move(path);
    return clip;
}

} // namespace engine
