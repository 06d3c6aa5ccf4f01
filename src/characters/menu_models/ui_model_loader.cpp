#include "characters/menu_models/ui_model_loader.h"

#include "masterdata/helpers/character_table_helper.h"

#include "engine/camera.h"
#include "engine/log.h"
#include "engine/scene.h"
#include "engine/ui/ui_label.h"
#include "engine/ui/ui_panel.h"
#include "engine/ui/ui_screen.h"

namespace yondel {
namespace {

/// Until there are models: the character's name where he stands, so that the player can find him.
class MissingModelSign final : public Component {
public:
    void OnLateUpdate() override
    {
        const Camera* camera = Camera::Main();
        const Transform* model = transform.Parent();
        if (!camera || !model) return;
        const Vec3 place = camera->ToScreen(model->Position() + upAxis);
        transform.SetRotation(noTurn);
        transform.SetPosition(Vec3(ScreenOf(*this).ToUnits(Vec2(place)), 0));
    }
};

SceneObject& MakeSign(Transform& parent, const std::string& name)
{
    SceneObject& model = parent.object.GetScene().Create("Avatar", &parent);
    SceneObject& sign = model.GetScene().Create("Sign", &model.transform);
    sign.Add<UIPanel>();
    sign.Add<MissingModelSign>();
    UILabel& label = model.GetScene().Create("Name", &sign.transform).Add<UILabel>();
    label.SetSize(260, 60);
    label.SetFontSize(36);
    label.SetEffect(TextEffect::Outline);
    label.SetText(name);
    return model;
}

} // namespace

void UIModelLoader::Initialize(std::uint32_t, std::function<void(std::uint32_t, SceneObject&)> onLoadEnd)
{
    OnLoadEnd = std::move(onLoadEnd);
}

void UIModelLoader::LoadAvatar(std::uint32_t index, const Avatar& avatar)
{
    const auto data = CharacterTableHelper::GetCharacterData(avatar.characterCode, avatar.gender);
    SafeInvoke(OnLoadEnd, index, MakeSign(transform, std::string(OrEmpty(data).name)));
    NOT_BUILT_YET();
}

void UIModelLoader::ReplaceAvatarHairModel(SceneObject&, const Avatar&) { NOT_BUILT_YET(); }
void UIModelLoader::ReplaceAvatarFaceModel(SceneObject&, const Avatar&) { NOT_BUILT_YET(); }
void UIModelLoader::ReplaceAvatarFaceEyeTexture(SceneObject&, const Avatar&) { NOT_BUILT_YET(); }
void UIModelLoader::ChangeHairColor(SceneObject&, std::uint32_t) { NOT_BUILT_YET(); }

} // namespace yondel
