// The part of FieldObjectLoader that creates followers of players: yondels and servants.
#include "field/objects/manager/field_object_loader.h"

#include "characters/models/character_object_root_controller.h"
#include "characters/models/field/field_player_characters.h"
#include "characters/models/field/field_yondels.h"
#include "core/platform/graphics_config.h"
#include "core/settings/game_config.h"
#include "field/objects/data/self_player_field_data.h"
#include "field/objects/data/servant_field_data.h"
#include "field/objects/data/yondel_field_data.h"
#include "field/objects/field_manager.h"
#include "field/objects/labels/field_labels.h"
#include "field/objects/start_positions.h"
#include "player/user_flag_model.h"
#include "yondel/facilities/yondel_facility_install_model.h"
#include "yondel/parts/field_yondel_parts.h"

#include "engine/scene_object.h"

namespace yondel {
namespace {

// Makes the yondels and servants that belong to players, in coroutines that load the assets first
// and only then put the model into the field. A yondel passes through BuildYondel, which creates
// it and replaces the owner's former one, and then through Dress, which puts on its cover and
// parts; if the body is unchanged, Dress alone is enough. ChangeYondel and ChangeServant start the
// work and file it under the owner's ObjectID. Owners and yondels are held as Ref and tested again
// after loading, because they may disappear in the meantime.
Routine Dress(Ref<YondelFieldData> yondel, std::uint64_t cover, std::vector<equip_yondel_parts_struct> equipparts)
{
    // The yondel is used here without a test, so callers must pass one that exists.
    YondelCharacter::AddYondelCover(*yondel, cover);
    // Read once, so that loading and making the parts agree even if the setting changes during the
    // wait.
    const bool makesModels = Config::GetGameConfig().CreateYondelParts;
    FieldYondelParts parts(std::move(equipparts), *yondel, false);
    if (makesModels) co_await parts.PreloadYondelPartsAsync();
    if (yondel) yondel->YondelPartsData = parts.MakeYondelParts(makesModels);
}

// A servant needs both the story flag and the display setting. None hides all servants, All shows
// everyone's, and any other value shows only the player's own.
bool ShowsServantOf(const FieldObjectData& owner)
{
    using Shown = GraphicsConfig::ServantDisplayType;
    const auto shown = static_cast<Shown>(static_cast<int>(Config::GetGameConfig().CreateFieldServant));
    const auto story =
        UserFlagModel::GetCategory(UserFlagKey::CategorySnario).GetValue(UserFlagKey::IndexFieldYondelStatus);
    return story == SelfFieldYondel::EnableYondel && (owner.IsSelf() ? shown != Shown::None : shown == Shown::All);
}

} // namespace

// Returns null, and leaves the owner's present yondel alone, if the owner is gone after loading or
// the builder makes no character. The builder is taken by value so that the coroutine keeps its
// own copy while it is suspended.
template <class Builder>
RoutineOf<Ref<YondelFieldData>> FieldObjectLoader::BuildYondel(Builder builder, Ref<FieldObjectData> owner)
{
    co_await builder.PreloadAsync();
    SceneObject* made = owner ? builder.MakeCharacter() : nullptr;
    if (!made) co_return nullptr;
    auto* yondel = made->Get<YondelFieldData>();
    field.characterRoot->AddYondelCharacter(*made);
    // The old yondel stays visible until its successor is ready. It must go before AddYondelList,
    // since both calls use the owner's ObjectID and the reverse order would hit the new yondel.
    field.DestroyYondel(owner->ObjectID);
    field.AddYondelList(owner->ObjectID, *yondel);
    yondel->SetPlayerLayer();
    StartPositions::SetUpYondelPosition(*yondel);
    field.labels->MakeFieldYhondelUI(*yondel);
    co_return yondel;
}

// The information is stored first, so it is up to date even when no yondel appears. A yondel that
// can't be made is removed, and otherwise one that is already there is kept.
RoutineOf<Ref<YondelFieldData>> FieldObjectLoader::CreateSelfYondel(field_self_yondel_information_struct info)
{
    const Ref<SelfPlayerFieldData> self = field.Self;
    if (!self) co_return nullptr;
    self->SetYondelInfo(info);
    YondelFacilityInstallModel::Get().OnUpdateSelfYondel(info);
    const SelfFieldYondel builder(info, self);
    if (!builder.CanMakeYondel()) {
        field.DestroyYondel(self->ObjectID);
        co_return nullptr;
    }
    // The kept yondel gets a new label but isn't compared with the information or dressed again;
    // UpdateSelfYondel does that.
    if (YondelFieldData* kept = field.SelfYondelFieldData()) {
        field.labels->MakeFieldYhondelUI(*kept);
        co_return kept;
    }
    // Tested after the kept yondel, so turning the setting off prevents a new yondel but doesn't
    // remove an existing one.
    if (!Config::GetGameConfig().CreateFieldYondel) co_return nullptr;
    const Ref<YondelFieldData> yondel = co_await BuildYondel(builder, self);
    if (yondel) co_await Dress(yondel, info.main_cover_code, info.equipparts);
    co_return yondel;
}

// Rebuilds the yondel only if there is none or its serial differs. With serial 5 on both sides and
// a new cover, BuildYondel is skipped and only the cover notification and Dress follow.
Routine FieldObjectLoader::UpdateSelfYondel(Ref<FieldObjectData> owner, field_self_yondel_information_struct info)
{
    if (!owner) co_return;
    Ref<YondelFieldData> yondel = field.GetYondel(owner->ObjectID);
    if (!yondel || yondel->YondelSerial != info.main_body_serial) {
        const SelfFieldYondel builder(info, owner);
        if (!builder.CanMakeYondel()) co_return;
        yondel = co_await BuildYondel(builder, owner);
        if (!yondel) co_return;
        field.NotifyUpdateYondelBody();
    }
    // This comparison must come before Dress, which applies the new cover.
    if (yondel->yondelCoverCode != info.main_cover_code) field.NotifyUpdateYondelCover();
    co_await Dress(yondel, info.main_cover_code, info.equipparts);
}

// Another player's yondel is recognised by the code of its body, not by a serial. Nothing is
// changed while the field is loading or when the setting is off.
Routine FieldObjectLoader::CreateAnotherYondel(Ref<FieldObjectData> owner, field_another_yondel_information_struct info)
{
    if (!owner || field.IsFieldLoading() || !Config::GetGameConfig().CreateFieldYondel) co_return;
    const AnotherFieldYondel builder(info, owner);
    if (!builder.CanMakeYondel()) co_return field.DestroyYondel(owner->ObjectID);
    Ref<YondelFieldData> yondel = field.GetYondel(owner->ObjectID);
    if (!yondel || OrEmpty(yondel->YondelTableData).code != info.main_body)
        yondel = co_await BuildYondel(builder, owner);
    if (yondel) co_await Dress(yondel, info.main_cover, info.equipparts);
}

Routine FieldObjectLoader::CreateServant(Ref<FieldObjectData> owner, characterinformation_struct info)
{
    if (!owner || info.serial == 0 || !ShowsServantOf(*owner) || field.ServantList.contains(owner->ObjectID)) co_return;
    FieldServantCharacter builder(info, owner);
    co_await builder.PreloadAsync();
    // Checked a second time because the owner may have vanished, or another routine may have added
    // a servant, during the loading.
    if (!owner || field.ServantList.contains(owner->ObjectID)) co_return;
    auto& servant = *builder.MakeServantCharacter(owner->IsSelf()).Get<ServantFieldData>();
    field.characterRoot->AddServantCharacter(servant.object);
    field.AddServantList(owner->ObjectID, servant);
    servant.SetPlayerLayer();
    StartPositions::SetUpServantPosition(servant);
}

void FieldObjectLoader::ChangeYondel(FieldObjectData& owner, const field_self_yondel_information_struct& info)
{
    yondelChanges.Add(owner.ObjectID, UpdateSelfYondel(&owner, info));
}

void FieldObjectLoader::ChangeYondel(FieldObjectData& owner, const field_another_yondel_information_struct& info)
{
    yondelChanges.Add(owner.ObjectID, CreateAnotherYondel(&owner, info));
}

// The old servant is destroyed first, because CreateServant gives up if the owner is still in
// ServantList.
void FieldObjectLoader::ChangeServant(FieldObjectData& owner, const characterinformation_struct& info)
{
    field.DestroyServant(owner.ObjectID);
    servantChanges.Add(owner.ObjectID, CreateServant(&owner, info));
}

} // namespace yondel
