/*
 * Brings up the guide's model beside the yondel's core, picks a part to recommend and speaks one
 * line for each new step on the way to it. OnOpen leaves a request that the per-frame Update picks
 * up once the core's model has loaded. The guide's own model arrives later through the loader's
 * callback, so the panel is refreshed both there and whenever the target or the flag changes.
 * NextStep works out the step from the editor's selection and view mode, and DeleteAll drops the
 * models, the target and the flags.
 */
#include "yondel/exterior/exterior_guide.h"

#include "characters/models/materials/chara_material_control.h"
#include "field/objects/field_manager.h"
#include "items/inventory/item_inventory_model.h"
#include "social/talk/ui_real_time_talk_balloon.h"
#include "ui/window/window_manager.h"
#include "yondel/exterior/ui_yondel_exterior_edit.h"
#include "yondel/facilities/figures/figure_overlays.h"
#include "yondel/parts/ui_yondel.h"
#include "yondel/parts/yondel_parts_field_data.h"

namespace yondel {

namespace {

// The row is null while the field has no yondel body, so its fields are read through OrEmpty.
Row<YondelTableData> BodyData()
{
    const auto body = FieldManager::YondelBodyInfo();
    return body ? body->Data() : nullptr;
}

void LightAsInTheField(SceneObject& model)
{
    if (auto* materials = model.FirstBelow<CharaMaterialControl>(true))
        materials->charaMaterialControlType = CharaMaterialControlType::Field;
}

} // namespace

// The editor passes itself in from its own constructor, where the members declared after guide
// don't exist yet. Nothing here may read them.
ExteriorGuide::ExteriorGuide(UIYondelExteriorEdit& editor)
    : editor(editor), RecommendationModelLoader(editor, 0x80000042,
                          [this](std::uint32_t, SceneObject& model) { OnRecommendationModelLoadEnd(model); })
{
}

void ExteriorGuide::Update()
{
    UpdateRequiredYondelData();
    RecommendationObjectInfo.UpdateModelLocation();
    UpdateRecommendedNavigation();
}

void ExteriorGuide::UpdateRequiredYondelData()
{
    const Ref<SceneObject> core = editor.uiYondel->YondelCoreObject.Model;
    // The order matters: while the core is missing, the flag isn't touched and the request waits
    // for a later frame. Once the core is there, the flag is cleared and the setup runs once per
    // opening.
    if (!core || !std::exchange(isWanted, false)) return;
    LightAsInTheField(*core);
    RecommendationObjectInfo.OnLoadGround(*core);
    RecommendationModelLoader.NeedFacility(0, OrEmpty(BodyData()).recommendationModel);
    if (editor.IsEvolution()) return;
    // The target must be chosen before the flag is set, because ChangeRecommendationTarget returns
    // at once while isRecommended is true.
    ChangeRecommendationTarget();
    SetRecommendation(true);
}

void ExteriorGuide::OnRecommendationModelLoadEnd(SceneObject& model)
{
    constexpr float RecommendationModelScale = 0.75f;
    // The factor is applied to the model's own scale, so a model with scale 2 ends at 1.5.
    model.transform.SetLocalScale(model.transform.LocalScale() * RecommendationModelScale);
    LightAsInTheField(model);
    RecommendationObjectInfo.OnLoadModel(*editor.uiYondel->YondelView, model);
    auto& overlay = editor.MakeOverlay(editor.RecommendationTemplate);
    RecommendationObjectInfo.OnLoadUI(overlay);
    overlay.SetOffSet(-18.5f, 200);
    // The target may have been chosen while the model was loading, when UpdatePanel had no panel
    // to show it on.
    UpdatePanel();
}

void ExteriorGuide::UpdatePanel()
{
    auto* panel = static_cast<UIYondelFacilityRecommendationInfo*>(RecommendationObjectInfo.PartsUI.Get());
    if (!panel) return;
    panel->Show(bool(RecommendationTargetData));
    panel->SetState(isRecommended);
}

void ExteriorGuide::SetRecommendation(bool on)
{
    isRecommended = on;
    UpdatePanel();
}

void ExteriorGuide::ChangeRecommendationTarget()
{
    if (isRecommended) return;
    const ItemInventoryModel& inventory = ItemInventoryModel::Get();
    const auto& owned = inventory.YondelPartsInventoryDic();
    RecommendationChoice<YondelPartsData> choice(Master().YondelPartsTable,
        [&](const YondelPartsData& data) { return !inventory.FindYondelParts(data.code).empty(); });
    isTargetOwned = false;
    // One running evolution is enough to rule out upgrades, and then isTargetOwned stays false. An
    // empty inventory passes the test, but the loop has nothing to offer.
    if (std::ranges::all_of(owned, [](const auto& entry) { return entry.second->EvolutionExpirdAt == 0; })) {
        for (const auto& [serial, part] : owned)
            if (choice.OfferEvolution(*part->Data())) isTargetOwned = true;
    }
    RecommendationTargetData = choice.target;
    // Forgetting the last step lets the guide speak again, even if the new target needs the same
    // step as the old one.
    RecommendedNavigationTarget.reset();
    UpdatePanel();
}

const YondelPartsFieldData* ExteriorGuide::RecommendationPartsObject() const
{
    if (!isTargetOwned) return nullptr;
    // Parts are matched by model and not by code. RecommendationTargetData is read unchecked, so
    // the caller must have tested it, as NextStep does.
    for (const YondelPartsFieldData* part : editor.uiYondel->Parts())
        if (OrEmpty(part->PartsData).partModel == RecommendationTargetData->partModel) return part;
    return nullptr;
}

std::optional<NavigationTalk> ExteriorGuide::NextStep()
{
    if (!isRecommended || !RecommendationTargetData) return std::nullopt;
    const YondelPartsFieldData *part = RecommendationPartsObject(), *selected = editor.SelectedParts.Get();
    // Without the test of part, a missing part and an empty selection would compare as equal.
    if (part && part == selected) return NavigationTalk::ToBuildUp;
    if (!part && editor.ViewMode() == UIYondelExteriorEdit::VIEW_MODE::CORE)
        return WindowManager::IsActiveWindow(WindowIndex::ShopWindow) ? std::nullopt
                                                                      : std::optional(NavigationTalk::ToShop);
    if (!selected) return part ? NavigationTalk::ToEvolve : NavigationTalk::ToCore;
    // Some other part is selected, so the player has left the suggested way and the guide stops
    // leading.
    SetRecommendation(false);
    return std::nullopt;
}

void ExteriorGuide::UpdateRecommendedNavigation()
{
    if (IsEditorTutorialOpen()) return;
    const auto step = NextStep();
    // The step is stored and compared with the one before, so a step that lasts for many frames is
    // spoken once. A gap without a step resets this: ToShop, none, ToShop speaks twice.
    if (std::exchange(RecommendedNavigationTarget, step) == step || !step) return;
    const std::string name(RecommendationTargetData->name);
    const std::string text = Format(NavigationText(BodyData(), *step), name,
        *step == NavigationTalk::ToCore ? TextOf("DIC_YONDEL_FACILITY_CORE") : name);
    const auto icon = OrEmpty(OrEmpty(BodyData()).personData).realTimeTalkIcon;
    if (icon && !text.empty()) UIRealTimeTalkBalloon::Request(text, *icon, true, {});
}

void ExteriorGuide::DeleteAll()
{
    RecommendationModelLoader.Clear();
    RecommendationObjectInfo.Delete();
    RecommendationTargetData = nullptr;
    RecommendedNavigationTarget.reset();
    isWanted = isRecommended = false;
}

} // namespace yondel
