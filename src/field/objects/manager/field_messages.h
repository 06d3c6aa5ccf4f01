/*
 * Gives the server's messages about objects, avatars, dramas and yondels a handler each, so that
 * the effect of a message can be found by its type. Listen is the hook that the Listening base
 * calls for, and the Hear methods divide the subjects into objects, yondels, battles and the map.
 * Between messages, the object keeps a block on key input and the type of the information window.
 */
#pragma once
#include "input_sound/input/key_input.h"
#include "net/hearing.h"
#include "protocol/field_forward.h"
#include "protocol/items_forward.h"

namespace yondel {

class FieldManager;

/// Handles the area server's messages about the field, from the entry into an area until a battle begins.
class FieldMessages : public Tracked, public Listening {
public:
    explicit FieldMessages(FieldManager& field);
    /// Lets quests and the smithy open their windows, also during battles.
    void Initialize();
    void ShowInformationWindow();
    void OnRemoveReceiver() override;

private:
    void Listen() override;
    void HearObjects();
    void HearYondels();
    void HearBattles();
    void HearMap();

    // Takes an id, because an object may be announced but not created yet, and then has no field
    // data to point to.
    void Remove(std::uint32_t objectId);
    void OnRecvMoveNotify(const A2C_block_move_notfiy& message);
    void OnRecvUpdatePosition(const A2C_block_update_position& message);
    void OnRecvMoveStopNotify(const A2C_block_move_stop& message);
    void OnUpdateBlockObject(const A2C_blockobject_change_state& message);
    void OnRecvEmotion(const A2C_blockobject_emotion& message);
    void OnRecvMotion(const A2C_request_blockobject_motion& message);
    void OnUpdateAvatar(const A2C_update_avatar& message);
    void OnUpdateServant(const A2C_update_servant& message);
    void OnRecvPlayDrama(const A2C_play_drama& message);
    void OnRecvEndDrama(const A2C_end_drama& message);
    void OnUpdateSelfYondel(const A2C_update_self_yondel& message);
    void OnUpdateAnotherYondel(const A2C_update_another_yondel& message);
    void OnUpdateYondelMana(const A2C_update_yondel_mana& message);
    void OnUpdateYondelExperience(const A2C_update_yondel_experience& message);
    void OnRecvUpdateYondelFacility(const A2C_update_yondel_facility& message);
    void LetYondelTalk(std::uint32_t result, std::uint32_t kind) const;

    // Held by reference, so the manager must outlive this object.
    FieldManager& field;
    // Owned here, and destroyed with this object at the latest.
    std::unique_ptr<KeyInputTransfer::BlockKeyInputPriorityInfo> dramaKeys;
    std::uint32_t informationWindowShowType = 0;
};

} // namespace yondel
