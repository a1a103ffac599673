#pragma once

#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/framework/UIComponent/GameScrollView.h"
#include "engine/draw/Label.h"
#include "engine/ui/Button.h"
#include "protocol/Ships.records.h"

// The regions of the sea that the player knows, a page each, with the places that ships can sail to.
class SailMapDialog : public AbstractDialog, public GameScrollViewDelegate {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::SailMapDialog; }

    void setData(const PelkoProtocol::Port& port) { port_ = port; }  // where the ship lies
    void updateSrollView();  // shows the places that are open by now, beginning with the newest region

    // For the guide's arrows, on the screen; (0, 0) while hidden.
    engine::Point getFirstSailPlacePos();

protected:
    void _initUI() override;
    void _beforeShow() override;
    void fetch() override;
    void _beforeClose() override;

private:
    bool scrollViewInitPage(GameScrollView* view, engine::Node* page, int index) override;
    void scrollViewScrollEnd(engine::Node* page, int index) override;
    void updatePage();
    void enableBtn(bool enabled);
    void pressPrev();
    void pressNext();

    PelkoProtocol::Port port_;
    std::vector<uint32_t> regions_;
    GameScrollView* pages_ = nullptr;
    engine::Weak<engine::Node> mapHolder;
    engine::Weak<engine::Button> btnPrev, btnNext;
    engine::Weak<engine::Label> tfIndex;
};
