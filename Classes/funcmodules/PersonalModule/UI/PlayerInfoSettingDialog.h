#pragma once

#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/funcmodules/PersonalModule/Person.records.h"
#include "engine/draw/Label.h"
#include "engine/ui/Button.h"

// What others see of the player and he can choose: gender, name and city.
class PlayerInfoSettingDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::PlayerInfoSettingDialog; }
    void SetData(const PelkoProtocol::FetchPersonRsp& profile);

protected:
    void _beforeShow() override;
    void _afterClose() override;

private:
    void showNameInUse(bool isRoleName);
    void _updateCityArea(engine::Object* = nullptr);
    void _pressBoy();
    void _pressGirl();
    void _pressRename();
    void _pressChangeToPlatformName();
    void _pressChangeToGameName();
    void _pressSetCity();

    engine::Weak<engine::Button> btnGame, btnPlatform, btnMale, btnFemale;
    engine::Weak<engine::Label> sorelName, gameName, cityName;
    engine::Weak<engine::Node> tfNickNameLumo, tfNickNameSorel, selectCityContent, btnRevise, btnSettingCity;
};
