#pragma once

#include <set>

#include "Classes/framework/UIComponent/LayoutBinding.h"
#include "Classes/framework/UIComponent/LayoutUI.h"
#include "Classes/funcmodules/LoginModule/view/VersionScrollLayer.h"
#include "engine/draw/Label.h"

struct tagVersionInto_Client;

// The pages that tell what is new: a picture each, and somebody who explains it.
class VersionIntoPage : public engine::Layer, public LayoutOwner {
public:
    static const LayoutBinding layout;
    static VersionIntoPage* GetInstance();  // lives until it is closed
    VersionIntoPage();
    const LayoutBinding& layoutBinding() const override { return layout; }

    // Shows the news of a version, by its number in their table. A version without pages shows nothing.
    static void Show(bool show, int version);
    static bool isShown();
    void registerWithTouchDispatcher() override;
    void onExit() override;
    bool touchBegan(engine::Touch*) override { return true; }

    void update();  // after each turn of a page

private:
    void open(int version);
    void build();
    const tagVersionInto_Client* record() const;
    void pressPre() { pages_->scrollToPrePage(); }
    void pressNext() { pages_->scrollToNextPage(); }
    void pressStart();

    engine::Ref<LayoutUI> root_;
    engine::Ref<VersionScrollLayer> pages_;
    int version_ = 0;
    std::set<int> readToEnd_;

    engine::Weak<engine::Node> listHolder, npcGroup, bubbleGroup;
    engine::Weak<engine::Button> btnPre, btnNext, btnStart;
    engine::Weak<engine::Label> tfInfo, tfPage;
};
