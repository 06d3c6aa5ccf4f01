// The appearance of block events in the editor's scene, and the author's operations on them.
#include "characters/models/materials/chara_material_control.h"
#include "characters/models/mob_model.h"
#include "characters/models/player/player_model.h"
#include "characters/models/yondel/yondel_model.h"
#include "core/names.h"
#include "core/ui_utility.h"
#include "field/effects/effect_templates.h"
#include "masterdata/helpers/character_table_helper.h"
#include "masterdata/helpers/mob_table_helper.h"
#include "masterdata/helpers/person_table_helper.h"
#include "masterdata/helpers/yondel_table_helper.h"
#include "tools/debug/test_scenes/body_shapes.h"
#include "tools/debug/test_scenes/skill_editor.h"
#include "tools/maps/block_events/block_event_generator.h"
#include "tools/maps/debug_lines.h"

#include "engine/effects/effect_instance.h"
#include "engine/physics/physics.h"
#include "engine/world/renderer.h"

namespace yondel {

using namespace protocol::enum_event_type;

BlockEventData::~BlockEventData() = default;

// Settles the id before the event enters its list and before the object's name is built from it.
// Without a generator the event keeps its id and joins no list.
void BlockEventData::OnStart()
{
    const auto& editor = BlockEventGenerator::Instance();
    MakeNameUI(editor.Get());
    if (m_MeshRenderer && !m_MeshRenderer->mesh) m_MeshRenderer->mesh = Mesh::Cube();
    if (editor) {
        const BlockEventGenerator::Events* others = editor->ListOf(m_BlockEventType);
        // For the two battle kinds the id is the code of a mob or character, as FindModel shows,
        // so several events may share it and it must not be changed. Imported events keep their
        // saved ids.
        const bool isUnique = m_BlockEventType != BlockEventType::BATTLE &&
                              m_BlockEventType != BlockEventType::BATTLE_FORMATION && !editor->m_IsImport;
        // The whole list is searched again after each step, because the next number may be taken
        // as well. With 7 and 8 in the list, a new event with 7 goes to 8 and then to 9.
        while (others && isUnique && std::ranges::any_of(*others, [this](const auto& other) {
            return other != this && other->m_UniqueID == m_UniqueID;
        }))
            ++m_UniqueID;
        editor->AddEventList(*this);
    }
    UpdateObjectName();
}

void BlockEventData::OnDestroy()
{
    // The generator may already be gone, for instance when it is destroyed before its events.
    if (const auto& editor = BlockEventGenerator::Instance()) editor->RemoveEvent(*this);
}

// Without a UI camera the label gets no parent. If the template can't be instantiated, m_NameUI
// stays null and the event works without a label.
void BlockEventData::MakeNameUI(const BlockEventGenerator* editor)
{
    const Ref<Camera> camera = editor ? editor->m_UICamera.Get() : nullptr;
    SceneObject* label = UIUtility::Instantiate(
        camera ? &camera->object : nullptr, std::string(SkillEditorUI_LableController::PrefabPath));
    m_NameUI = label ? SkillEditorUI_LableController::Find(*label) : nullptr;
    if (!m_NameUI) return;
    m_NameUI->TargetTransform = &transform;
    m_NameUI->UI_Camera = camera;
    m_NameUI->TargetOffsetPosiiton = {0, 2, 0};
    m_NameUI->UILabel->SetFontSize(15);
}

void BlockEventData::OnUpdate()
{
    const auto& editor = BlockEventGenerator::Instance();
    if (m_NameUI) {
        // The object's name is refreshed at the end of this method, so a changed name reaches the
        // label one frame later.
        m_NameUI->UILabel->SetText(object.name);
        if (editor) m_NameUI->UILabel->SetEnabled(IsNameShown(*editor));
    }
    if (!editor) return;
    ShowCopyArea();
    UpdateSnapshot();
    UpdateObjectName();
}

// While battle enemies are edited, the author's choice of labels is ignored and counts as ALL.
// Otherwise the kind is checked first, then whether the event is in the main camera's view.
bool BlockEventData::IsNameShown(const BlockEventGenerator& editor) const
{
    const ShowLabelNameType shown = editor.m_BlockEventEditType == BlockEventEditType::BattleEnemyData
                                        ? ShowLabelNameType::ALL
                                        : ShowLabelNameType{editor.m_ShowLabelNameType};
    const bool isLocation = m_BlockEventType == BlockEventType::LOCATION;
    if (shown == ShowLabelNameType::NONE || (shown == ShowLabelNameType::UNIT_EVENT && isLocation) ||
        (shown == ShowLabelNameType::EVENTLOCATION && !isLocation))
        return false;
    const Camera* camera = Camera::Main();
    // Without a camera the place becomes -1 on every axis, which fails the test below and hides
    // the label.
    const Vec3 place = camera ? camera->ToViewport(transform.Position()) : Vec3(-1);
    // A positive z means in front of the camera, and x and y from 0 to 1 are inside the view. A
    // place of (0.5, 1.2, 10) is above the upper edge, so its label is hidden.
    return place.z > 0 && std::min(place.x, place.y) >= 0 && std::max(place.x, place.y) <= 1;
}

void BlockEventData::UpdateSnapshot()
{
    switch (m_BlockEventType) {
    case BlockEventType::CHARACTER:
    case BlockEventType::MONSTER:
        return m_UnitEventJsonData.Update();
    case BlockEventType::BATTLE:
    case BlockEventType::BATTLE_FORMATION:
        return m_BattleEnemyJsonData.Update();
    case BlockEventType::LOCATION:
        return m_EventlocationJsonData.Update();
    }
}

// Runs in each frame while a generator exists. The box is created when the copy menu opens and
// destroyed when it closes; its settings are written again each time, so a change of the area
// shows at once.
void BlockEventData::ShowCopyArea()
{
    if (!m_IsOpenCopyMenu) return copyArea ? copyArea->object.GetScene().Destroy(&copyArea->object) : void();
    if (!copyArea) copyArea = BoxController::CreatePrefab();
    if (!copyArea) return;
    copyArea->TargetTransform = &transform;
    copyArea->IsAutoDestroy = true;
    copyArea->Tint = {1, 0, 0, 0.5f};
    copyArea->BodyOffsetPosition = {0, -0.5f, 0};
    copyArea->transform.SetLocalScale(m_CopyArrangementOffsetArea);
}

// Scatters copies around the event at its own height. An area of (4, 1, 6) gives offsets of up to
// 2 along x and 3 along z. A count of zero or less makes none. The copies still carry the event's
// id; they get free ones when they start.
void BlockEventData::CopyCreate()
{
    const auto& editor = BlockEventGenerator::Instance();
    Transform* parent = editor ? editor->ParentOf(m_BlockEventType) : nullptr;
    const Vec3 half = m_CopyArrangementOffsetArea * 0.5f;
    for (int i = 0; i < m_NumberOfCopies; ++i) {
        Transform& copy = object.GetScene().Clone(object, transform.Parent()).transform;
        // The copy moves to the parent for its kind but keeps its place in the world. The offset
        // is added after that, so it is measured along the new parent's axes.
        copy.SetParent(parent);
        copy.SetLocalPosition(
            copy.LocalPosition() + Vec3(UIUtility::Random(-half.x, half.x), 0, UIUtility::Random(-half.z, half.z)));
    }
}

// Returns null when the tables hold nothing for the event. A BATTLE event's id is looked up as a
// mob first and as a character only if no mob has it; characters and monsters of the field use
// m_TypeID instead.
std::shared_ptr<ModelBase> BlockEventData::FindModel() const
{
    if (m_BlockEventType == BlockEventType::BATTLE_FORMATION)
        return std::make_shared<YondelModel>(YondelModelData(YondelTableHelper::GetYondelTableData(20'000'000'001)));
    if (m_BlockEventType == BlockEventType::BATTLE) {
        // The id can be wider than the mob table's 32 bits. Without this check 4294967303 would
        // wrap to 7 and show the wrong mob.
        if (std::in_range<std::uint32_t>(m_UniqueID))
            if (const auto mob = MobTableHelper::GetMobData(static_cast<std::uint32_t>(m_UniqueID)))
                return std::make_shared<MobModel>(BuildBattleMobData(mob));
        const auto hero = CharacterTableHelper::GetCharacterData(m_UniqueID);
        return hero ? std::make_shared<PlayerModel>(PlayerModelData(hero, {}, {})) : nullptr;
    }
    const auto npc = FieldNpcTableHelper::GetFieldNpcData(static_cast<std::uint32_t>(m_TypeID));
    if (!npc) return nullptr;
    if (m_BlockEventType == BlockEventType::MONSTER) return std::make_shared<MobModel>(BuildFieldMobData(npc));
    return std::make_shared<NpcModel>(BuildFieldNpcData(npc));
}

// Takes the names from the field NPC table, then rebuilds the model. An unknown type leaves both
// names unchanged, and m_BackGameObjectName is overwritten only on request.
void BlockEventData::MakeModel(bool isBackName)
{
    if (m_BlockEventType == BlockEventType::CHARACTER || m_BlockEventType == BlockEventType::MONSTER)
        if (const auto npc = FieldNpcTableHelper::GetFieldNpcData(static_cast<std::uint32_t>(m_TypeID))) {
            m_UnitName = npc->name;
            if (isBackName) m_BackGameObjectName = npc->name;
        }
    ShowModel();
}

void BlockEventData::ShowModel()
{
    if (m_BlockEventType == BlockEventType::LOCATION) return;
    // An earlier load must be stopped before the old model is deleted. Otherwise it could finish
    // later and attach a second model that m_ModelObject no longer tracks.
    modelLoad.Stop();
    UIUtility::DeleteObject(m_ModelObject);
    if (auto model = FindModel()) modelLoad = StartRoutine(LoadModel(std::move(model)));
}

// Takes the pointer by value, so the coroutine itself keeps the model alive while it waits for the
// preload.
Routine BlockEventData::LoadModel(std::shared_ptr<ModelBase> model)
{
    co_await model->PreloadModelAsync();
    SceneObject* made = model->MakeModel();
    if (!made) co_return;
    // Remembered so that the next ShowModel can delete it.
    m_ModelObject = made;
    made->transform.SetParent(&transform, false);
    made->transform.SetLocalPosition(Vec3(0));
    made->transform.SetLocalRotation(noTurn);
    auto& materials = made->Need<CharaMaterialControl>();
    materials.rendererTargetType = CharaMaterialControl::RendererTargetType::All;
    materials.SetupRenderers();
}

// Works only for locations of the four types below. The old effect is removed at once, so if the
// template can't be loaded the event is left without one.
void BlockEventData::CreateEffect()
{
    const bool hasEffect =
        m_EventType == effect || m_EventType == material || m_EventType == fishing_spawn || m_EventType == buffarea;
    if (m_BlockEventType != BlockEventType::LOCATION || !hasEffect) return;
    UIUtility::DeleteObject(m_EffectObject);
    LoadEffectTemplate(m_EffectID, EffectFamily::Normal, WhileAlive(*this, [this](const TemplatePtr& from) {
        if (!from) return;
        // Two requests can be under way together. The first to arrive creates its effect, and the
        // second has to remove it here, since both had passed the deletion above before either
        // arrived.
        UIUtility::DeleteObject(m_EffectObject); // the effect of an earlier request
        Transform& made = object.GetScene().Make(*from).transform;
        m_EffectObject = &made.object;
        // effects of locations also loop in the game
        for (EffectInstance* shown : made.object.Below<EffectInstance>()) shown->loop = true;
        // Read before the parent is set, because SetParent changes the local scale to keep the
        // size in the world. With a scale of 1 under an event scaled (4, 2, 4), the local scale
        // becomes (0.25, 0.5, 0.25). Putting back x and z but not y gives (1, 0.5, 1), which is 4
        // wide and still 1 high.
        const Vec3 scale = made.LocalScale();
        // The effect grows with the box, but keeps its height.
        made.SetParent(&transform);
        made.SetLocalPosition(Vec3(0));
        made.SetLocalRotation(noTurn);
        made.SetLocalScale({scale.x, made.LocalScale().y, scale.z});
    }));
}

// Looks straight down from the event, so ground above it isn't found, and without a hit the event
// stays. Ground at 2 with m_MapHitCheckFixPos at 0.3 puts it at 2.3. The red line marks the
// starting place in either case.
void BlockEventData::MapHitCheck()
{
    const Vec3 from = transform.Position();
    if (const auto ground = PhysicsOf(object.GetScene()).Ray(from, -upAxis, endless, LayerUtility::MapCollision))
        transform.SetPosition(ground->point + upAxis * m_MapHitCheckFixPos);
    DebugLines::Draw(from, from - upAxis, {1, 0, 0}, 10);
}

} // namespace yondel
