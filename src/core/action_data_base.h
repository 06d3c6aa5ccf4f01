#pragma once
#include <string>

namespace yondel {

enum class ACTIONDATA_TYPE {
    EFFECT = 0,
    SE = 2,
    EVENT = 3,
    TRIGGER = 5,
    CAMERA_EFFECT = 6,
    REAL_TIME_TALK = 7,
    CHARACTER_FACE = 8,
    MATERIAL_COLOR = 9,
};

/// Something that happens at its time while a character plays an action.
struct ActionDataBase {
    float startTime = 0; // seconds of the action
    ACTIONDATA_TYPE type = ACTIONDATA_TYPE::EFFECT;
    float delayTime = 0; // when it happens in the action as it is being played

    virtual ~ActionDataBase() = default;
    /// As a row of an action file.
    virtual std::string ExportText() const { return {}; }
};

} // namespace yondel
