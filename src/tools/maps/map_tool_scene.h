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

/// Base of the map tools' scenes, which show a map that the developer chooses from a list. They need no server.
class MapToolScene : public YondelBehaviour {
public:
    void OnStart() override { StartRoutine(Begin()); }
    void OnDisable() override { managers.reset(); }
    void OnClickFindMap();
    void OnClickSearchMap();
    virtual void OnSelectedMap(Row<MapInfo> map) = 0;

protected:
    std::shared_ptr<MapManagers> managers; // null before the application is ready
    Field<Ref<UIFindWayMapList>> mapList{"mapList"};

private:
    Routine Begin();

    Field<Ref<UIInput>> searchInput{"searchInput"};
    Field<std::vector<Ref<BoxCollider>>> panels{"panels"}; // clicks on these don't reach the map
    Handlers<&MapToolScene::OnClickFindMap, &MapToolScene::OnClickSearchMap> handlers;
};

} // namespace yondel
