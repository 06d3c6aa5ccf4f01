/*
 * Shows the frames of a play list one after another on a sprite, each for the same time. Play
 * shows the first frame; OnUpdate counts the time down and moves on.
 */
#include "items/equipment/animators/sprite_frame_animation.h"

#include "engine/scene.h"
#include "engine/text.h"
#include "engine/ui/ui_sprite.h"

namespace yondel {

void SpriteFrameAnimation::Play()
{
    sprite->SetEnabled(true);
    isPlaying = !playList.empty();
    if (isPlaying) UpdateSprite(0);
}

void SpriteFrameAnimation::Stop(bool hide)
{
    if (hide)
        sprite->SetEnabled(false);
    else
        isPlaying = false;
}

void SpriteFrameAnimation::OnUpdate()
{
    if (!isPlaying || (workTime -= object.GetScene().time.delta) > 0) return;
    // Without looping the last frame stays visible: with three frames, index 2 gives 3 < 3, so
    // playing ends.
    isPlaying = isLoop || playIndex + 1 < playList.size();
    if (isPlaying) UpdateSprite((playIndex + 1) % playList.size());
}

void SpriteFrameAnimation::UpdateSprite(std::size_t index)
{
    playIndex = index;
    workTime = frameTime;
    sprite->SetSpriteName(Format("anim{0}_{1:d2}", playList[index] / 100, playList[index] % 100));
}

} // namespace yondel
