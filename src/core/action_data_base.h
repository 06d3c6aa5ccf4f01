#pragma once
#include <memory>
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

/// An event that fires at a set time while a character plays an action, such as a sound or an effect.
struct ActionDataBase {
    float startTime = 0; // seconds since the start of the action, as the action file has them
    ACTIONDATA_TYPE type = ACTIONDATA_TYPE::EFFECT;
    // seconds until the event fires this time: startTime, unless a battle camera sets another delay
    float delayTime = 0;

    virtual ~ActionDataBase() = default;
    /// Whether the event goes on by itself while its action loops, and so isn't fired again.
    virtual bool IsDependentOnMainAction() const { return false; }
    virtual std::shared_ptr<ActionDataBase> Clone() const { return std::make_shared<ActionDataBase>(*this); }
    /// The row as text of an action file.
    virtual std::string ExportText() const { return {}; }
};

} // namespace yondel
