#pragma once
#include "tools/maps/map_tool_scene.h"

namespace yondel {

class BlockEventData;
class BlockEventGenerator;

/// Where developers place what the servers put into a block, on the block's map. A click chooses an event; the next one
/// on the ground puts it there.
class _BlockEventEditScene final : public MapToolScene {
public:
    void OnStart() override;
    void OnDisable() override;

    void Choose(BlockEventData* event);
    const Ref<BlockEventData>& Chosen() const { return chosen; }

    /// In the middle of the screen.
    void OnClickNew(int kind);
    /// Takes what the developer has written: "m_Level": 5, "m_TapMode": false
    void OnClickSet();
    void OnClickNext();
    void OnClickGround();
    void OnClickModel();
    void OnClickEffect();
    void OnClickCopyMenu();
    void OnChangeCopies();
    void OnClickCopy();
    void OnClickCheck();
    void OnClickSave();
    void OnClickLoad();
    void OnClickWayPoints();
    void OnClickRays();
    void OnClickNames();

private:
    void OnSelectedMap(Row<MapInfo> map) override;
    Routine LoadMap(Row<MapInfo> map);
    void LoadWayPoints();
    void LoadEvents();
    void OnScreenTapped(SceneObject* touched, Vec2 position);
    /// Its name, its line, and how players get there.
    void ShowChosen();

    Field<Ref<BlockEventGenerator>> generator{"generator"};
    Field<Ref<UILabel>> mapLabel{"mapLabel"}, eventLabel{"eventLabel"}, lineLabel{"lineLabel"};
    Field<Ref<SceneObject>> copyMenu{"copyMenu"};
    Field<Ref<UIInput>> valueInput{"valueInput"}, copyCountInput{"copyCountInput"}, copyAreaInput{"copyAreaInput"};
    using Self = _BlockEventEditScene;
    Handlers<&Self::OnClickNew, &Self::OnClickSet, &Self::OnClickNext, &Self::OnClickGround, &Self::OnClickModel,
        &Self::OnClickEffect, &Self::OnClickCopyMenu, &Self::OnChangeCopies, &Self::OnClickCopy, &Self::OnClickCheck,
        &Self::OnClickSave, &Self::OnClickLoad, &Self::OnClickWayPoints, &Self::OnClickRays, &Self::OnClickNames>
        handlers;

    Ref<BlockEventData> chosen;
    Ref<SceneObject> mapObject;
    Running mapLoad;
};

} // namespace yondel
