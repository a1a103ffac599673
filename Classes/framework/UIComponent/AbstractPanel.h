#pragma once

#include <string>

#include "Classes/framework/UIComponent/LayoutBinding.h"
#include "Classes/framework/UIComponent/LayoutUI.h"

// A part of the screen built from a layout file. Its tree is made at the first show.
class AbstractPanel : public engine::Layer, public LayoutOwner {
public:
    AbstractPanel();

    virtual void show(bool show);
    virtual bool isShowing();
    // Sets the node under which the panel is shown. Null changes nothing.
    virtual void setHolder(engine::Node* holder);
    engine::Node* getHolder() const { return holder_; }
    // Asks the server for what the panel shows. A dialog does so as it opens, and whatever shows does it again at
    // midnight and after each login: the answer may have been lost with the line.
    virtual void fetch() {}
    // Called while the panel shows, after each login and at midnight. A panel that needs nothing from the server
    // when it opens, or nothing after a login, overrides this one alone.
    virtual void fetchAnew() { fetch(); }
    static void fetchAllAnew();

    void onEnter() override;
    void onExit() override;
    LayoutUI* getLayoutRoot() const { return layoutRoot_; }

protected:
    // Loads a layout with this panel as owner and adds its root; null when the file can't be read.
    virtual LayoutUI* _createLayoutSkin(std::string_view rootClass, std::string_view file);
    // Makes the tree. Without an override it loads the file that the class's table names.
    virtual void _initUI();
    virtual void _beforeShow() {}
    virtual void playOpenSound();
    virtual void playCloseSound();
    virtual void _beforeClose() {}
    virtual void _aniIn();
    virtual void _aniOut();
    virtual std::string _getUIPath(std::string_view file);

    void setLayoutRoot(LayoutUI* root) { layoutRoot_ = root; }
    const std::string& uiPath() const { return uiPath_; }  // the folder of the layout file

private:
    engine::Weak<engine::Node> holder_;
    engine::Ref<LayoutUI> layoutRoot_;
    std::string uiPath_;
};
