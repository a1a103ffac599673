#pragma once

#include "Classes/framework/Timer.h"
#include "Classes/funcmodules/CommUI/popup/QueuedDialog.h"
#include "Classes/funcmodules/WebViewModule/WebViewNode.h"

// A window that holds a web page.
class WebPageDialog : public QueuedDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }

protected:
    void openPage(const std::string& address);  // anything but a web address opens nothing
    void _beforeClose() override;
    void setBtnCloseVisible(bool visible) { btnClose->setVisible(visible); }

private:
    engine::Weak<engine::Node> holder;
    engine::Weak<WebViewNode> page_;
};

// The activities, or the home page.
class WebViewDialog : public WebPageDialog {
public:
    WebViewDialog();
    DialogType GetDialogType() override { return DialogType::WebViewDialog; }
    void preLoadPage();

protected:
    void _beforeShow() override;
    void _beforeClose() override;
    void _onQuitAniEnd(engine::Node* sender) override;

private:
    engine::Ref<WebViewNode> preloaded_;
};

// What the operators want everybody to see. It can be closed after a moment.
class WebViewFullScreenDialog : public WebPageDialog {
public:
    DialogType GetDialogType() override { return DialogType::WebViewFullScreenDialog; }
    void setUrl(const std::string& address) { address_ = address; }

protected:
    void _beforeShow() override;
    void _afterClose() override;

private:
    void _showBtnClose(engine::Object*);

    std::string address_;
    Timer timer_;
};
