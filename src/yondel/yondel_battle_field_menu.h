#pragma once
#include "ui/window/window_base.h"

namespace yondel {

/// What a stamp or marker wheel offers.
class UIYondelBattleStampSettings : public YondelBehaviour {
public:
    struct StampInfo : Record {
        Field<bool> leaderOnly{"leaderOnly"};
        Field<std::uint64_t> stampCode{"stampCode"};
    };
    Field<std::vector<StampInfo>> stamps{"stamps"};
};

/// The HUD of a yondel battle.
class YondelBattleFieldMenu : public WindowBase {
public:
    Event<> onSendStampOrMarker, onCancelStampOrMarker;
    virtual void OpenStampMenu(bool isMarker);
    /// Of the wheel that is open, which then closes.
    virtual void SendStamp(int selectedNum);
    virtual void ForceSendMarker(int selectedNum, Vec3 worldPosition);
    /// Closes the wheel without sending.
    virtual void OnClickCloseStampMenuButton();
};

/// The map of a yondel battle.
class UIYondelBattleFieldMap : public WindowBase {
public:
    /// The ground under a point of the map; 0, 0, 0 where there is none.
    virtual Vec3 ScreenToWorld(Vec2 screenPosition) const;
    /// Of an icon for a place of the field.
    virtual Vec3 CalculateObjectInfoLocalPosition(Vec3 worldPosition) const;
};

} // namespace yondel
