/*
 * Converts the rows of an action file to data and back. For each kind of row, one Columns function
 * names the fields in file order; Load runs it with a reader and ExportText with a writer, so both
 * directions share one layout. The line of the action itself is read separately, by
 * ActionData::Read. The data also finds the bone that an effect is linked to, and makes copies
 * that share no rows.
 */
#include "characters/models/actions/action_data.h"

#include "characters/models/actions/action_columns.h"
#include "core/ui_utility.h"

#include "engine/scene_object.h"

namespace yondel {

namespace {

/// Reads the columns from the third on, which differ between the kinds of rows.
class RowReader : public ColumnReader {
public:
    explicit RowReader(ActionColumns codes) : ColumnReader(codes, 2) {}

    // The letter is not checked: reading starts behind it and the column after it, which the
    // writer fills with 0.
    void Letter(char) {}
    void Seconds(float& value) { Lenient(value); }
    void Speed(float& value)
    {
        Lenient(value);
        // A speed of 0 counts as normal speed, so a row can't use it to hold an effect still.
        if (value == 0) value = 1;
    }
    void PlayType(EffectPlayType& value) { Lenient(value); }
    /// An on/off value is a number in the file. The kinds of rows differ in how they read it and in which numbers mean
    /// "on".
    void Flag(bool& value, auto read, auto isOn)
    {
        // Stays 0 if the reader finds an optional column empty, which every kind of row takes as
        // off.
        int number = 0;
        read(number);
        value = isOn(number);
    }
};

// Has the same methods as RowReader so that Columns compiles with either. How strictly a column is
// read makes no difference in writing, so those variants end in the same output.
class RowWriter {
public:
    std::string text;

    void Letter(char letter) { text = std::string(1, letter) + ",0"; }
    template <class T> void Strict(T value)
    {
        // Enums are written as their numbers. Floating-point values keep at most four decimals, so
        // 0.123456 becomes 0.1235.
        if constexpr (std::is_enum_v<T>)
            Strict(static_cast<std::underlying_type_t<T>>(value));
        else
            Text(Format(std::is_floating_point_v<T> ? "{0:0.####}" : "{0}", value));
    }
    void StrictIfGiven(auto value) { Strict(value); }
    void Lenient(auto value) { Strict(value); }
    void Text(std::string_view value) { text.append(",").append(value); }
    void RequiredText(std::string_view value) { Text(value); }
    void Unused(std::string_view written = {}) { Text(written); }
    // Written without the limit of four decimals that Strict applies.
    void Seconds(float value) { Text(Format("{0}", value)); }
    void Speed(float value) { Seconds(value); }
    void PlayType(EffectPlayType value)
    {
        if (value == EffectPlayType::Normal)
            Unused();
        else
            Strict(value);
    }
    // The test for "on" can be ignored because 1 passes it in every kind of row.
    void Flag(bool value, auto, auto) { Text(value ? "1" : "0"); }
};

// The order of the calls is the order of the columns. Moving, adding or dropping one shifts the
// columns behind it, in reading as well as in writing.
void Columns(ActionMaterialColorData& row, auto& column)
{
    column.Letter('c');
    column.Strict(row.tableCode);
    column.Strict(row.startTime);
    column.Strict(row.timeLimit);
    column.Flag(row.isDeleteTogetherActionEnd, [&](int& n) { column.Strict(n); }, [](int n) { return n != 0; });
}

void Columns(DrawEffectData& row, auto& column)
{
    column.Letter('e');
    column.Lenient(row.selfEffectID);
    column.Lenient(row.othersEffectID);
    column.Lenient(row.startTime);
    column.StrictIfGiven(row.triggerInvocationTime);
    // The flags differ: -1 is on for a material colour but off here, and 2 is on for both but off
    // for a sound's listener.
    column.Flag(row.loop, [&](int& n) { column.Lenient(n); }, [](int n) { return n > 0; });
    // Six columns: x, y and z of the position, then of the rotation.
    for (Vec3* offset : {&row.offsetPosition, &row.offsetRotation})
        for (int axis = 0; axis < 3; ++axis) column.Lenient((*offset)[axis]);
    column.Text(row.linkTargetName);
    column.Lenient(row.scale);
    column.PlayType(row.PlayType);
    column.Speed(row.playSpeed);
    column.Lenient(row.triggerNumber);
}

void Columns(ActionCharacterFaceData& row, auto& column)
{
    column.Letter('f');
    column.Strict(row.tableCode);
    column.Strict(row.startTime);
    column.Strict(row.timeLimit);
    column.Lenient(row.baceCharacterCode);
}

void Columns(SeData& row, auto& column)
{
    column.Letter('s');
    column.Unused();
    column.Strict(row.startTime);
    column.Strict(row.seID);
    column.Strict(row.volume);
    column.Strict(row.pitch);
    column.Text(row.linkTargetName);
    column.Flag(row.enableListener, [&](int& n) { column.StrictIfGiven(n); }, [](int n) { return n == 1; });
}

void Columns(TriggerData& row, auto& column)
{
    column.Letter('t');
    column.Unused();
    column.Strict(row.startTime);
    column.RequiredText(row.triggerType);
    column.RequiredText(row.param);
}

void Columns(EventData& row, auto& column)
{
    column.Letter('v');
    column.Unused();
    column.Strict(row.startTime);
    column.Strict(row.eventType);
    column.Strict(row.eventID);
}

void Columns(ActionRealTimeTalkData& row, auto& column)
{
    column.Letter('w');
    column.Strict(row.kind);
    column.Strict(row.startTime);
}

void Columns(ActionCameraEffectData& row, auto& column)
{
    column.Letter('z');
    column.Unused("0");
    column.Lenient(row.CameraEffectCode);
    column.Lenient(row.startTime);
    column.Lenient(row.HeavySkillAnimationCode);
    column.Seconds(row.HeavySkillAnimationPlaySeconds);
    column.Lenient(row.LightSkillAnimationCode);
    column.Seconds(row.LightSkillAnimationPlaySeconds);
    column.Seconds(row.LightSkillAnimationStartTime);
}

} // namespace

template <class Self, ACTIONDATA_TYPE Type> void ActionRow<Self, Type>::Load(ActionColumns codes)
{
    RowReader reader(codes);
    Columns(static_cast<Self&>(*this), reader);
}

template <class Self, ACTIONDATA_TYPE Type> std::string ActionRow<Self, Type>::ExportText() const
{
    // A copy, because Columns takes the row by a reference that the reader can write through.
    Self row = static_cast<const Self&>(*this);
    RowWriter writer;
    Columns(row, writer);
    // The text is a member of the writer, so without the move it would be copied.
    return std::move(writer.text);
}

// The bodies of Load and ExportText are visible in this file alone. A new kind of row needs its
// line here, or its users won't link.
template struct ActionRow<ActionMaterialColorData, ACTIONDATA_TYPE::MATERIAL_COLOR>;
template struct ActionRow<DrawEffectData, ACTIONDATA_TYPE::EFFECT>;
template struct ActionRow<ActionCharacterFaceData, ACTIONDATA_TYPE::CHARACTER_FACE>;
template struct ActionRow<SeData, ACTIONDATA_TYPE::SE>;
template struct ActionRow<TriggerData, ACTIONDATA_TYPE::TRIGGER>;
template struct ActionRow<EventData, ACTIONDATA_TYPE::EVENT>;
template struct ActionRow<ActionRealTimeTalkData, ACTIONDATA_TYPE::REAL_TIME_TALK>;
template struct ActionRow<ActionCameraEffectData, ACTIONDATA_TYPE::CAMERA_EFFECT>;

Transform* DrawEffectData::GetLinkTargetObject(SceneObject& targetRootObject) const
{
    if (linkTargetName.empty()) return nullptr;
    // A model that was returned to its pool still exists, but may belong to another character.
    if (!linkTargetObject || !linkTargetObject->IsBelow(targetRootObject.transform)) {
        SceneObject* bone = targetRootObject.name == linkTargetName
                                ? &targetRootObject
                                : Utility::FindSceneObject(targetRootObject, linkTargetName);
        // A bone that wasn't found leaves this empty, so the next call searches again.
        linkTargetObject = bone ? &bone->transform : nullptr;
    }
    return linkTargetObject.Get();
}

// For example, "b,50,50,1,0.22" gives action 50 with motion 50, looping in rounds of 0.22 seconds.
ActionData ActionData::Read(ActionColumns codes)
{
    ActionData action;
    ColumnReader column(codes, 1);
    column.Strict(action.actionID);
    column.Lenient(action.motionID);
    int loop = 0;
    column.Lenient(loop);
    action.isLoop = loop != 0;
    // An empty column must leave lifeTime unset, so that the clip decides when the action ends. A
    // value of 0 would end it at once. Unused still steps over the column, to keep the following
    // ones in place.
    if (column.IsGiven())
        column.Lenient(action.lifeTime.emplace());
    else
        column.Unused();
    column.Lenient(action.playSpeedRate, 1);
    column.StrictIfGiven(action.variation);
    if (action.variation == 0) action.variation = EveryVariation;
    return action;
}

ActionData ActionData::DeepCopy() const
{
    ActionData copy = *this;
    // Copying the struct copies just the pointers to the rows. Cloning each row keeps changes to
    // the copy away from the original.
    for (auto& row : copy.list_action) row = row->Clone();
    return copy;
}

} // namespace yondel
