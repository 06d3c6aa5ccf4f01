#pragma once
#include "core/yondel_behaviour.h"
#include "ui/forward.h"

namespace yondel {

/// Plays frames from a sprite's atlas. The number of a frame gives the sprite's name: 305 is "anim3_05".
class SpriteFrameAnimation : public YondelBehaviour {
public:
    void Play();
    /// `hide` only makes the sprite invisible; otherwise the animation stops at the current frame.
    void Stop(bool hide);

    void OnStart() override
    {
        if (isStartPlay)
            Play();
        else
            Stop(true);
    }
    void OnUpdate() override;

private:
    void UpdateSprite(std::size_t index);

    Field<Ref<UISprite>> sprite{"sprite"};
    Field<std::vector<int>> playList{"playList"};
    Field<float> frameTime{"frameTime", 0.1f};
    Field<bool> isLoop{"isLoop", true}, isStartPlay{"isStartPlay", true};

    float workTime = 0; // seconds until the next frame
    std::size_t playIndex = 0;
    bool isPlaying = false;
};

} // namespace yondel
