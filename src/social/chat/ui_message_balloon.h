#pragma once
#include "core/yondel_behaviour.h"
#include "field/objects/yondel_object_data.h"

#include "engine/ui/ui_label.h"
#include "engine/ui/ui_sprite.h"

namespace yondel {

/// Shows what a character in the field says: a text, a stamp or a recruitment.
class UIMessageBalloon : public YondelBehaviour {
public:
    static constexpr int order = 100; // updated after the camera has moved
    YondelObjectData* Target() const { return target.Get(); }
    void SetTarget(YondelObjectData* target);
    /// Without the plate, the text stands higher: battles show the names of skills this way, so that they don't hide
    /// the target.
    void SetMessage(const std::string& message, float duration, bool isOnPlate);
    /// Whether the message is a stamp, such as "</send_stamp$3$>". Remembers its number.
    bool IsSendStamp(std::string_view message);
    void SetupStamp(int num);
    void ResizeBallon();
    void Dormancy() { object.SetActive(false); }
    void OnLateUpdate() override { UpdateCharacter(); }

private:
    void UpdateCharacter();
    void ShowText(const std::string& text);
    Routine CloseLater(float seconds);
    Field<Ref<SceneObject>> normalMsgRoot{"normalMsgRoot"}, partyRecruitRoot{"partyRecruitRoot"},
        balloonRoot{"balloonRoot"}, plate{"plate"};
    Field<Ref<UISprite>> balloonSprite{"balloonSprite"}, balloonArrow{"balloonArrow"};
    Field<Ref<UILabel>> messageLabel{"messageLabel"};
    Field<Ref<UISprite>> stampSprite{"stampSprite"};
    Field<std::vector<std::string>> spriteArray{"spriteArray"}; // the stamps' pictures, by number
    Field<float> uiOffsetX{"m_uiOffsetX"}, uiOffsetY{"m_uiOffsetY", 64}, depth{"m_depth"},
        clampOffsetY{"m_clampOffsetY", 10}, riseWithoutPlate{"riseWithoutPlate"};
    // where a text wraps: the label gets the width of the longest line; 0: the label keeps its width
    Field<int> widestText{"widestText"};
    Ref<YondelObjectData> target;
    Running closing;
    int stampIndex = 0;
    bool hasPlate = true;
    bool isAttached = false;
};

} // namespace yondel
