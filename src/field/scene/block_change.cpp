/*
 * Carries out a move to another block when the server announces it. The message handler decides
 * between two paths: it either answers at once without showing the move, or starts
 * AreaBlockChange, which covers the picture, swaps the map, characters and position, and answers
 * at its end. Arrive then opens the picture again and gives input back. The steps share
 * FieldManager and UserInfoModel, and later steps read what earlier ones stored there, so their
 * order matters.
 */
#include "field/map/block_manager.h"
#include "field/map/navigation/auto_move_model.h"
#include "field/map/navigation/autopilot_manager.h"
#include "field/objects/data/self_player_field_data.h"
#include "field/objects/data/servant_field_data.h"
#include "field/objects/data/yondel_field_data.h"
#include "field/objects/field_manager.h"
#include "field/objects/start_positions.h"
#include "field/objects/states/object_state_controller.h"
#include "field/scene/place_entry.h"
#include "player/user_flag_model.h"
#include "player/user_info_model.h"
#include "protocol/field.h"
#include "protocol/session.h"
#include "social/talk/real_time_talk_manager.h"
#include "story/quests/ui_quest_progress_notification_window.h"
#include "story/ui_drama.h"
#include "ui/dialog/common_dialog_manager.h"
#include "ui/window/window_manager.h"

namespace yondel {

using namespace EntrySteps;

namespace {

/// Moves the player to another block of the same area.
class BlockChange final : public PlaceEntry {
public:
    explicit BlockChange(FieldScene& scene) : PlaceEntry(scene, State::AreaBlockMove) {}

private:
    void Listen() override { Hear<&BlockChange::OnRecvBlockChange>(); }

    void OnRecvBlockChange(const A2C_block_change& message)
    {
        const State place = scene.Destination();
        const bool isInField =
            !scene.IsAvatarScene() && (scene.IsAreaScene(place) || place == State::YondelBattleStandBy);
        // An entry that is still on its way to AreaInitalize is not interrupted by a second one.
        // The move is then only answered, and the area is requested again if the block differs.
        const bool isArriving = scene.IsEntering() && place == State::AreaInitalize;
        if (!isInField || isArriving || UIDrama::IsDramaMemories) {
            // This path starts no entry, so the answer that AreaBlockChange would send at its end
            // has to go out here.
            Sender().Send(C2A_end_block_change{});
            // If the recorded block is 3 and the message says 5, the client's picture is out of
            // date and the area is requested. With 3 and 3 the answer is enough.
            const bool isOtherBlock = PlaceOf(message.self).blockid != UserInfoModel::Get().MasterAreaBlock;
            // Outside the field, as in a battle, the client receives the area anyway when the player returns.
            if (isInField && isOtherBlock) scene.StartInPlace(AskForArea());
            return;
        }
        scene.GiveWayToMove();
        // Stored before the entry starts, because StartSurroundings reads SelfBoosts near the end
        // of it. A newer value stored in between is therefore the one that takes effect.
        FieldManager::GetInstance()->SelfBoosts = message.self.boosts;
        UserFlagModel::GetInstance().Request(UserFlagKey::CategoryMapSwitch);
        scene.StartEntry(loading, AreaBlockChange(message.blockdata, message.self, message.another));
    }

    /// Requests the area again, which includes the player's current block.
    static Routine AskForArea()
    {
        // The move may have been turned down because of IsDramaMemories, so the request is held
        // back until that flag is cleared.
        co_await Until([] { return !UIDrama::IsDramaMemories; });
        Sender().Send(C2A_request_initialize_data{});
    }

    // The parameters are values on purpose: the coroutine goes on after the handler has returned,
    // and `place` below refers into its own copy of `self`. References to the message could dangle
    // after the first co_await.
    Routine AreaBlockChange(block_data_struct blockData, field_self_playerinformation_struct self,
        std::vector<field_another_playerinformation_struct> another)
    {
        const auto& field = FieldManager::GetInstance();
        const area_position_struct& place = PlaceOf(self);
        co_await EndOfEventScene();
        scene.SetInternalState(loading);
        field->OnAreaBlockChange();
        // Must be set before DisplayAreaBlockMembers, which compares each character's block with
        // this record.
        UserInfoModel::Get().MasterAreaBlock = place.blockid;
        if (scene.areaBlockVisitHistory) scene.areaBlockVisitHistory->Visit(place.blockid);
        co_await ShowLoading(SceneType::Field, true, 0.2f);

        // Lives in the coroutine's frame, so the world is shown again when the routine ends, and
        // also when it is stopped halfway. It is created only once the loading screen covers the
        // picture.
        const HiddenWorld hidden;
        BlockManager::ResetTransform(
            field->Self.Get(), PointOf(place.position), static_cast<float>(place.position.direction));
        SetCameraPosition(PointOf(place.position));
        UserInfoModel::Get().UpdateUserInfo(self);
        co_await Seconds(0.2f);

        field->OnBlockMove(blockData.blockid);
        Progress(0.3f);
        WindowManager::Close(WindowTag::Field);
        CommonDialogManager::ForceClose();
        WindowManager::ShowFieldMenu();
        // Characters and resources of the old block go before LoadBlock. Any later, these calls
        // would run against what has just been loaded.
        field->RequestDestoryCharacters(false);
        ResourcesManager::ReleaseAllResources(false);
        co_await NextFrame();

        Progress(0.4f);
        BlockManager::GetInstance()->GetAreaBlockData(place.blockid)->svData = AreaBlockData::SvBlockData{blockData};
        co_await LoadBlock(blockData);
        if (field->Self) field->Self->UpdateInformation(self);
        // `another` is moved because nothing below needs it, while blockData is copied for the
        // steps that follow. The progress rises from 0.4 above through 0.5 in LoadBlock and 0.6 to
        // 0.8 here to 0.99 in PlaceSelf.
        co_await CreateMembers(blockData, std::move(another), PointOf(place.position), {0.6f, 0.7f, 0.8f});
        co_await PlaceSelf(self);
        co_await NextFrame(); // if loading has failed, this routine was stopped and ends here

        DisplayAreaBlockMembers();
        // Needs the final position of Self, which the camera takes as its target, so it comes
        // after PlaceSelf.
        InitalizeAreaBlockCamera(CameraInitializeMode::AreaMove);
        StartSurroundings(blockData);
        AutopilotManager::GetInstance()->DeactivateAutopilot();
        AutoMoveModel::Get().OnAreaBlockChange();
        RequestRaid(blockData);
        // Sent last, so the server gets the answer only after the map and the characters have been
        // set up.
        Sender().Send(C2A_end_block_change{});
    }

    /// Places the player's character and its followers.
    static Routine PlaceSelf(field_self_playerinformation_struct self)
    {
        const auto& field = FieldManager::GetInstance();
        if (!field->Self) co_return;
        StartPositions::SetUpStartPosition(*field->Self, PlaceOf(self).position);
        co_await field->CreateSelfYondel(self.yondelinfo);
        Progress(0.99f);
        // Tested a second time because Self may have gone while the yondel was being created.
        if (!field->Self) co_return;
        if (field->Self->StateCtrl) field->Self->StateCtrl->RequestNormalAction();
        if (YondelFieldData* yondel = field->SelfYondelFieldData()) StartPositions::SetUpYondelPosition(*yondel);
        // Servants are keyed by the ObjectID of their player. A missing entry and an empty one are
        // both passed over.
        if (const auto servant = field->ServantList.find(field->Self->ObjectID);
            servant != field->ServantList.end() && servant->second)
            StartPositions::SetUpServantPosition(*servant->second);
    }

    Routine Arrive(bool isFromEvent) override
    {
        const auto& field = FieldManager::GetInstance();
        field->OnAreaBlockChangeLoadEnd();
        co_await HideLoading();
        if (!isFromEvent && scene.areaBlockVisitHistory && scene.areaBlockVisitHistory->IsWanderArounding() &&
            RealTimeTalkManager::GetInstance()) {
            constexpr std::uint32_t FieldWanderAround = 1002;
            if (field->Self) RealTimeTalkManager::Request(FieldWanderAround, *field->Self, false);
            // Cleared even if there was no Self to talk, so the same visits are not used for
            // another talk.
            scene.areaBlockVisitHistory->Clear();
        }
        // Input returns only after HideLoading has ended, so the player can't act behind the
        // loading screen.
        scene.PausePlayerInput(false);
        field->OnFinishAreaBlockChange();
        UIQuestProgressNotificationWindow::Activate(); // closed together with the old block's windows
        scene.SetInternalState(State::AreaScene);
    }
};

} // namespace

std::shared_ptr<PlaceEntry> MakeBlockChange(FieldScene& scene) { return std::make_shared<BlockChange>(scene); }

} // namespace yondel
