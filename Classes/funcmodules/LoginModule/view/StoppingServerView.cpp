/*
 * Shows a notice panel whose button opens the lumoLink from LoginMgr's stopping-server info.
 */
#include "Classes/funcmodules/LoginModule/view/StoppingServerView.h"

#include "Classes/funcmodules/LoginModule/LoginMgr.h"
#include "platform/PlatformBridge.h"

const LayoutBinding StoppingServerView::layout{"panelNoticeLayer",
                                               "UI/Panel/panelNotice/panelNotice.ccbi",
                                               {},
                                               {button<&StoppingServerView::pressLink>("pressLink")}};

bool StoppingServerView::init() {
    // Without a layout the view stays empty, but init() still returns the result of Layer::init().
    if (LayoutUI* root = LayoutUiUtil::CreateLayoutSkin(layout, this)) addChild(root);
    return Layer::init();
}

void StoppingServerView::pressLink() {
    // The link is read at the press, so it is the one LoginMgr holds then.
    Ovo_OpenUrl(LoginMgr::GetInstance()->getStoppingServerInfo().lumoLink, true);
}
