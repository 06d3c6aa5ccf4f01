#pragma once
#include "core/yondel_behaviour.h"
#include "masterdata/lookup.h"
#include "ui/forward.h"

namespace engine {
class BoxCollider;
}

namespace yondel {

class MapManagers;
class UIFindWayMapList;

/// A scene of the map tools: it shows a map that the developer chooses from a list, and needs no server.
class MapToolScene : public YondelBehaviour {
public:
    void OnStart() override { StartRoutine(Begin()); }
    void OnDisable() override { managers.reset(); }
    void OnClickFindMap();
    void OnClickSearchMap();
    virtual void OnSelectedMap(Row<MapInfo> map) = 0;

protected:
    std::shared_ptr<MapManagers> managers; // none before the application is ready
    Field<Ref<UIFindWayMapList>> mapList{"mapList"};

private:
    Routine Begin();

    Field<Ref<UIInput>> searchInput{"searchInput"};
    Field<std::vector<Ref<BoxCollider>>> panels{"panels"}; // a click on them isn't one on the map
    Handlers<&MapToolScene::OnClickFindMap, &MapToolScene::OnClickSearchMap> handlers;
};

} // namespace yondel
