#pragma once
#include "core/yondel_behaviour.h"
#include "ui/forward.h"

namespace yondel {

/// Shows pictures of a sprite's atlas one after the other: frame 305 is "anim3_05".
class SpriteFrameAnimation : public YondelBehaviour {
public:
    void Play();
    /// Either it is no longer seen, or it stays on its frame.
    void Stop(bool hide);

    void OnStart() override { isStartPlay ? Play() : Stop(true); }
    void OnUpdate() override;

private:
    void UpdateSprite(std::size_t index);

    Field<Ref<UISprite>> sprite{"sprite"};
    Field<std::vector<int>> playList{"playList"};
    Field<float> frameTime{"frameTime", 0.1f};
    Field<bool> isLoop{"isLoop", true}, isStartPlay{"isStartPlay", true};

    float workTime = 0; // left of the present frame
    std::size_t playIndex = 0;
    bool isPlaying = false;
};

} // namespace yondel
