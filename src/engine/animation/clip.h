#pragma once
#include "engine/animation/curve.h"
#include "engine/asset.h"
#include "engine/field.h"

#include <memory>

namespace engine {

/// What happens when a clip reaches its end.
enum class Wrap {
    Default,  // the clip's own setting
    Once,     // stops and rewinds
    Loop,     // never ends
    PingPong, // back and forth, never ends
    Clamp,    // stays at the end and counts as playing
};
bool ReadName(std::string_view name, Wrap& wrap);

/// Reads a list of keys: [time, value] (linear) or [time, value, slope in, slope out]. Throws Error(Format).
Curve ReadCurve(const Json& keys, const std::string& path);
template <> struct FieldKind<Curve> {
    static const FieldType& Type();
};

/// Recorded movement: values of objects and of component fields over time, and methods called by name at their time.
///     { "length": 1.5, "wrap": "Loop",
///       "channels": [ { "path": "body/arm", "field": "position", "curves": [[[0, 1], [1.5, 3]], ...] },
///                     { "path": "title", "field": "UILabel.color.a", "curves": [[[0, 0], [0.5, 1]]] } ],
///       "events": [ { "time": 0.5, "call": "PlaySE", "argument": 12 } ] }
/// A key is [time, value] (linear) or [time, value, slope in, slope out].
class AnimationClip : public Asset {
public:
    struct Channel {
        // path of the animated object below the one with the AnimationPlayer; empty for that object itself
        std::string path;
        // what is animated: "position", "angles", "turn", "scale", "active", "blendShape.name", "Component.field" or
        // "Component.color.a"
        std::string field;
        std::vector<Curve> curves; // one for each number of the animated value
    };
    struct Call {
        float time = 0;
        std::string method;
        Argument argument;
    };
    float length = 0;
    Wrap wrap = Wrap::Once;
    std::vector<Channel> channels;
    std::vector<Call> calls; // sorted by time

    static std::shared_ptr<AnimationClip> Parse(std::string_view text, std::string path);
};

} // namespace engine
