#pragma once

#include <optional>

#include "Classes/framework/UIComponent/LayoutBinding.h"
#include "Classes/framework/UIComponent/LayoutUI.h"
#include "engine/draw/Label.h"
#include "engine/draw/Sprite.h"
#include "engine/ui/Menu.h"
#include "engine/ui/ProgressBar.h"
#include "protocol/login/Login.records.h"

// The first screen: a view of a town with the resource check's progress, then a button for each platform.
class LoginLayer : public engine::Layer, public LayoutOwner {
public:
    static const LayoutBinding layout;
    static LoginLayer* create() { return engine::make<LoginLayer>(); }
    const LayoutBinding& layoutBinding() const override { return layout; }
    bool onAssignCustomProperty(Object* target, std::string_view name, std::string_view value,
                                engine::Node* node) override;
    bool init();
    void onEnter() override;

    void setPercent(int percent);
    void setVersion(std::string_view steps);
    void setButtonStatus(bool enabled);
    void RunLoginTimeLine();
    void RunUpdateTimeLine();
    void onEnterGuest();

private:
    void makeProgressBar();
    void showServers();
    void fitBackground();
    void placeButtons();
    void tellLastTown();

    void onPressSorel();
    void onPressLumo();
    void onPressGuset();
    void pressService();
    void pressPravicy();
    // Whether a login can begin now. If not, this tells the player why, or starts what has to come first.
    bool mayLogIn(PelkoProtocol::PLATFORM_ID platform);

    // When a press was last accepted, in milliseconds of the steady clock. All buttons share it.
    static inline std::optional<int64_t> lastPressTime;

    engine::Ref<LayoutUI> root_;
    engine::Ref<engine::ProgressBar> bar_;
    std::string defaultInfo_;

    engine::Weak<engine::Label> tfInfo, tfServerInfo, tfPercent, tfProgress, tfTowns;
    engine::Weak<engine::Sprite> loadingBar_1, loadingBar_2, spLogo, bgsprite;
    engine::Weak<engine::MenuItem> btnSorel, btnLumo, btnGuest, btnGuest2;
};
