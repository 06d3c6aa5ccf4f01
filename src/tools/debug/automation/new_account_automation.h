#pragma once
#include "boot/game_main_object.h"

namespace yondel {

/// Starts the game on the chosen servers, by default the developers', and operates the title as a player would: with a
/// new account, with the device's own account, or with one from the list of debug accounts.
class _CreateNewAccountTest final : public Component {
public:
    enum class AutoNextScene { None, NewAccount, Continue, DebugLogin };
    using AccessPointType = GameMainObject::AccessPointType;

    Field<AccessPointType> selectAccessPoint{"selectAccessPoint", AccessPointType::Develop};
    Field<AutoNextScene> autoMode{"autoMode", AutoNextScene::None};
    Field<Ref<GameMainObject>> gameMainObject{"gameMainObject"}; // inactive until an automation starts
    // The avatar's name and the account's memo. Those of a new account end with a random number.
    Field<std::string> DefaultName{"DefaultName", "ああああ"}, DefaultId{"DefaultId", "aaaa"};
    std::uint32_t randomNumber = 0;

    void ChangeScene(AccessPointType point);
    void ChangeContinueScene(AccessPointType point);
    void ChangeDebugLoginScene(AccessPointType point);

private:
    void OnCreate() override;
    void OnStart() override;
    void OnClickNewAccount() { ChangeScene(selectAccessPoint); }
    void OnClickContinue() { ChangeContinueScene(selectAccessPoint); }
    void OnClickDebugLogin() { ChangeDebugLoginScene(selectAccessPoint); }
    void Run(AccessPointType point, Routine steps);

    Routine NewAccount();
    Routine Continue();
    Routine DebugLogin();
    Routine NameChange();
    using Self = _CreateNewAccountTest;
    Handlers<&Self::OnClickNewAccount, &Self::OnClickContinue, &Self::OnClickDebugLogin> handlers;
};
bool ReadName(std::string_view name, _CreateNewAccountTest::AutoNextScene& mode);

/// Replaces the automation's default name and memo by those that the developer has stored.
class InjectDefaultNamer final : public Component {
public:
    void LoadValue();
    void SetDefaultName();
    void SaveValue() const;

    Field<std::string> defaultName{"defaultName"}, defaultId{"defaultId"};

private:
    void OnCreate() override;
    Field<Ref<_CreateNewAccountTest>> _createNewAccountTest{"_createNewAccountTest"};
    static constexpr auto nameKey = "InjectDefaultNamerdefaultName", idKey = "InjectDefaultNamerdefaultId";
};

} // namespace yondel
