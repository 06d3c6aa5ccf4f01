#pragma once
#include <optional>

/// Converts between seconds and measures of four beats.
namespace yondel::SoundUtil {
constexpr float TimeToMeasure(float time, float bpm) { return time / (240 / bpm); }
constexpr float MeasureToTime(float measure, float bpm) { return 240 / bpm * measure; }
/// The position at which the next music continues the measure that the current one has reached; none when a tempo is
/// unknown.
constexpr std::optional<float> CrossFadeSeekTime(float fromBpm, float toBpm, float syncAdjustMeasure, float playedTime)
{
    if (fromBpm == 0 || toBpm == 0) return std::nullopt;
    return MeasureToTime(TimeToMeasure(playedTime, fromBpm) + syncAdjustMeasure, toBpm);
}
} // namespace yondel::SoundUtil
