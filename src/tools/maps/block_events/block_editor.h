#pragma once
#include "field/map/art/art_components.h"

#include "engine/color.h"
#include "engine/scene_object.h"

namespace yondel {

/// A list to choose from, and the variable that holds the choice.
struct PopupEditorControl {
    std::string m_saveDirectory, m_saveName;
    std::vector<std::string> m_pupList;
    int m_index = 0; // position of the choice in the list
    std::string m_directory;
    bool m_isLoad = false, m_isSave = false;
};

struct EnemyBaseData {
    std::uint32_t m_enemyID = 0, m_enemyMaster = 0;
    int m_level = 0, m_dropTableID = 0;
};

/// An object that is placed in a block.
struct BlockEditData {
    std::string Name;
    Ref<SceneObject> EditObject, OriginPrefab; // `EditObject` is a copy of `OriginPrefab`
    int DataLayer = 0;
    std::string DisplayStartTime, DisplayEndTime; // times of day
    std::string MixerSnapShotName;
};

/// The state of the editor for blocks. It has no behaviour of its own.
class BlockEditor final : public Component {
public:
    Field<Color> m_blue{"m_blue", {0, 0, 1}}, m_green{"m_green", {0.4f, 1, 0}};

    Field<Ref<SceneObject>> m_rootGraphicObject{"m_rootGraphicObject"}, m_rootObject{"m_rootObject"},
        m_rootCameraBoxObject{"m_rootCameraBoxObject"};
    std::vector<BlockEditData> GraphicList, GameEventList;
    bool m_isGraphicObjectCheck = false, m_isCameraDataCheck = false, m_isBlockObjectCheck = false,
         m_isPathFindingChecked = false;
    // notices that are still to be shown
    int m_noticeGraphicObjectSave = 0, m_noticeCameraDataSave = 0, m_noticeBlockObjectSave = 0;
    PopupEditorControl m_graphicObjects, m_cameraObjects, m_blockCheckEvents;

    std::vector<std::string> m_files; // files that can be loaded
    std::string m_loadFileName, m_saveFilename, m_saveFilePath;
    Field<std::string> enemyAndObjectSavePath{"enemyAndObjectSavePath", "../server/resource"},
        eventSavePath{"eventSavePath", "../server/resource"};

    bool m_isEnemyDataList = false; // whether the list is shown
    PopupEditorControl m_enemyTable;
    std::vector<EnemyBaseData> m_enemyBaseDataList;

    Ref<SceneObject> m_selectObject;
    Ref<BlockEventController> m_selectController;
    std::vector<int> m_selectIdList; // ids that can be selected for the object
    bool m_isFocusCheck = false;
    Field<int> m_scrollstopID{"m_scrollstopID", 300};
};

} // namespace yondel
