#pragma once
#include "characters/models/actions/action_data.h"
#include "characters/models/actions/motion_loader.h"

namespace yondel {

class ActionController;
class PlayerModelData;
struct BuildModelData;
struct YondelFacilityModelData;
struct YondelModelData;

/// The action files of one kind of character: first its own file, which takes precedence, then the shared ones. Derived
/// classes name the files in their constructors.
class ActionBase {
public:
    using Paths = std::vector<std::string>;
    virtual ~ActionBase() = default;

    bool enablePersonalAction = true;

    /// Sets the controller into which the files are loaded.
    void OnStart(ActionController& action);
    virtual void LoadAction();
    void LoadCommonAction();
    void LoadActionFile(std::string_view actionPath);
    /// The character's own file; empty for a model that has none.
    const std::string& GetLoadActionPath() const { return ownPath; }
    /// The files whose motions are loaded ahead.
    const Paths& DataFilePaths() const { return dataFilePaths; }

    /// The actions that this set has loaded into a list of its own; null if it loads everything into the controller.
    const SharedActions& ActionList() const { return ownList; }
    // The motions of ActionList, in its order.
    MotionIds GetAllMotions() const;
    MotionIds GetPlayerSkillMotions(const std::vector<std::uint64_t>& skillids) const;

protected:
    enum class Preload { No, Yes };
    void SetOwnFile(std::string path, Preload preload = Preload::Yes);
    /// Adds a file to the set; an empty path is ignored.
    void AddFile(std::string_view path, Preload preload = Preload::Yes);
    /// From now on, files are loaded into ActionList instead of the controller, with the variation that `personCode`
    /// names.
    void ReadForItself(std::uint32_t personCode);
    MotionIds MotionsOf(bool (*isWanted)(std::uint32_t actionID)) const;

    SharedActions ownList;

private:
    Ref<ActionController> action;
    std::string ownPath;
    Paths commonPaths, dataFilePaths;
    std::optional<int> ownVariation;
};

/// One of the sets below, with further action files.
template <class Set> class ActionWith final : public Set {
public:
    template <class... A> ActionWith(std::initializer_list<std::string_view> files, const A&... data) : Set(data...)
    {
        for (const std::string_view file : files) this->AddFile(file);
    }
};

struct PlayerAction : ActionBase {
    explicit PlayerAction(const PlayerModelData& modelData);
    MotionIds GetPlayerCommonMotions() const;
    MotionIds GetPlayerAllMotions() const { return GetAllMotions(); }
};

struct FieldPlayerAction : PlayerAction {
    static constexpr const char* ActionDataFilePath = "Action/ACT_FIELD_CHARA_COMMON";
    explicit FieldPlayerAction(const PlayerModelData& modelData) : PlayerAction(modelData)
    {
        AddFile(ActionDataFilePath);
    }
};

struct FieldPlayerActionLoader final : FieldPlayerAction {
    explicit FieldPlayerActionLoader(const PlayerModelData& modelData);
};

/// The actions of a monster or NPC. Without build data there is no own file.
struct MobAction : ActionBase {
    MobAction() { enablePersonalAction = false; }
    explicit MobAction(const BuildModelData& buildData);
};

struct FieldMobAction final : MobAction {
    static constexpr const char* ActionDataFilePath = "Action/ACT_FIELD_MOB_COMMON";
    explicit FieldMobAction(const auto&... buildData) : MobAction(buildData...)
    {
        AddFile(ActionDataFilePath, Preload::No);
    }
};

struct FieldNpcAction final : MobAction {
    static constexpr const char* ActionDataFilePath = "Action/ACT_FIELD_NPC_COMMON";
    explicit FieldNpcAction(const auto&... buildData) : MobAction(buildData...)
    {
        AddFile(ActionDataFilePath, Preload::No);
    }
};

struct YondelAction : ActionBase {
    YondelAction() = default;
    /// Also adds the action file of this model.
    explicit YondelAction(const YondelModelData& modelData);
    MotionIds GetYondelCommonMotions() const;
    MotionIds GetYondelAllMotions() const { return GetAllMotions(); }
};

struct FieldYondelAction : YondelAction {
    static constexpr const char* ActionDataFilePath = "Action/ACT_FIELD_YONDEL_COMMON";
    explicit FieldYondelAction(const YondelModelData& modelData) : YondelAction(modelData)
    {
        AddFile(ActionDataFilePath);
    }
};

struct FieldYondelActionLoader final : FieldYondelAction {
    explicit FieldYondelActionLoader(const YondelModelData& modelData);
};

struct YondelFacilityAction : ActionBase {
    explicit YondelFacilityAction(const YondelFacilityModelData& modelData);
};

struct YondelFacilityActionLoader final : YondelFacilityAction {
    explicit YondelFacilityActionLoader(const YondelFacilityModelData& modelData);
};

} // namespace yondel
