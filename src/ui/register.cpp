#include "ui/register.h"

#include "ui/dialog/common_dialog_manager.h"
#include "ui/widget/carousel_table.h"
#include "ui/window/window_manager.h"

#include "engine/text.h"
#include "engine/ui/plain_template.h"
#include "engine/ui/ui_stage.h"

namespace yondel {
namespace {

template <class... T> void Register() { (RegisterComponent<T>(), ...); }

void RegisterLooks()
{
    PlainWithout({"animTarget", "hideTargetPanelsForTemporarily", "hideTargetObjectsForTemporarily"});
    PlainCellsHave(R"({ "type": "CarouselTableVerticalCell" })");
    PlainLook<CarouselTableView>(
        R"({ "components": [ { "type": "UITable", "columns": 1, "padding": [4, 4] }, { "type": "CarouselTableView" } ] })");
    std::string buttons;
    int index = 0;
    for (const char* type : {"YES", "OK", "NO", "CANCEL"}) {
        buttons += Replace(Replace(R"({ "id": "$type", "components": [
            { "type": "UITexture", "plain": true, "color": "#3e6fa8", "width": 260, "height": 64, "depth": 1, "fitsCollider": true },
            { "type": "BoxCollider" }, { "type": "UILineUpItem", "width": 260, "height": 64, "listIndex": $index },
            { "type": "UIYondelButtonEvent" }, { "type": "UIButton", "onClick": [ { "target": "#root", "call": "OnClickButton" } ] },
            { "type": "CommonDialogBtn", "button": "$type", "textLabel": "#$type.label", "buttonEvent": "#$type", "uiButton": "#$type" } ],
            "children": [ { "id": "$type.label", "components": [ { "type": "UILabel", "width": 250, "height": 60, "fontSize": 28, "depth": 2 } ] } ] },)",
                               "$type", type),
            "$index", std::to_string(index++));
    }
    buttons.pop_back();
    PlainLook<CommonDialog>(
        R"({ "name": "CommonDialog", "layer": 9, "components": [ { "type": "UIPanel", "depth": 1000 },
        { "type": "CommonDialog", "btnParent": "#buttons", "buttonLineup": "#buttons", "mainTextLabel": "#text" } ], "children": [
        { "id": "shade", "components": [ { "type": "UITexture", "plain": true, "color": "#00000080", "width": 4000, "height": 4000, "depth": -2, "fitsCollider": true }, { "type": "BoxCollider" } ] },
        { "id": "board", "components": [ { "type": "UITexture", "plain": true, "color": "#1c2a3a", "width": 900, "height": 480, "depth": -1 } ] },
        { "id": "text", "position": [0, 60, 0], "components": [ { "type": "UILabel", "width": 820, "height": 300, "fontSize": 30 } ] },
        { "id": "foot", "position": [0, -160, 0], "children": [ { "id": "buttons", "components": [ { "type": "UILineUp", "itemSpaceX": 16 } ], "children": [ )" +
        buttons + " ] } ] } ] }");
}

} // namespace

void RegisterSharedUI()
{
    RegisterUI();
    Register<UILineUp, UILineUpItem, UIYondelButtonEvent>();
    Register<CarouselTableView, CarouselTableHorizontalCell, CarouselTableVerticalCell>();
    Register<WindowBase, WindowManager, WindowGenerator, CommonUIManager, WaitUI>();
    Register<CommonDialog, CommonDialogBtn, CommonDialogManager>();
    RegisterLooks();
}

} // namespace yondel
