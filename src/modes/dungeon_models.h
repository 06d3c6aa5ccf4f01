#pragma once
#include "core/common.h"

namespace yondel {

class EliteDungeonModel : public Model {
public:
    static EliteDungeonModel& Get() { return GetModel<EliteDungeonModel>(); }
    bool IsNowEliteDungeon() const;
    void OnSetupReceiver();
    void OnRemoveReceiver();
};

class InstanceDungeonModel : public Model {
public:
    static InstanceDungeonModel& Get() { return GetModel<InstanceDungeonModel>(); }
    bool IsNowInstanceDungeon() const;
    void OnSetupReceiver();
    void OnRemoveReceiver();
};

} // namespace yondel
